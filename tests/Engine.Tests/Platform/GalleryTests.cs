namespace Tests.Platforms;

public class GalleryTests
{
    [Fact]
    public void A_saved_picture_stays_among_the_players_pictures_whatever_it_is_called()
    {
        var (before, home) = (Environment.GetEnvironmentVariable("HOME"), Directory.CreateTempSubdirectory("qel-test-"));
        Environment.SetEnvironmentVariable("HOME", home.FullName);
        try
        {
            var path = Gallery.Save("../Screenshots", "../../today.png", [1, 2, 3])!;
            Assert.Equal(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures), "Screenshots", "today.png"), path);
            Assert.StartsWith(home.FullName, path);
            Assert.Equal([1, 2, 3], File.ReadAllBytes(path));
        }
        finally
        {
            Environment.SetEnvironmentVariable("HOME", before);
            home.Delete(true);
        }
    }
}

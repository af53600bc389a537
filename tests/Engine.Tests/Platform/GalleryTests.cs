/*
 * Checks that saved pictures stay within the gallery's folder and that a fed choice is handed out
 * once.
 */
namespace Tests.Platforms;

public class GalleryTests
{
    [Fact]
    public void A_saved_picture_stays_among_the_players_pictures_whatever_it_is_called() => Play(game =>
    {
        // Only the last part of each name survives, so the dots can't lead out of Pictures.
        var path = Gallery.Save("../Screenshots", "../../today.png", [1, 2, 3])!;
        Assert.Equal(Path.Combine(Files.DataFolder, "Pictures", "Screenshots", "today.png"), path);
        Assert.Equal([1, 2, 3], File.ReadAllBytes(path));
        Assert.StartsWith(Gallery.Folder, Path.GetFullPath(Gallery.Save("..", "above.png", [1])!));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_choice_that_was_fed_is_made_once() => Play(async game =>
    {
        Gallery.Feed("receipt.png");
        Assert.Equal("receipt.png", await Gallery.Choose("Proof"));
        // The first call has used up what was fed.
        Assert.Null(await Gallery.Choose("Proof"));
    });
}

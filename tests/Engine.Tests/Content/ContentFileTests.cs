/*
 * Writes settings, texts and a picture into a temporary folder, starts a game without a screen on
 * that folder, and reads them back through Resources. The second test leaves the folder out and
 * hands PNG bytes straight to PictureLoader, noting the frame in which each result arrives. Both
 * do their checking inside the callback given to Play, since the loaders need a running game.
 */
namespace Tests.Contents;

public class ContentFileTests
{
    sealed class Camera
    {
        public float distance = 5;
        public string[] layers = [];
    }

    [Fact]
    public void Records_and_texts_come_from_the_content_folder_and_a_broken_one_is_named()
    {
        var folder = Directory.CreateTempSubdirectory("qel-test-").FullName;
        void Write(string path, string text)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
            File.WriteAllText(Path.Combine(folder, path), text);
        }
        // Neither the comment nor the trailing comma is strict JSON, so this file also holds the
        // reader to its lenient rules.
        Write("settings/Camera/Default.json", """{ "distance": 7 /* metres */, "layers": ["Ground",] }""");
        // The number stands where a list belongs, on the third line of the file, which is the line
        // the log must name.
        Write("settings/Camera/Broken.json", "{\n  \"distance\": 7,\n  \"layers\": 3\n}");
        Write("texts/greeting.txt", "Welcome, traveller");
        File.WriteAllBytes(Path.Combine(folder, "texts", "star.png"), Texture.FromPixels(3, 2, new byte[24]).ToPng());
        Play(game =>
        {
            game.Expect("Broken.json");
            var lines = new List<string>();
            Log.Written += line => lines.Add(line.Text);
            Resources.Add("Settings/Camera/Made", new Camera { distance = 1 });
            Assert.Equal(7, Resources.Load<Camera>("Settings/Camera/Default")!.distance);
            // A full asset path with prefix and ending leads to the same cached object as the
            // short one.
            Assert.Same(Resources.Load<Camera>("Settings/Camera/Default"), Resources.Load<Camera>("Assets/Resources/Settings/Camera/Default.asset"));
            Assert.Equal("Welcome, traveller", Resources.Load<string>("Texts/greeting"));
            Assert.Equal(new(3, 2), Resources.Load<Picture>("Texts/star")?.Size);
            Assert.Same(Resources.Load<Picture>("Texts/star"), Resources.Load<Texture>("Texts/star"));
            // The file says 7, but a record that fails to read comes back with the defaults of its
            // class, not as null and not half filled.
            Assert.Equal(5, Resources.Load<Camera>("Settings/Camera/Broken")!.distance);
            Assert.Contains(lines, line => line.Contains("Broken.json\", line 3"));
            Assert.Null(Resources.Load<Camera>("Settings/Camera/../../../secret"));
            // Default and Broken come from files and Made from Resources.Add; the broken one
            // counts too.
            Assert.Equal(3, Resources.LoadAll<Camera>("Settings/Camera").Count());
            return Task.CompletedTask;
        }, new() { Screen = ScreenKind.None, ContentFolder = folder });
    }

    [Fact]
    public void Pictures_are_read_beside_the_frame_and_arrive_a_few_at_a_time() => Play(async game =>
    {
        var file = Texture.FromPixels(1024, 512, new byte[1024 * 512 * 4]).ToPng();
        var frames = new List<int>();
        async Task Take()
        {
            Assert.Equal(1024, (await PictureLoader.Decode("Large", file))!.Width);
            frames.Add(Clock.Frame);
        }
        await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => Take()));
        // With at most two arrivals in a frame, ten pictures need at least five frames.
        Assert.True(frames.GroupBy(frame => frame).All(frame => frame.Count() <= 2));
        Assert.Null(await PictureLoader.Decode("Broken", [1, 2, 3]));
    });
}

/*
 * Checks what the engine keeps on disk: preferences, replaced files, sealed texts and JSON
 * records, and also which addresses the browser is given. Run starts a game on a given folder,
 * does one action and ends the game. Two calls with the same folder therefore stand for two runs
 * of a program, and what the second one reads must have come from the disk. Each test takes a new
 * folder, so none finds the data of another.
 */
namespace Tests.Platforms;

public class StoreTests
{
    static EngineOptions In(string folder) => new() { Screen = ScreenKind.None, DataFolder = folder };
    static string NewFolder() => Directory.CreateTempSubdirectory("qel-test-").FullName;

    static void Run(string folder, Action action) => Play(game =>
    {
        action();
        return Task.CompletedTask;
    }, In(folder));

    [Fact]
    public void Preferences_keep_kinds_and_texts_over_runs()
    {
        var folder = NewFolder();
        Run(folder, () =>
        {
            Preferences.Set("level", 7);
            Preferences.Set("volume", -20f);
            Preferences.Set("name", "Ĩśvara \"the\" 王");
            Preferences.Set("gone", 1);
            Preferences.Remove("gone");
        });
        Run(folder, () =>
        {
            Assert.Equal((7, -20f, "Ĩśvara \"the\" 王"), (Preferences.GetInt("level"), Preferences.GetFloat("volume"), Preferences.GetText("name")));
            Assert.Equal((3, "none"), (Preferences.GetInt("gone", 3), Preferences.GetText("volume", "none")));
            Assert.False(Preferences.Has("gone"));
        });
    }

    [Fact]
    public void A_preference_is_on_the_disk_before_a_crash_can_take_it()
    {
        var folder = NewFolder();
        var path = Path.Combine(folder, "preferences.json");
        Play(async game =>
        {
            Preferences.Set("level", 7);
            // Looks at the file while the game still runs, so a save made only at the end would
            // not pass.
            await game.Until(() => File.Exists(path) && File.ReadAllText(path).Contains("\"level\": 7"));
        }, In(folder), keepsData: true);
    }

    [Fact]
    public void A_preference_file_cut_in_half_is_set_aside_not_overwritten()
    {
        var folder = NewFolder();
        Run(folder, () => Preferences.Set("binding", "a long text that will be cut"));
        var path = Path.Combine(folder, "preferences.json");
        // The first 20 characters end before the JSON is closed, so it can't be parsed.
        var half = File.ReadAllText(path)[..20];
        File.WriteAllText(path, half);
        Play(game =>
        {
            // The message is announced before Preferences is first used, as that use is what meets
            // the broken file.
            game.Expect("The preferences could not be read");
            Assert.False(Preferences.Has("binding"));
            Preferences.Set("fresh", 1);
            return Task.CompletedTask;
        }, In(folder));
        Assert.Equal(half, File.ReadAllText(path + ".broken-1"));
        Run(folder, () => Assert.Equal(1, Preferences.GetInt("fresh")));
    }

    [Fact]
    public void A_replaced_file_stays_as_it_was_when_the_writer_fails()
    {
        var path = Path.Combine(NewFolder(), "record");
        Files.Replace(path, "whole"u8.ToArray());
        // The writer fails after two bytes. Its exception must reach the caller, the old text must
        // remain, and the single file in the folder shows that no partial one was left.
        Assert.Throws<InvalidOperationException>(() => Files.Replace(path, stream =>
        {
            stream.Write("ha"u8);
            throw new InvalidOperationException();
        }));
        Assert.Equal("whole", File.ReadAllText(path));
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(path)!));
    }

    /// <summary>
    /// Only a name with 32 hex digits before ".new" is removed, and only when it is old enough: a
    /// fresh one may belong to a save still going on.
    /// </summary>
    [Theory]
    [InlineData("cache/record.0123456789abcdef0123456789abcdef.new", 600, false)]
    [InlineData("record.0123456789abcdef0123456789abcdef.new", 0, true)]
    [InlineData("letter.new", 600, true)]
    public void What_a_killed_save_has_left_is_removed_at_a_later_start(string name, int secondsAgo, bool stays)
    {
        var folder = NewFolder();
        var path = Path.Combine(folder, name);
        // Replace serves here just to create the file, along with the cache folder, which doesn't
        // exist yet.
        Files.Replace(path, "half"u8.ToArray());
        File.SetLastWriteTimeUtc(path, File.GetLastWriteTimeUtc(path).AddSeconds(-secondsAgo));
        Play(game => game.Frames(), new() { Screen = ScreenKind.None, DataFolder = folder });
        Assert.Equal(stays, File.Exists(path));
    }

    [Fact]
    public void The_vault_opens_only_what_it_sealed_itself()
    {
        var folder = NewFolder();
        var closed = "";
        Run(folder, () =>
        {
            closed = Vault.Seal("pässword");
            // Sealing the same text twice must give different results, so sealed texts can't be
            // compared to find equal ones.
            Assert.NotEqual(closed, Vault.Seal("pässword"));
        });
        Run(folder, () =>
        {
            Assert.Equal("pässword", Vault.Open(closed));
            var touched = Convert.FromBase64String(closed);
            // A single changed bit must make the whole text unreadable, giving null and no
            // exception.
            touched[^1] ^= 1;
            Assert.Null(Vault.Open(Convert.ToBase64String(touched)));
            Assert.Null(Vault.Open("an old clear password"));
            Assert.Null(Vault.Open(""));
        });
        // Another folder has another key, so the sealed text can't be carried over.
        Run(NewFolder(), () => Assert.Null(Vault.Open(closed)));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder, "vault.key")));
    }

    sealed class Record
    {
        public string name = "none";
        public int level = 5;
        public Inner inner = new();
        public Dictionary<long, List<long>> lists = [];
        public Colour colour = Colour.White;
        public Vector3 place;
        /// <summary>
        /// Has no setter and is worked out from level, so it must not be written.
        /// </summary>
        public int twice => level * 2;
    }

    sealed class Inner
    {
        public float volume = -3;
        public bool on = true;
    }

    [Fact]
    public void A_record_keeps_its_order_and_the_defaults_of_what_is_missing()
    {
        // The key is larger than an int can hold, which tests long keys as well.
        var text = Json.Write(new Record { place = new(1, 2.5f, 3), lists = { [5_000_000_000] = [1, 2] } });
        Assert.DoesNotContain("twice", text);
        string[] order = ["name", "level", "inner", "volume", "on", "lists", "colour", "place"];
        // Sorting the names by their place in the text must change nothing. The fields of inner
        // come between "inner" and "lists", as they are nested there.
        Assert.Equal(order.Order(Comparer<string>.Create((a, b) => text.IndexOf($"\"{a}\"").CompareTo(text.IndexOf($"\"{b}\"")))), order);

        // A null and a missing field both keep the default, a number may come as text, and unknown
        // names, notes and a trailing comma are accepted.
        var read = Json.Read<Record>("""{ "level": null, "inner": { "on": false, "volume": "4.5" }, "place": [1, 2.5, 3], "colour": "#FF0000", "unknown": 1, /* a note */ }""");
        Assert.Equal(("none", 5, 4.5f, false), (read.name, read.level, read.inner.volume, read.inner.on));
        Assert.Equal((new Vector3(1, 2.5f, 3), new Colour(1, 0, 0)), (read.place, read.colour));

        var wrong = Assert.ThrowsAny<System.Text.Json.JsonException>(() => Json.Read<Record>("{\n\"level\": 1,\n\"place\": \"here\" }"));
        // JsonException counts lines from 0, so the third line is 2.
        Assert.Equal(2, wrong.LineNumber);
    }

    [Theory]
    [InlineData("https://example.org/a b", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void Only_web_addresses_reach_the_browser(string address, bool opens) => Run(NewFolder(), () =>
    {
        Assert.Equal(opens, Browser.Open(address));
        // Relies on LastOpened being null when a run starts, even after an earlier case has opened
        // an address.
        Assert.Equal(opens, Browser.LastOpened is not null);
    });
}

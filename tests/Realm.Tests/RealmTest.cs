namespace Tests;

/// <summary>A bare realm of its own, whose time stands still until the test lets it pass. Whatever it refuses fails the test.</summary>
public abstract class RealmTest : IDisposable
{
    /// <summary>A Wednesday in the middle of a month.</summary>
    protected static readonly DateTime Noon = new(2031, 5, 14, 12, 0, 0, DateTimeKind.Utc);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("qel-realm-");
    readonly List<string> refusals = [];
    PracticeRealm? realm;

    protected RealmTest() => Options = new()
    {
        DataFolder = Path.Combine(folder.FullName, "state"),
        PasswordRounds = 1,
        DataIsThrownAway = true,
        Time = new SteppedTime(Noon),
        Refused = reason =>
        {
            lock (refusals) refusals.Add(reason);
        },
    };

    /// <summary>For the next opening.</summary>
    protected RealmOptions Options { get; set; }

    /// <summary>It opens at the first use, and again at the first use after <see cref="Close"/>.</summary>
    protected PracticeRealm Realm => realm ??= new(Options);

    protected World World => Realm.World;
    protected Ledger Ledger => World.Ledger;
    protected Companion Ann => World.Companion("Ann");
    protected Companion Ben => World.Companion("Ben");
    protected string SavedFile => Path.Combine(Options.DataFolder, "realm.json");

    public void Dispose()
    {
        Close();
        folder.Delete(recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(refusals);
    }

    /// <summary>What somebody has read since the last question, in the chat or as a refusal above all windows.</summary>
    protected static string[] Lines(Companion reader)
    {
        var lines = reader.Heard.Where(heard => heard.Type == MessageType.Chat || heard.Subtype == "error_message")
            .Select(heard => heard.Values.Find<string>("ErrorText") ?? heard.Text).ToArray();
        reader.ForgetHeard();
        return lines;
    }

    protected void Close()
    {
        realm?.Dispose();
        realm = null;
    }

    protected void Pass(double seconds) => World.Pass(TimeSpan.FromSeconds(seconds));

    /// <summary>Closes a deal; <see cref="Hindrance.None"/> when it happened.</summary>
    protected Hindrance Deal(Func<Deal, Deal> terms) => World.Do(world =>
    {
        var deal = terms(world.Ledger.Deal());
        Assert.Equal(deal.Close(), deal.Hindrance == Hindrance.None);
        return deal.Hindrance;
    });

    /// <summary>What the realm has refused since the last question, which then does not fail the test.</summary>
    protected string[] Refused()
    {
        lock (refusals)
        {
            string[] all = [.. refusals];
            refusals.Clear();
            return all;
        }
    }

    /// <summary>Adds a file, such as "features/test" or "maps/Cave", to the game's own, or replaces one. It counts from the next opening.</summary>
    protected void AddFile(string name, string json)
    {
        var copy = Path.Combine(folder.FullName, "data");
        void Write(string path, string text)
        {
            var file = new FileInfo(Path.Combine(copy, path));
            file.Directory!.Create();
            File.WriteAllText(file.FullName, text);
        }
        if (Options.Definitions != copy)
        {
            foreach (var file in Directory.GetFiles(Options.Definitions, "*.json", SearchOption.AllDirectories))
                Write(Path.GetRelativePath(Options.Definitions, file), File.ReadAllText(file));
            Options = Options with { Definitions = copy, Maps = Path.Combine(copy, "maps") };
        }
        Write($"{name}.json", json);
    }
}

/*
 * Turns the definition files into answers to a client's requests. The constructor describes the
 * definitions once and stamps them; after that Answer has Find choose the method for a request. A
 * client usually sends the ids and dates it holds and gets back what differs, while a request with
 * "objs" names what it wants and gets just that. Answers are flat Properties with a row number in
 * their keys, mostly written through Numbered. Pictures stay in them as Icon values until Answer
 * draws them.
 */
using System.Security.Cryptography;

namespace Realm;

/// <summary>The answers to everything that a client can ask about definitions. Making one finds every fault in the files.</summary>
sealed class Catalogue
{
    /// <summary>
    /// Date is a fingerprint from Stamp and no point in time, so two dates can only be compared for
    /// equality.
    /// </summary>
    sealed record Entry(int Id, long Date, Icon Icon, Properties Values);

    readonly RealmOptions options;
    readonly Definition settings;
    readonly Icons icons;
    readonly Dictionary<string, (Kind Kind, Entry[] Entries)> kinds;
    readonly Properties races;
    /// <summary>
    /// One element for each variety of a profile. Those of one profile share its Profile and Date.
    /// </summary>
    readonly (string Name, int Profile, long Date, Properties Values)[] nodes;

    public Catalogue(RealmOptions options, DefinitionBook book)
    {
        this.options = options;
        settings = book.Sheet("settings");
        // Picture reads this, so it has to be set before the kinds, races and nodes are made.
        icons = new(book.Sheet("icons"));
        kinds = Kinds.All.ToDictionary(static kind => kind.Name, kind => (kind, book[kind.File].Select(definition =>
        {
            var icon = Picture(definition);
            var values = kind.Describe(definition);
            return new Entry(definition.Id, Stamp(values, icon), icon, values);
        }).ToArray()));
        races = Races(Lineage.AllIn(book));
        nodes = [.. book["resource-nodes"].SelectMany(Node)];
    }

    Icon Picture(Definition definition, string key = "icon") => icons.Named(definition.Text(key), definition);

    /// <summary>
    /// Differs whenever anything does that a client is told, and so also after a change to other things that a definition speaks of, to its
    /// icon or to the realm itself. Clients keep what they have been told from one day to the next.
    /// </summary>
    long Stamp(Properties told, params ReadOnlySpan<Icon> pictures)
    {
        var all = new Writer().OldValues(told);
        foreach (var picture in pictures) all.Text($"{picture.Name} {icons.LookOf(picture)}");
        // Takes the first eight bytes of the hash and clears the sign bit, so a date is never
        // negative.
        return BitConverter.ToInt64(SHA256.HashData(all.ToArray())) & long.MaxValue;
    }

    public Properties Answer(string request, Properties wanted, Switches switches)
    {
        // A fresh copy, because races is one object for all requests and has to keep its icons
        // undrawn.
        var answer = new Properties();
        // Who knows no race yet knows nothing at all.
        if (options.Inhabited && (request.EndsWith("Icon", StringComparison.Ordinal) || request == "Race" && wanted.Find<int>("c") == 0))
            icons.DrawAhead();
        foreach (var (key, value) in Find(request, wanted, switches)) answer[key] = value is Icon icon ? icons.Draw(icon) : value;
        return answer;
    }

    /// <summary>
    /// The order of the cases matters: a name that is itself a kind is found before the ending
    /// "Icon" is cut off, and "ResourceNodeIcon" never gets that far. An unknown request gets an
    /// empty answer that counts as complete.
    /// </summary>
    Properties Find(string request, Properties wanted, Switches switches) => request switch
    {
        "GetVersion" => new() { ["v"] = switches.DefinitionVersion ?? options.ClientVersion, ["d"] = "practice" },
        "GetCountData" => Counts(),
        "ActionSettings" => Numbered("aNum", settings.Texts("actions"), static (row, n, action) => (row[$"k{n}"], row[$"a{n}"]) = (n, action)),
        "GameSettings" => GameSettings(switches),
        "Instances" => Instances(),
        "Race" => races,
        "ResourceNode" or "ResourceNodeIcon" => Nodes(wanted),
        _ when kinds.TryGetValue(request, out var kind) => wanted.ContainsKey("objs")
            ? WithIcons(kind, wanted)
            : News(kind, wanted, switches.DefinitionsAtOnce),
        _ when request.EndsWith("Icon") && kinds.TryGetValue(request[..^4], out var kind) => IconsOf(kind.Entries, wanted),
        _ => new() { ["num"] = 0, ["all"] = true },
    };

    /// <summary>The scenes that are worlds, and those that are dungeons, which a player can leave at any time.</summary>
    Properties Instances()
    {
        const int World = 0, Dungeon = 1;
        string[] dungeons = [.. settings.Texts("dungeons")];
        // Distinct gives the realm's own scene one row even if the settings list it too. A scene
        // in both lists counts as a dungeon.
        return Numbered("num", [.. settings.Texts("scenes").Append(options.Scene).Concat(dungeons).Distinct()], (row, n, scene) =>
        {
            row[$"i{n}t"] = dungeons.Contains(scene) ? Dungeon : World;
            row[$"i{n}n"] = scene;
        });
    }

    /// <summary>The new and changed entries of a kind, as far as they go into one answer, and those that are gone.</summary>
    Properties News((Kind Kind, Entry[] Entries) kind, Properties known, int atOnce)
    {
        var dates = Dates(known);
        var news = kind.Entries.Where(entry => !dates.TryGetValue(entry.Id, out var date) || date != entry.Date).ToArray();
        var answer = Rows(kind.Kind, news.Take(atOnce));
        // With 120 changed entries and 50 at once, the client gets 50 and "all" is false. When it
        // asks again with those dates it gets 50 more, then the last 20 with "all" true.
        answer["all"] = news.Length <= atOnce;
        // Compared with all entries of the kind, not just those in this answer; otherwise entries
        // left for later would be reported as gone.
        var gone = dates.Keys.Except(kind.Entries.Select(static entry => entry.Id)).ToArray();
        if (gone.Length > 0) answer["toRemove"] = string.Concat(gone.Select(static id => $"{id};"));
        return answer;
    }

    /// <summary>The client's copies of a kind: their ids and dates.</summary>
    static Dictionary<int, long> Dates(Properties known)
    {
        var dates = new Dictionary<int, long>();
        // Reads "iId0" with "iDate0" and so on, up to the count in "c". If an id comes twice, its
        // last date counts.
        for (var n = 0; n < known.Need<int>("c"); n++) dates[known.Need<int>($"iId{n}")] = known.Need<long>($"iDate{n}");
        return dates;
    }

    Properties WithIcons((Kind Kind, Entry[] Entries) kind, Properties wanted) => Rows(kind.Kind, Named(kind.Entries, wanted));

    Properties Rows(Kind kind, IEnumerable<Entry> entries) => Numbered("num", entries, (answer, n, entry) =>
    {
        // For the prefix "i" the third row has keys such as "i2id" and "i2date".
        var row = $"{kind.Prefix}{n}";
        answer[row + "id"] = entry.Id;
        answer[row + "date"] = entry.Date;
        foreach (var (key, value) in entry.Values) answer[row + key] = value;
        if (kind.Prefix == "i") answer[row + "icon"] = entry.Icon.Name;
        if (kind.ComesWithIcon) answer[row + "icon2"] = entry.Icon;
    });

    Properties IconsOf(Entry[] entries, Properties wanted) => Numbered("num", Named(entries, wanted), (answer, n, entry) =>
    {
        answer[$"i{n}id"] = entry.Id;
        answer[$"i{n}icon"] = entry.Icon.Name;
        answer[$"i{n}icon2"] = entry.Icon;
    });

    static IEnumerable<Entry> Named(Entry[] entries, Properties wanted)
    {
        var objects = Objects(wanted);
        // Ids are compared as text. The rows follow the order of the entries, not of the request,
        // and an id that no entry has is passed over.
        return entries.Where(entry => objects.Contains($"{entry.Id}"));
    }

    /// <summary>
    /// "3;7;" also yields an empty piece, which matches no id.
    /// </summary>
    static HashSet<string> Objects(Properties wanted) => [.. wanted.Need<string>("objs").Split(';')];

    /// <summary>
    /// Rows are numbered from 0 and their count is written last, under the given key. "all" starts
    /// as true, and News overwrites it when entries are left over.
    /// </summary>
    static Properties Numbered<T>(string count, IEnumerable<T> things, Action<Properties, int, T> write)
    {
        var answer = new Properties { ["all"] = true };
        var number = 0;
        foreach (var thing in things) write(answer, number++, thing);
        answer[count] = number;
        return answer;
    }

    Properties Counts()
    {
        // Nodes are counted by profile: three profiles with four varieties each make 3, not 12.
        var counts = new Properties { ["Race"] = races.Need<int>("num"), ["ResourceNode"] = nodes.DistinctBy(static node => node.Profile).Count() };
        foreach (var (name, (_, entries)) in kinds)
            if (name != "Stats") counts[name == "Quest" ? "Quests" : name] = entries.Length;
        return counts;
    }

    Properties GameSettings(Switches switches)
    {
        // The keys start at 0 but the qualities' numbers at 1, so the first is "i0" with the value
        // 1.
        var answer = Numbered("num", settings.Texts("qualities"), static (answer, n, quality) =>
            (answer[$"i{n}"], answer[$"c{n}"]) = (n + 1, quality));
        // The switches come last, so they win over a value of the same name in the settings.
        foreach (var (name, value) in settings.Entries("values").Concat(switches.GameSettings)) answer[name] = value;
        return answer;
    }

    /// <summary>One row for each class of each race.</summary>
    Properties Races(IEnumerable<Lineage> lineages)
    {
        return Numbered("num", lineages, (answer, n, row) =>
        {
            Name("race", $"{n}", row.Race);
            Name("class", $"{n}", row.Class);
            answer[$"raceDesc{n}"] = row.Race.Text("text");
            answer[$"classDesc{n}"] = row.Class.Text("text");
            var genders = row.Genders;
            answer[$"gennum{n}"] = genders.Length;
            for (var k = 0; k < genders.Length; k++)
            {
                // The second gender of the third row gets keys such as "genName2_1".
                Name("gen", $"{n}_{k}", genders[k]);
                answer[$"genPrefab{n}_{k}"] = row.ModelOf(genders[k]);
            }

            void Name(string what, string number, Definition definition)
            {
                var icon = Picture(definition);
                answer[$"{what}Id{number}"] = definition.Id;
                answer[$"{what}Name{number}"] = definition.Name;
                answer[$"{what}IconP{number}"] = icon.Name;
                answer[$"{what}Icon{number}"] = icon;
            }
        });
    }

    IEnumerable<(string, int, long, Properties)> Node(Definition profile)
    {
        var varieties = profile.Parts("varieties");
        // One stamp covers the profile and the pictures of all its varieties, so a change to a
        // single icon makes the client get every variety of the profile anew.
        var date = Stamp(new() { ["is"] = profile.Date }, [.. varieties.Select(variety => Picture(variety)), .. varieties.Select(Pointer)]);
        return varieties.Select(variety => ($"{profile.Id}|{variety.Id}", profile.Id, date, new Properties
        {
            ["pid"] = profile.Id, ["set"] = variety.Id, ["date"] = date,
            ["iconc"] = variety.Text("pointer"), ["iconc2"] = Pointer(variety), ["icons"] = variety.Text("icon"), ["icons2"] = Picture(variety),
        }));

        Icon Pointer(Definition variety) => Picture(variety, "pointer");
    }

    /// <summary>For resource nodes the client asks only once, so they all come together.</summary>
    Properties Nodes(Properties wanted)
    {
        var objects = wanted.ContainsKey("objs") ? Objects(wanted) : null;
        var dates = objects is null ? Dates(wanted) : [];
        // With "objs", nodes are chosen by name, such as "12|3" for variety 3 of profile 12.
        // Otherwise the dates decide, and a profile that the client does not know counts as date
        // 0.
        var news = nodes.Where(node => objects?.Contains(node.Name) ?? dates.GetValueOrDefault(node.Profile) != node.Date);
        return Numbered("num", news, static (answer, n, node) =>
        {
            foreach (var (key, value) in node.Values) answer[$"p{n}{key}"] = value;
        });
    }
}

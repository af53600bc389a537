/*
 * Loads the quests from a resource and answers lookups by id, by line and by the name of a slain
 * creature. Indexed builds the index on first use and keeps it until Reset clears it. A missing or
 * unparsable file leaves an empty index in its place, so the load is not tried again before then.
 */
using System.Text;
using System.Text.Json;

namespace Qel;

// The catalogue is read and indexed by whoever asks first, and stays for the run.
public static partial class QelQuestBook
{
    public const string CataloguePath = "Quests/qel_quests", MainLine = "main";

    sealed class Index
    {
        public readonly QuestCatalogue catalogue;
        public readonly Dictionary<int, QuestDef> byId = [];
        public readonly Dictionary<string, QuestDef[]> byLine;
        /// <summary>
        /// Objective is the position in the quest's list, as in KillKey. An unknown name gives an
        /// empty sequence.
        /// </summary>
        public readonly ILookup<string, (QuestDef Quest, int Objective)> byKillName;

        public Index(QuestCatalogue read)
        {
            catalogue = read;
            // Of two quests with the same id the later one wins here, though byLine keeps both.
            foreach (var quest in read.quests) byId[quest.id] = quest;
            byLine = read.quests.OrderBy(static quest => quest.order).GroupBy(static quest => quest.line)
                .ToDictionary(static line => line.Key, static line => line.ToArray());
            // Distinct keeps one death from counting twice for an objective whose drop sources
            // share a key. Empty keys are left out, so a nameless creature matches nothing.
            byKillName = (
                from quest in read.quests
                from objective in quest.objectives.Index()
                from key in CountedDeaths(objective.Item).Select(NameKey).Distinct()
                where key.Length > 0
                select (key, target: (quest, objective.Index))).ToLookup(static entry => entry.key, static entry => entry.target);
        }

        static string[] CountedDeaths(QuestObjective o) => o.IsKill ? [o.name] : o.IsVirtualDrop ? o.from : [];
    }

    static Index? index;

    static Index Indexed => index ??= Load();

    /// <summary>Empty when its file is missing or broken.</summary>
    public static QuestCatalogue Catalogue => Indexed.catalogue;

    public static QuestDef? Get(int id) => Indexed.byId.GetValueOrDefault(id);

    /// <summary>The quests of a line in their order.</summary>
    public static IReadOnlyList<QuestDef> Line(string? id) => Indexed.byLine.GetValueOrDefault(id ?? "") ?? [];

    public static QuestLine? LineInfo(string? id) => Catalogue.lines.Find(line => line.id == id);

    /// <summary>The small letters and digits outside of brackets: "wildboar" for "Wild Boar (Elite)".</summary>
    public static string NameKey(string? s)
    {
        var key = new StringBuilder();
        var depth = 0;
        foreach (var letter in (s ?? "").ToLowerInvariant())
        {
            // Depth follows nesting and stops at zero: "Wolf) 2" gives "wolf2", while after an
            // unclosed bracket the rest is dropped.
            if (letter is '(' or '[') depth++;
            else if (letter is ')' or ']') depth = Math.Max(0, depth - 1);
            else if (depth == 0 && char.IsLetterOrDigit(letter)) key.Append(letter);
        }
        return key.ToString();
    }

    static Index Load()
    {
        if (Resources.Load<string>(CataloguePath) is not { } text)
        {
            Log.Warning("[QEL Quest] the built-in quest catalogue is missing; it must be produced with the quest build tool.");
            return new(new());
        }
        try
        {
            var read = Json.Read<QuestCatalogue>(text);
            // Nulls go before the index is built, since its constructor reads each quest and
            // objective; objective positions are thus counted after the removal.
            read.lines.RemoveAll(static line => line is null);
            read.quests.RemoveAll(static quest => quest is null);
            foreach (var quest in read.quests) quest.objectives.RemoveAll(static objective => objective is null);
            return new(read);
        }
        catch (JsonException failure)
        {
            Log.Error($"[QEL Quest] the catalogue did not parse: {failure.Message}");
            // EnsureLoaded skips its pruning when the catalogue is empty, so a broken file does
            // not clear the player's journal.
            return new(new());
        }
    }
}

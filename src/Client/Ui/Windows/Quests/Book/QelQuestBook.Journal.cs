using System.Text.Json;

namespace Qel;

// What a character has taken, finished and follows. It is kept on the device.
public static partial class QelQuestBook
{
    /// <summary>Kills reach the disk at most this often, in seconds.</summary>
    const float FlushEvery = 10, Never = -999;

    /// <summary>The stored form.</summary>
    public sealed class Save
    {
        public List<int> active = [], done = [];
        /// <summary>The oldest first.</summary>
        public List<int> tracked = [];
        /// <summary>Quest, place of the objective and count, over and over.</summary>
        public List<int> kills = [];
    }

    sealed class Pages(long owner, Save save)
    {
        public readonly long loadedFor = owner;
        /// <summary>In the order in which they were taken.</summary>
        public readonly List<int> active = [.. save.active.Distinct()];
        public readonly HashSet<int> doneSet = [.. save.done];
        public readonly List<int> tracked = [.. save.tracked.Distinct()];
        public readonly Dictionary<long, int> killCount = [];
    }

    static Pages pages = new(0, new());
    static double lastSave = Never;

    static Pages Journal
    {
        get
        {
            EnsureLoaded();
            return pages;
        }
    }

    /// <summary>The preference that holds the journal; null without a player.</summary>
    public static string? Key => QelSafeClient.PlayerOid is not 0 and var oid ? CharacterKey.Of("qel.quest.v1.", oid) : null;

    public static bool IsDone(int id) => Journal.doneSet.Contains(id);
    public static bool IsActive(int id) => Journal.active.Contains(id);
    public static bool IsTracked(int id) => Journal.tracked.Contains(id);
    /// <summary>What takes up one of the journal's places. Quests that run on the server have theirs there.</summary>
    public static int ActiveCount => Journal.active.Count;
    public static IReadOnlyCollection<int> ActiveIds => Journal.active;
    public static IReadOnlyList<int> Tracked => Journal.tracked;

    public static long KillKey(int quest, int objective) => (long)quest << 8 | (byte)objective;

    /// <summary>Reads the player's journal. Without a player the last one's stays.</summary>
    public static void EnsureLoaded()
    {
        var owner = QelSafeClient.PlayerOid;
        if (owner == 0 || owner == pages.loadedFor) return;
        var save = Read(Preferences.GetText(Key!));
        pages = new(owner, save);
        for (var at = 0; at + 2 < save.kills.Count; at += 3)
            pages.killCount[KillKey(save.kills[at], save.kills[at + 1])] = Math.Max(0, save.kills[at + 2]);

        // A quest that has left the catalogue can be neither finished nor abandoned, and would hold its place for good.
        if (Catalogue.quests.Count == 0) return;
        pages.active.RemoveAll(static id => Get(id) is null);
        pages.tracked.RemoveAll(static id => Get(id) is null);
    }

    /// <param name="now">False lets the disk wait.</param>
    public static void Persist(bool now)
    {
        if (Key is not { } key) return;
        var journal = Journal;
        var save = new Save { active = journal.active, done = [.. journal.doneSet], tracked = journal.tracked };
        foreach (var (kill, count) in journal.killCount) save.kills.AddRange((int)(kill >> 8), (byte)kill, count);
        Preferences.Set(key, Json.Write(save, indented: false));

        if (!now && Clock.UnscaledTime - lastSave <= FlushEvery) return;
        Preferences.Save();
        lastSave = Clock.UnscaledTime;
    }

    public static void Flush()
    {
        if (pages.loadedFor != 0) Preferences.Save();
    }

    static Save Read(string text)
    {
        try
        {
            return text.Length == 0 ? new() : Json.Read<Save>(text);
        }
        catch (JsonException)
        {
            return new();
        }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        index = null;
        pages = new(0, new());
        lastSave = Never;
        Changed = null;
        Progressed = null;
    }
}

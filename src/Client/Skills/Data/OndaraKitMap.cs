namespace Qel;

/// <summary>Says which skill is shown for an ability of the server.</summary>
public sealed class OndaraKitMap
{
    public const string Path = "Skills/ondara_kit_manifest";

    public sealed class File
    {
        public string about = "", tag = "";
        public List<Entry?> abilities = [];
    }

    public sealed class Entry
    {
        public string @class = "", classCode = "", skillName = "", abilityName = "";
        /// <summary>The effects that the server starts when the ability begins, and when it goes off.</summary>
        public string coordCast = "", coordApply = "";
        public string icon = "", skillIcon = "", sharedWith = "";
        public int legacySkillId, newSkillId, legacyAbilityId, newAbilityId, pcSkillId;
    }

    static OndaraKitMap? loaded;

    readonly Dictionary<int, Entry> byAbility = [];

    public static OndaraKitMap Instance => loaded ??= Load();

    /// <summary>The number of ability ids, old and new.</summary>
    public int Count => byAbility.Count;

    /// <summary>A new id wins over an old one of the same number, wherever the two stand.</summary>
    public static OndaraKitMap Load()
    {
        var map = new OndaraKitMap();
        foreach (var entry in SkillTable.Read<File>(Path, "[KitMap]")?.abilities.OfType<Entry>() ?? [])
        {
            if (entry.newAbilityId != 0) map.byAbility[entry.newAbilityId] = entry;
            if (entry.legacyAbilityId != 0) map.byAbility.TryAdd(entry.legacyAbilityId, entry);
        }
        return map;
    }

    public static void Reload() => loaded = null;

    public Entry? For(int abilityId) => byAbility.GetValueOrDefault(abilityId);

    public int PcSkillFor(int abilityId) => For(abilityId)?.pcSkillId ?? 0;
}

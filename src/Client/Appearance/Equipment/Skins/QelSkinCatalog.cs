namespace Qel;

/// <summary>Every weapon skin there is: the item it is, the kind of weapon it fits, and the display that shows it.</summary>
public sealed class QelSkinCatalog
{
    public sealed class Entry
    {
        public int templateId;
        public string skinName = "", weaponType = "", tier = "";
        /// <summary>The path of the skin's display, of which only the stem counts.</summary>
        public string displayPath = "";
    }

    public List<Entry> skins = [];

    /// <summary>The weapons that may wear skins; all of them while this is empty.</summary>
    public List<int> skinnableWeapons = [];

    public static QelSkinCatalog? Load() => Resources.Load<QelSkinCatalog>("QelSkins");

    // Of two entries that say the same, the later one counts.
    public Entry? Get(int templateId) => skins.FindLast(skin => skin.templateId == templateId);

    public Entry? GetByDisplay(string? displayPathOrName) => Stem(displayPathOrName) is { Length: > 0 } stem
        ? skins.FindLast(skin => Stem(skin.displayPath).Equals(stem, StringComparison.OrdinalIgnoreCase))
        : null;

    /// <summary>A path without its folders and its ending.</summary>
    public static string Stem(string? path)
    {
        var file = path?[(path.LastIndexOf('/') + 1)..] ?? "";
        return file.LastIndexOf('.') is > 0 and var dot ? file[..dot] : file;
    }

    public bool IsSkinnable(int weaponTemplateId) => skinnableWeapons.Count == 0 || skinnableWeapons.Contains(weaponTemplateId);

    public static bool IsDualWield(Entry? entry) => entry is not null && QelSkinWear.IsDagger(entry.weaponType);
}

using System.Text.RegularExpressions;
using Selvane;

namespace Qel;

/// <summary>The pieces of all pages of the atlas: pictures of places and items, labels, and short forms of names and numbers.</summary>
static class AtlasKit
{
    public static Element Make(string layout) => Layout.Need(layout).CreateOne();

    public static bool Same(string? one, string? other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);

    public static Label Lb(string text, string cls)
    {
        var label = new Label(text) { IgnoresPointer = true };
        label.Classes.AddAll(cls);
        return label;
    }

    /// <summary>Gives an element one class of a family, such as "terr--hard" of "terr--", in place of the one that it had.</summary>
    public static void SetVariant(Element element, string family, string? variant)
    {
        var wanted = variant is null ? null : family + variant;
        if (element.Classes.FirstOrDefault(name => name.StartsWith(family, StringComparison.Ordinal)) is var old && old == wanted) return;
        if (old is not null) element.Classes.Remove(old);
        if (wanted is not null) element.Classes.Add(wanted);
    }

    /// <summary>The sheet gives a place's small picture to its class.</summary>
    public static void ApplyArt(Element art, string? name)
    {
        var slug = PlaceNames.ArtSlug(name);
        art.Classes.Set("art", slug is not null);
        SetVariant(art, "art--", slug ?? "none");
    }

    /// <summary>The large picture, which is given back when the window closes.</summary>
    /// <param name="isBehind">Under the whole page, where its moon would look out between the cards.</param>
    public static void ApplyLargeArt(Element art, string? name, bool isBehind = false)
    {
        var slug = PlaceNames.ArtSlug(name);
        if (!(isBehind ? QelWindowGround.PaintBehind(art, slug) : QelWindowGround.Paint(art, slug))) QelWindowGround.Release(art);
        ApplyArt(art, name);
    }

    public static Picture? ItemSprite(int itemId, Picture? fallback = null) =>
        LateIcon.Usable(SelvanePrefabManager.Instance?.GetItemIconByID(itemId)) ?? fallback;

    public static Picture? OptionSprite(PortalTravelOption option) => ItemSprite(option.itemId, option.icon);

    /// <summary>Fills "icon" of a cell, whose "initials" stand in until the picture has come.</summary>
    public static void ShowItem(Element cell, string name, Func<Picture?> picture)
    {
        var initials = cell.Need<Label>("initials");
        initials.Plain = Initials(name);
        initials.Displayed = true;
        LateIcon.ShowWhenThere(cell.Need("icon"), picture, () => initials.Displayed = false);
    }

    public static string Initials(string? name)
    {
        var letters = from word in (name ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
                      where char.IsLetterOrDigit(word[0])
                      select char.ToUpperInvariant(word[0]);
        return string.Concat(letters.Take(2).DefaultIfEmpty('?'));
    }

    /// <summary>"999", "1.5K", "2M".</summary>
    public static string Short(long v) => v switch
    {
        > 999_999 => FormattableString.Invariant($"{v / 1_000_000.0:0.#}M"),
        >= 1000 => FormattableString.Invariant($"{v / 1000.0:0.#}K"),
        _ => $"{v}",
    };

    /// <summary>"BOSS CHEST" for the loot table "Vuded_Boss_Chest" of the Vuded Dungeon.</summary>
    public static string ShortPool(string? name, string? dungeonName)
    {
        const int Longest = 12;
        var text = (name ?? "").Trim();
        if (FirstWord(dungeonName) is { Length: > 0 } first)
            text = Regex.Replace(text, $@"^{Regex.Escape(first)}[a-z]*\s*", "", RegexOptions.IgnoreCase);
        text = text.Replace('_', ' ').Trim();
        if (text.Length == 0) text = name ?? "";
        if (text.Length > Longest && text.LastIndexOf(' ') is > 0 and var blank) text = text[(blank + 1)..];
        return text.ToUpperInvariant();
    }

    public static string FirstWord(string? name) => (name ?? "").Split(' ')[0];
}

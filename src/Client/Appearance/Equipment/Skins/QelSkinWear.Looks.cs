using Selvane;

namespace Qel;

// What the appearance of any character asks before it attaches, shows or hides a skin.
public static partial class QelSkinWear
{
    /// <summary>The skins of somebody else: main hand and off hand, as "501,0".</summary>
    public const string WireProperty = "qelSkinWear";

    /// <summary>Whether this draws the player: in the world, in the character window, or before there is a world.</summary>
    public static bool IsLocal(SelvaneMobAppearance? who) => who is null || PlayerOid == 0 || IsAvatar(who) || who.Wearer?.Oid == PlayerOid;

    public static bool IsLocalLook(SelvaneMobAppearance? who) => IsLocal(who);

    public static bool IsAvatar(SelvaneMobAppearance? who) => who is not null && SelvaneSettings.Instance?.CharacterAvatar == who.Object;

    /// <summary>The skins in somebody's hands; 0 for none.</summary>
    public static void EffectiveFor(SelvaneMobAppearance? who, out int main, out int off)
    {
        if (IsLocalLook(who))
        {
            var triedOn = previewId != 0 && IsAvatar(who) ? HandsOfPreview() : Hand.None;
            main = triedOn.HasFlag(Hand.Main) ? previewId : EffectiveMain;
            off = triedOn.HasFlag(Hand.Off) ? previewId : EffectiveOff;
            return;
        }
        var node = who!.Wearer;
        var hands = node?.PropertyExists(WireProperty) is true && node.GetProperty(WireProperty).Is(out string? text) ? text.Split(',') : [];
        main = hands.ElementAtOrDefault(0).AsInt() ?? 0;
        off = hands.ElementAtOrDefault(1).AsInt() ?? 0;
    }

    /// <summary>Changes whenever somebody's skins do.</summary>
    public static string SignatureFor(SelvaneMobAppearance? who)
    {
        EffectiveFor(who, out var main, out var off);
        return FormattableString.Invariant($"{main},{off}");
    }

    public static QelSkinCatalog.Entry? EntryOf(EquipmentDisplay? display) => QelSkinCatalog.Load()?.GetByDisplay(SourcePathOf(display));

    public static string SourcePathOf(EquipmentDisplay? display)
    {
        const string Copied = "(Clone)";
        var name = display?.Name ?? "";
        return name.EndsWith(Copied, StringComparison.Ordinal) ? name[..^Copied.Length].TrimEnd() : name;
    }

    /// <summary>Whether a display is to be seen. One that the catalogue does not know is no skin, and always shown.</summary>
    public static bool IsWornDisplay(SelvaneMobAppearance? who, EquipmentDisplay? display) =>
        EntryOf(display) is not { } skin || HandsOf(who, skin) != Hand.None;

    /// <summary>The player carries all skins, to change them at once; others only those they wear.</summary>
    public static bool ShouldAttach(SelvaneMobAppearance? who, string? displayId) =>
        IsLocalLook(who) || QelSkinCatalog.Load()?.GetByDisplay(displayId) is not { } skin || HandsOf(who, skin) != Hand.None;

    /// <summary>The slots in which somebody wears a dagger's skin; none for any other display.</summary>
    public static List<string> HandsFor(SelvaneMobAppearance? who, EquipmentDisplay? display)
    {
        var hands = EntryOf(display) is { } skin && QelSkinCatalog.IsDualWield(skin) ? HandsOf(who, skin) : Hand.None;
        return hands switch { Hand.Main => [MainHand], Hand.Off => [OffHand], Hand.Both => [MainHand, OffHand], _ => [] };
    }

    /// <summary>A skin is tried on in the hand that holds its kind of weapon, or else in the one that would.</summary>
    static Hand HandsOfPreview()
    {
        if (QelSkinCatalog.Load()?.Get(previewId) is not { weaponType: var type }) return Hand.None;
        if (IsDagger(type)) return previewHand == Hand.None ? Hand.Main : previewHand;
        Held(offHand: false, out var inMain, out _);
        Held(offHand: true, out var inOff, out _);
        return !Is(inMain) && (Is(inOff) || Is("Shield") || Is("Bow")) ? Hand.Off : Hand.Main;

        bool Is(string other) => type.Equals(other, StringComparison.OrdinalIgnoreCase);
    }

    static Hand HandsOf(SelvaneMobAppearance? who, QelSkinCatalog.Entry skin)
    {
        if (skin.templateId == 0) return Hand.None;
        EffectiveFor(who, out var main, out var off);
        return (skin.templateId == main ? Hand.Main : Hand.None) | (skin.templateId == off ? Hand.Off : Hand.None);
    }
}

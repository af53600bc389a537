/*
 * Answers what a skin item is, by looking up its template in the skin catalogue, and whether the
 * player holds a weapon of its type. An item without an entry still gets a type, a tier and a
 * dagger test from fallbacks, so callers can paint it.
 */
using Selvane;

namespace Qel;

/// <summary>Facts about a weapon skin, from the catalogue and from the player's hands.</summary>
static class SkinFacts
{
    public static bool IsSkinSlot(string slot) => slot.StartsWith(SelvaneMobAppearance.WeaponSkinPrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>Null for a skin that is newer than this client.</summary>
    public static QelSkinCatalog.Entry? SkinOf(InvItem? item) => item is null ? null : QelSkinCatalog.Load()?.Get(item.templateId);

    public static string TypeOf(InvItem item) => SkinOf(item)?.weaponType ?? "weapon";

    /// <summary>
    /// Without a catalogue entry the item's defined name decides, so "Dagger " with its space must
    /// lead it.
    /// </summary>
    public static bool IsDaggerSkin(InvItem? item) => SkinOf(item) is { } skin
        ? QelSkinCatalog.IsDualWield(skin)
        : item is not null && item.definedName.StartsWith("Dagger ", StringComparison.OrdinalIgnoreCase);

    public static string TierOf(InvItem item) =>
        SkinOf(item)?.tier.ToUpperInvariant() is { Length: > 0 } tier and not "UNTIERED" ? tier : "NEW";

    /// <summary>
    /// Expects the upper-case text of TierOf; anything unlisted, such as NEW or an empty text, gets
    /// the last colour.
    /// </summary>
    public static Colour TierColor(string tier) => tier switch
    {
        "STANDARD" => new(0.46f, 0.72f, 0.86f),
        "PREMIUM" => new(0.96f, 0.80f, 0.44f),
        "EXCLUSIVE" => new(0.72f, 0.54f, 0.97f),
        "UNIQUE" => new(0.94f, 0.42f, 0.38f),
        "OWNED" => new(0.80f, 0.62f, 0.42f),
        "RE-AUCTIONED" => new(0.95f, 0.60f, 0.32f),
        "CHEAP" => new(0.62f, 0.66f, 0.58f),
        _ => new(0.43f, 0.81f, 0.72f),
    };

    /// <summary>Whether that hand holds a weapon of the kind.</summary>
    public static bool HeldIn(bool off, string type)
    {
        // A template of 0 counts as an empty hand, whatever type comes with it.
        QelSkinWear.Held(off, out var held, out var templateId);
        return templateId != 0 && held.Equals(type, StringComparison.OrdinalIgnoreCase);
    }

    public static bool HeldType(string type) => HeldIn(off: false, type) || HeldIn(off: true, type);
}

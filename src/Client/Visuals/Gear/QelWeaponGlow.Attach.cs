using System.Globalization;
using Selvane;

namespace Qel;

// From what the server says of a slot, such as "1002;E13", to the glow and the trail of the model that hangs there.
public sealed partial class QelWeaponGlow
{
    /// <param name="SubType">Null for what is no weapon.</param>
    public readonly record struct Weapon(int Level, bool Premium, string? SubType);

    const string SkinSlotPrefix = SelvaneMobAppearance.WeaponSkinPrefix, ValueSuffix = "DisplayVAL";
    /// <summary>The slot's data may come a moment after its model; in seconds.</summary>
    const float BareDelay = 0.1f;

    string slotProperty = "";
    string? slotData, lastUnder;
    bool isSkin;

    public static bool IsSkinSlot(string? slot) => slot?.StartsWith(SkinSlotPrefix, StringComparison.Ordinal) is true;

    public static void Attach(SceneObject? display, string slot, string? slotData, SelvaneNode? node)
    {
        if (display.Live() is not { } model) return;
        var data = IsSkinSlot(slot) ? WeaponUnderSkin(model, slotData, node) : slotData;
        var weapon = Resolve(data);
        var mine = node is { Oid: not 0 } && node.Oid == QelSafeClient.PlayerOid;
        var glow = Apply(model, weapon.Level, weapon.Premium, mine, QelPatronState.TierOf(node), node);
        glow.slotProperty = slot + ValueSuffix;
        glow.slotData = slotData;
        glow.isSkin = IsSkinSlot(slot);
        glow.lastUnder = data;
        QelSlashTrail.Attach(model, weapon.SubType, TrailTint(glow), mine, node);
    }

    /// <summary>For a model without item effects; one that has them attaches itself when they are shown.</summary>
    public static void AttachBare(SceneObject? display, string slot, SelvaneNode? node, string? displayVal)
    {
        if (display.Live() is not { } model || model.Get<SelvaneItemVFX>() is not null) return;
        Budgeter.Ensure().After(BareDelay, () => Attach(model, slot, SlotData(node, slot + ValueSuffix, displayVal), node.Live()));
    }

    public static Weapon Resolve(string? slotData)
    {
        var template = TemplateOf(slotData);
        if (template <= 0 || SelvanePrefabManager.Instance?.LoadItem(template) is not { itemType: "Weapon" } item) return default;
        if (item.subType == "Shield" && !ShieldGlow) return new(0, false, item.subType);

        var level = 0;
        foreach (var field in slotData!.Split(';').Skip(1))
            if (field is ['E', .. var digits] && int.TryParse(digits, CultureInfo.InvariantCulture, out var told)) level = told;
        return new(level, ItemQuality.Of(item.quality).IsPremiumWeapon || item.name.StartsWith("Crystal ", StringComparison.Ordinal), item.subType);
    }

    /// <summary>The slot data of the weapon that a skin covers; null while it is not worn.</summary>
    public static string? WeaponUnderSkin(SceneObject skin, string? skinData, SelvaneNode? node)
    {
        var template = TemplateOf(skinData);
        if (node is null || template <= 0 || skin.GetInParents<SelvaneMobAppearance>() is not { } wearer) return null;
        QelSkinWear.EffectiveFor(wearer, out var main, out var off);
        return template == main ? SlotData(node, QelSkinWear.MainHand + ValueSuffix)
            : template == off ? SlotData(node, QelSkinWear.OffHand + ValueSuffix)
            : null;
    }

    public static Colour TrailTint(QelWeaponGlow? glow) =>
        glow is not null && QelWeaponGlowTable.Rows.TryGetValue(glow.rowId, out var row)
            ? Gamma(row.colorStart).WithAlpha(1)
            : QelSlashTrail.OndaraGrey;

    /// <summary>
    /// A skin stays on while the weapon under it is changed. One without a socket of its own is attached in the name of its hand,
    /// so the hands' data is followed as well.
    /// </summary>
    void FollowWeapon()
    {
        if (slotProperty.Length == 0) return;
        var data = isSkin ? WeaponUnderSkin(Object, slotData, node) : SlotData(node, slotProperty, slotData);
        if (data == lastUnder) return;
        lastUnder = data;
        (level, premium, var subType) = Resolve(data);
        Refresh();
        QelSlashTrail.Attach(Object, subType, TrailTint(this), mine, node);
    }

    static string? SlotData(SelvaneNode? node, string property, string? fallback = null) =>
        node.Live()?.PropertyExists(property) is true ? node!.GetProperty(property).Boxed as string : fallback;

    static int TemplateOf(ReadOnlySpan<char> slotData)
    {
        var first = slotData.IndexOf(';') is >= 0 and var end ? slotData[..end] : slotData;
        return first.AsInt() ?? 0;
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        Budgeter.Ensure();
        SelvaneMobAppearance.BareWeaponAttached -= AttachBare;
        SelvaneMobAppearance.BareWeaponAttached += AttachBare;
    }
}

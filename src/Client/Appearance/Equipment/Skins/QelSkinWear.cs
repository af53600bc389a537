using Selvane;

namespace Qel;

/// <summary>Which weapon skins a character wears. The player's picks are kept on the device, one for each kind of weapon.</summary>
public static partial class QelSkinWear
{
    public const string MainHand = "Main Hand", OffHand = "Off Hand";

    const string DaggerMain = "Dagger@Main", DaggerOff = "Dagger@Off";

    static readonly string[] twoHandedTypes = ["battle weapon", "spear", "two hand axe", "bow", "two hand sword", "two hand staff"];

    [Flags]
    public enum Hand { None = 0, Main = 1, Off = 2, Both = Main | Off }

    /// <summary>The weapons that <see cref="SetHands"/> has put in place of the real ones.</summary>
    static ((string Type, int Id) Main, (string Type, int Id) Off)? handsOverride;

    static int previewId;
    static Hand previewHand = Hand.Main;

    /// <summary>The player's character, or its likeness on a stage, has been given its skins anew.</summary>
    public static event Action? Changed;

    static long PlayerOid => QelSafeClient.PlayerOid;

    public static int EffectiveMain => Effective(offHand: false);
    public static int EffectiveOff => Effective(offHand: true);

    public static bool IsDagger(string? weaponType) => "Dagger".Equals(weaponType, StringComparison.OrdinalIgnoreCase);
    public static bool IsTwoHanded(string? weaponType) => twoHandedTypes.Contains(weaponType?.Trim(), StringComparer.OrdinalIgnoreCase);

    /// <summary>The kind and the item of the weapon in one of the player's hands.</summary>
    public static void Held(bool offHand, out string type, out int templateId)
    {
        if (handsOverride is var (main, off))
        {
            (type, templateId) = offHand ? off : main;
            return;
        }
        var slot = offHand ? OffHand : MainHand;
        var weapon = Inventory.Instance?.equippedItems.Values.FirstOrDefault(item => slot.Equals(item.slot, StringComparison.OrdinalIgnoreCase));
        type = weapon?.subType ?? "";
        templateId = weapon?.templateId ?? 0;
    }

    /// <summary>For a stage without a server: these are held from now on, whatever the inventory says.</summary>
    public static void SetHands(string? mainHandSubType, int mainHandTemplate, string? offHandSubType, int offHandTemplate) =>
        handsOverride = ((mainHandSubType ?? "", mainHandTemplate), (offHandSubType ?? "", offHandTemplate));

    public static bool HoldingSkinnable() => HoldingSkinnable(offHand: false) || HoldingSkinnable(offHand: true);

    public static bool HoldingSkinnable(bool offHand)
    {
        Held(offHand, out _, out var weapon);
        return weapon != 0 && QelSkinCatalog.Load()?.IsSkinnable(weapon) is not false;
    }

    /// <summary>The skin that shows on the weapon in one of the player's hands; 0 for none.</summary>
    public static int Effective(bool offHand)
    {
        Held(offHand, out var type, out var weapon);
        if (type.Length == 0 || QelSkinCatalog.Load()?.IsSkinnable(weapon) is false) return 0;
        return WornFor(type, offHand ? Hand.Off : Hand.Main);
    }

    /// <summary>Tries a skin on the likeness in the character window; the body in the world stays as it is.</summary>
    public static void Preview(int templateId, Hand hand)
    {
        if ((templateId, hand) == (previewId, previewHand)) return;
        previewId = templateId;
        previewHand = hand;
        AvatarAppearance?.ApplyWeaponSkinOverride();
        Changed?.Invoke();
    }

    public static void ClearPreview() => Preview(0, Hand.Main);

    /// <summary>Gives the player's character and its likeness the skins that are picked for what they hold.</summary>
    public static void Restyle()
    {
        var (mine, avatar) = (PlayerAppearance, AvatarAppearance);
        mine?.ApplyWeaponSkinOverride();
        if (avatar != mine) avatar?.ApplyWeaponSkinOverride();
        Changed?.Invoke();
    }

    static SelvaneMobAppearance? PlayerAppearance => QelSafeClient.Player?.SceneObject.Live()?.GetInChildren<SelvaneMobAppearance>(inactive: true);
    static SelvaneMobAppearance? AvatarAppearance => SelvaneSettings.Instance?.CharacterAvatar.Live()?.Get<SelvaneMobAppearance>();
}

using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Which weapon skins a character wears. The player's picks are kept on the device, one for each kind of weapon.</summary>
public static partial class QelSkinWear
{
    public const string MainHand = "Main Hand", OffHand = "Off Hand";

    /// <summary>With the character's id behind: the preference that holds its picks, as "Bow=501|Dagger@Off=502".</summary>
    public const string KeyV2 = "qel.skinwear2.";

    const string DaggerMain = "Dagger@Main", DaggerOff = "Dagger@Off";

    [Flags]
    public enum Hand { None = 0, Main = 1, Off = 2, Both = Main | Off }

    static Dictionary<string, int> worn = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The character whose picks are loaded.</summary>
    static long? owner;

    static long PlayerOid => SelvaneClient.Instance?.WorldManager.PlayerId ?? 0;

    public static int EffectiveMain => Effective(offHand: false);
    public static int EffectiveOff => Effective(offHand: true);

    public static bool IsDagger(string? weaponType) => "Dagger".Equals(weaponType, StringComparison.OrdinalIgnoreCase);

    /// <summary>Daggers alone have a pick for each hand.</summary>
    public static string KeyFor(string weaponType, Hand hand) => !IsDagger(weaponType) ? weaponType : hand == Hand.Off ? DaggerOff : DaggerMain;

    /// <summary>Loads the picks of whoever is playing now.</summary>
    public static void Ensure()
    {
        if (owner == PlayerOid) return;
        owner = PlayerOid;
        worn.Clear();
        foreach (var pick in Preferences.GetText(KeyV2 + PlayerOid.ToString(CultureInfo.InvariantCulture)).Split('|'))
            if (pick.Split('=', 2) is [{ Length: > 0 } key, var value] && Number(value) is not 0 and var skin) worn[key] = skin;
    }

    /// <summary>The skin that is picked for a kind of weapon; 0 for none.</summary>
    public static int WornFor(string weaponType, Hand hand)
    {
        Ensure();
        return worn.GetValueOrDefault(KeyFor(weaponType, hand));
    }

    /// <summary>The kind and the item of the weapon in one of the player's hands.</summary>
    public static void Held(bool offHand, out string type, out int templateId)
    {
        var slot = offHand ? OffHand : MainHand;
        var weapon = Inventory.Instance?.equippedItems.Values.FirstOrDefault(item => slot.Equals(item.slot, StringComparison.OrdinalIgnoreCase));
        (type, templateId) = (weapon?.subType ?? "", weapon?.templateId ?? 0);
    }

    /// <summary>The skin that shows on the weapon in one of the player's hands; 0 for none.</summary>
    public static int Effective(bool offHand)
    {
        Held(offHand, out var type, out var weapon);
        if (type.Length == 0 || QelSkinCatalog.Load()?.IsSkinnable(weapon) is false) return 0;
        return WornFor(type, offHand ? Hand.Off : Hand.Main);
    }

    static int Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}

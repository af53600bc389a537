using System.Text.RegularExpressions;
using Selvane;

namespace Qel;

/// <summary>Which item each quick slot holds and whether it is used by itself, kept on the device for each character; and what fits where.</summary>
public static partial class QelConsumableSlots
{
    public enum Kind { Hp, Tp, Orb, Dru, Free1, Free2, Free3, Free4 }

    static readonly string[] BaseKeys =
    [
        "AutoConsume_HealthPotion", "AutoConsume_ManaPotion", "AutoConsume_OrbItem", "AutoConsume_Dru",
        "QuickSlot_Free1", "QuickSlot_Free2", "QuickSlot_Free3", "QuickSlot_Free4",
    ];

    static readonly string[] HpWords = ["Amrita", "Health Potion", "Seito", "Rice Cake", "Diabetrol"];
    static readonly string[] TpWords = ["Panaka", "Mana Potion", "Seito", "Diabetrol"];
    /// <summary>Words in the names of dru that are still packed, which cannot be taken.</summary>
    static readonly string[] DruNotWords = ["Bundle", "Packed", "Pack ", "x20"];

    /// <summary>Slots ask for their keys many times a second, so those are made once.</summary>
    static readonly Dictionary<(Kind, long), (string Item, string Auto)> keys = [];

    public static event Action? Changed;

    [GeneratedRegex(@"\bDru\b", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    static partial Regex DruWord { get; }

    [GeneratedRegex(@"\b(Taras|Andra Zalas?|Parban Speed|Dodod Guard|Nabad Recovery)\b", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    static partial Regex SpeedSkillWord { get; }

    /// <summary>The template in a slot; -1 for none.</summary>
    public static int Get(Kind kind) => Key(kind) is { } key ? Preferences.GetInt(key.Item, -1) : -1;

    public static void Set(Kind kind, int templateId)
    {
        if (templateId > 0) Store(kind, key => Preferences.Set(key.Item, templateId));
    }

    /// <summary>The choice of automatic use stays, for when the slot is filled again.</summary>
    public static void Clear(Kind kind) => Store(kind, static key => Preferences.Remove(key.Item));

    public static bool GetAuto(Kind kind) =>
        Key(kind) is { } key && Preferences.Has(key.Auto) ? Preferences.GetInt(key.Auto) != 0 : kind is Kind.Hp or Kind.Tp;

    public static void SetAuto(Kind kind, bool on) => Store(kind, key => Preferences.Set(key.Auto, on ? 1 : 0));

    /// <summary>The first stack in the bags of what a slot holds.</summary>
    public static SelvaneInventoryItem? ItemOf(Kind kind) =>
        Get(kind) is > 0 and var template ? Inventory.Instance?.GetInventoryItem(template) : null;

    public static bool IsFree(Kind kind) => kind is >= Kind.Free1 and <= Kind.Free4;

    /// <summary>Counted from 1.</summary>
    public static int FreeNumber(Kind kind) => kind - Kind.Free1 + 1;

    public static string Label(Kind kind) => kind switch
    {
        Kind.Hp => "HP",
        Kind.Tp => "TP",
        Kind.Dru => "DRU",
        _ when IsFree(kind) => $"QUICK {FreeNumber(kind)}",
        _ => "ORB",
    };

    /// <summary>By its name alone nothing fits a free slot.</summary>
    public static bool Fits(Kind kind, string? itemName) => !string.IsNullOrEmpty(itemName) && !IsFree(kind) && kind switch
    {
        Kind.Hp => Any(itemName, HpWords),
        Kind.Tp => Any(itemName, TpWords),
        Kind.Dru => DruWord.IsMatch(itemName) && !Any(itemName, DruNotWords),
        _ => Any(itemName, "Orb") && !Any(itemName, "Pet Orb"),
    };

    public static bool FitsItem(Kind kind, SelvaneInventoryItem? item) =>
        IsFree(kind) ? IsOfType(item, "Consumable") || IsMount(item) : Fits(kind, item?.name);

    public static bool IsMount(SelvaneInventoryItem? item) => IsOfType(item, "Mounts") || IsOfType(item, "Mount");

    /// <summary>Whether an effect does what a Dru would, so that none need be taken.</summary>
    public static bool IsDruEffect(string effectName) => DruWord.IsMatch(effectName) || SpeedSkillWord.IsMatch(effectName);

    static bool IsOfType(SelvaneInventoryItem? item, string type) => type.Equals(item?.itemType, StringComparison.OrdinalIgnoreCase);

    static bool Any(string name, params string[] words) => words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));

    static (string Item, string Auto)? Key(Kind kind)
    {
        if (QelSafeClient.PlayerOid is not (not 0 and var player)) return null;
        if (keys.TryGetValue((kind, player), out var known)) return known;
        var item = CharacterKey.Of($"{BaseKeys[(int)kind]}_", player);
        return keys[(kind, player)] = (item, CharacterKey.Of($"{BaseKeys[(int)kind]}_", player, "_auto"));
    }

    static void Store(Kind kind, Action<(string Item, string Auto)> write)
    {
        if (Key(kind) is not { } key) return;
        write(key);
        Preferences.Save();
        Changed?.Invoke();
    }
}

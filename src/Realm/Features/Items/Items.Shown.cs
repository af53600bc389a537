namespace Realm;

// What everybody sees of the things that somebody wears.
public sealed partial class Items
{
    /// <summary>The path under which clients know one of their displays.</summary>
    public static string DisplayPath(string display) => display.Length == 0 ? "" : $"Assets/Resources/Displays/{display}.prefab";

    /// <summary>The display of each slot that has one, under the name of its property.</summary>
    public IEnumerable<(string Key, string Path)> Displays(Belongings belongings) =>
        from slot in Slots
        let display = WornIn(slot, belongings)?.Text("display")
        where !string.IsNullOrEmpty(display)
        select (slot + "DisplayID", DisplayPath(display));

    [On]
    void Dress(Arriving arrival)
    {
        foreach (var (key, value) in ChangedLooks(arrival.Player, new())) arrival.Player.Properties[key] = value;
    }

    [On]
    void Redress(Dealt deal)
    {
        if (World.FindPlayer(deal.Character.Id) is { } player && ChangedLooks(player, deal.Before) is { Count: > 0 } changes)
            player.Set(changes);
    }

    Properties ChangedLooks(Player player, Belongings before)
    {
        var changes = new Properties();
        foreach (var slot in Slots)
        {
            var was = WornIn(slot, before);
            var now = WornIn(slot, player.Belongings);
            var valueWas = DisplayValue(slot, before);
            var value = DisplayValue(slot, player.Belongings);
            if (valueWas != value) changes[slot + "DisplayVAL"] = value;
            if (was == now && valueWas == value) continue;
            changes[slot + "DisplayID"] = DisplayPath(now?.Text("display") ?? "");
            if (hands.Contains(slot)) changes["weaponType"] = WeaponTypes(player.Belongings);
        }
        return changes;
    }

    /// <summary>By it clients let an enchanted piece glow, draw the trail of a swing, and show the piece to whoever inspects its owner.</summary>
    string DisplayValue(string slot, Belongings belongings) =>
        belongings.At(Spot.Worn(slot)) is { } item && Ledger.FindDefinition(item) is not null ? Ledger.InShort(item) : "";

    [Practice("enchant")]
    void EnchantWhatIsHeld(Player player, int level)
    {
        var held = hands.Select(hand => player.Belongings.At(Spot.Worn(hand))).OfType<Item>().ToArray();
        if (held is []) throw new Refusal("You hold no weapon.");
        var deal = Ledger.Deal();
        foreach (var weapon in held) deal.Change(player, weapon.Id, item => item with { Level = Math.Max(0, level) });
        deal.CloseOrTell(player);
    }

    List<object?> WeaponTypes(Belongings belongings) =>
        [.. hands.Select(hand => WornIn(hand, belongings)?.Text("kind")).Where(kind => kind is not null)];

    Definition? WornIn(string slot, Belongings belongings) => belongings.At(Spot.Worn(slot)) is { } item ? Ledger.FindDefinition(item) : null;
}

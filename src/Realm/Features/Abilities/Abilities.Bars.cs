using System.Globalization;

namespace Realm;

// What lies on a player's action bars.
public sealed partial class Abilities
{
    /// <summary>The property that tells with which ability a player's plain blows are struck.</summary>
    const string Blow = "combat.autoability";
    const int BarCount = 3, SlotsOfABar = 24;

    /// <summary>Slots 4 to 7 lie behind the first four on the HUD, so nothing new is hidden there while others are free.</summary>
    static readonly int[] fillingOrder = [.. Enumerable.Range(0, BarCount * SlotsOfABar).OrderBy(static slot => slot is >= 4 and < 8)];

    [Saved("bars")]
    sealed record Bars
    {
        /// <summary>By slot, counted through all bars: "a" and an ability, or "i" and an item.</summary>
        public Dictionary<int, string> Slots { get; init; } = [];
        /// <summary>Abilities that were laid on a bar once. If the player takes one off, it stays off.</summary>
        public HashSet<int> Laid { get; init; } = [];
    }

    void Arrange(Player player, int[] known)
    {
        var bars = player.State<Bars>();
        foreach (var forgotten in bars.Laid.Except(known).ToArray())
        {
            bars.Laid.Remove(forgotten);
            foreach (var (slot, _) in bars.Slots.Where(slot => slot.Value == $"a{forgotten}").ToArray()) bars.Slots.Remove(slot);
        }
        foreach (var ability in known.Except(World.Get<Skills>().ChosenAbilities(player)).Where(bars.Laid.Add))
        {
            var free = fillingOrder.FirstOrDefault(slot => !bars.Slots.ContainsKey(slot), -1);
            if (free >= 0) bars.Slots[free] = $"a{ability}";
        }
        TellBars(player);
    }

    /// <summary>Changes a slot. An ability that is moved onto a full one changes places with it.</summary>
    [Request("combat.UPDATE_ACTIONBAR")]
    void ChangeSlot(Player player, Properties request)
    {
        var slots = player.State<Bars>().Slots;
        var action = request.Need<string>("action");
        var to = SlotAt(request, "bar", "slot");
        if (action == BlowInHand(player)) action = PlainBlow;
        var from = request.Find<bool>("movingSlot") ? SlotAt(request, "sourceBar", "sourceSlot") : to;
        if (to is { } target && from is { } source && MayLie(player, action))
        {
            Put(source, slots.GetValueOrDefault(target, ""));
            Put(target, action);
        }
        TellBars(player);

        void Put(int slot, string entry)
        {
            if (entry.Length > 0) slots[slot] = entry;
            else slots.Remove(slot);
        }
    }

    static int? SlotAt(Properties request, string barKey, string slotKey) =>
        (request.Need<int>(barKey), request.Need<int>(slotKey)) is ( >= 0 and < BarCount and var bar, >= 0 and < SlotsOfABar and var slot)
            ? bar * SlotsOfABar + slot
            : null;

    bool MayLie(Player player, string action) =>
        action is not [var kind, .. var number]
        || int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var id) && action == $"{kind}{id}"
        && (kind == 'a' && KnownTo(player).Contains(id) || kind == 'i' && World.Book.Find("items", id) is not null);

    string PlainBlow => $"a{Data.Link("plain blow", "abilities")}";

    /// <summary>
    /// The plain blow as the weapon in hand deals it. Clients walk as close as the ability in a slot asks for, and an archer is to stay
    /// where an arrow reaches. Whoever has learnt the same as a skill has that in the slot where they laid it.
    /// </summary>
    string BlowInHand(Player player) =>
        player.Properties.Find<int>(Blow) is > 0 and var blow && !KnownTo(player).Contains(blow) ? $"a{blow}" : PlainBlow;

    [On]
    void ShowBlowInHand(Changed change)
    {
        if (change.Values.ContainsKey(Blow)) TellBars(change.Player);
    }

    void TellBars(Player player)
    {
        var plain = PlainBlow;
        var inHand = BlowInHand(player);
        var slots = player.State<Bars>().Slots;
        var values = new Properties { ["currentBar"] = 0, ["numBars"] = BarCount };
        for (var bar = 0; bar < BarCount; bar++)
        {
            values[$"barActionCount{bar}"] = SlotsOfABar;
            for (var slot = 0; slot < SlotsOfABar; slot++)
            {
                var entry = slots.GetValueOrDefault(bar * SlotsOfABar + slot, "");
                values[$"bar{bar}action{slot}"] = entry == plain ? inHand : entry;
            }
        }
        player.Tell("actions", values);
    }
}

using System.Globalization;
using static System.FormattableString;

namespace Selvane;

/// <summary>The player's action bars. The server owns their layout: a change is asked for, and comes back as a whole new one.</summary>
[Service]
public sealed partial class Actions : ListeningComponent
{
    /// <summary>All that must not reach the next character.</summary>
    sealed class Bars
    {
        /// <summary>The server's bars, until the definitions are there to read them by.</summary>
        public string[][]? Waiting;
        public List<List<SelvaneAction>> Received = [], Shown = [];
        public int Main;
    }

    const int SlotsOfABar = 24;

    readonly PerCharacter<Bars> bars = new();

    /// <summary>Whether a slot is emptied when the last of its item is gone, and whether that goes for weapons.</summary>
    public bool removeEmptyItemsFromActionBar = true, removeWeaponItemsFromActionBar;

    public static Actions? Instance { get; private set; }

    /// <summary>The bars as they are shown now, with follow-ups in the places of their abilities.</summary>
    public List<List<SelvaneAction>> PlayerActions => bars.Value.Shown;

    public int MainActionBar => bars.Value.Main;

    /// <summary>Asks for an ability, an item or nothing in a slot.</summary>
    public void SetAction(int bar, int slot, Activatable? action, bool movingSlot, int sourceBar, int sourceSlot)
    {
        var entry = action switch
        {
            SelvaneAbility ability => Invariant($"a{ability.id}"),
            SelvaneInventoryItem item => Invariant($"i{item.templateId}"),
            _ => "",
        };
        NetworkAPI.SendRequest("combat.UPDATE_ACTIONBAR", new()
        {
            ["bar"] = bar, ["slot"] = slot, ["action"] = entry, ["movingSlot"] = movingSlot, ["sourceBar"] = sourceBar, ["sourceSlot"] = sourceSlot,
        });
    }

    public void ClearBar(int bar)
    {
        for (var slot = 0; slot < SlotsOfABar; slot++) SetAction(bar, slot, null, movingSlot: false, 0, 0);
    }

    protected override void Listen(Wiring wiring)
    {
        if ((Instance ??= this) != this) return;
        wiring.Reply("actions", HandleActionsUpdate);
        wiring.Reply("comboAction", HandleComboUpdate);
        wiring.Events([EVENTS.ABILITY_UPDATE, EVENTS.INVENTORY_UPDATE, EVENTS.ITEM_RELOAD], ShowWaitingLayout);
        wiring.Event(EVENTS.INVENTORY_UPDATE, ClearSpentItems);
    }

    void HandleActionsUpdate(ReplyReader reply)
    {
        SelvaneLogger.LogInfoMessage("Got Actions Update");
        var main = reply.Need<int>("currentBar");
        bars.Value.Waiting = [.. reply.NeedRows("numBars").Select(Entries)];
        bars.Value.Main = main;
        ShowWaitingLayout();

        string[] Entries(int bar) => [.. reply.NeedRows($"barActionCount{bar}").Select(slot => reply.Need<string>($"bar{bar}action{slot}"))];
    }

    void ShowWaitingLayout()
    {
        var mine = bars.Value;
        if (mine.Waiting is not { } layout || Abilities.Instance is not { AbilityLoaded: true } || Inventory.Instance is not { itemdataloaded: true })
            return;
        mine.Waiting = null;
        mine.Received = [.. layout.Select(static entries => entries.Select(Read).ToList())];
        ShowCombos();
    }

    static SelvaneAction Read(string entry, int slot)
    {
        if (entry is not ['a' or 'i', .. var number]) return new() { slot = slot };
        if (!int.TryParse(number, CultureInfo.InvariantCulture, out var id))
        {
            SelvaneLogger.LogError($"Auction.HandleActionsUpdate Exeption \"{entry}\" names no id");
            return new() { slot = slot };
        }
        return entry[0] == 'a'
            ? OfAbility(id, slot)
            : new() { actionType = ActionType.Item, actionObject = Inventory.Instance!.GetItemByTemplateID(id), slot = slot };
    }

    static SelvaneAction OfAbility(int id, int slot = 0) =>
        new() { actionType = ActionType.Ability, actionObject = Abilities.Instance?.GetAbility(id), slot = slot };

    /// <summary>The server forgets such a slot for good, so nothing is asked before bags and gear are surely known.</summary>
    void ClearSpentItems()
    {
        if (!removeEmptyItemsFromActionBar || Inventory.Instance is not { BagsAreKnown: true, EquipmentIsKnown: true } inventory) return;
        foreach (var (bar, actions) in PlayerActions.Index())
            foreach (var action in actions)
            {
                if (action.actionObject is not SelvaneInventoryItem item || item.itemType == "Weapon" && !removeWeaponItemsFromActionBar) continue;
                if (inventory.GetCountOfItemAdnEquip(item.templateId) <= 0) SetAction(bar, action.slot, null, false, 0, 0);
            }
    }
}

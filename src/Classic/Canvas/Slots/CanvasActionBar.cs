/*
 * Gives each active slot its action from one bar, and the combo action to a slot of its own.
 * Events about actions, cooldowns, inventory and abilities run UpdateActions again, while the
 * sprint key is read in every frame.
 */
namespace Selvane;

/// <summary>One bar of abilities and potions, with a place for the follow-up on offer.</summary>
public sealed class CanvasActionBar : ListeningComponent
{
    readonly SprintKey sprint = new();

    public int barNum;

    /// <summary>It shows whichever bar is the main one.</summary>
    public bool mainActionBar = true;

    public List<CanvasActionBarSlot> slots = [];
    public CanvasActionBarSlot? comboSlot;

    public void Toggle() => Object.Active = !Object.Active;

    public void UpdateActions()
    {
        // Until there are bars, the slots keep what they show.
        if (Actions.Instance is not { PlayerActions: { Count: > 0 } bars } actions) return;
        if (mainActionBar) barNum = actions.MainActionBar;
        // A bar number outside the list gives no entries, and a slot past the last entry gets
        // null, which empties it.
        var entries = bars.ElementAtOrDefault(barNum) ?? [];
        for (var i = 0; i < slots.Count; i++)
            if (slots[i].IsActive) slots[i].UpdateActionData(entries.ElementAtOrDefault(i), barNum);

        var followUp = mainActionBar && actions.ComboShowCenter ? actions.ComboAction : null;
        comboSlot?.Object.Active = followUp is not null;
        // A number below 0 makes the slot call WorldUse.MakesWay before it activates the combo.
        if (followUp is not null) comboSlot?.UpdateActionData(followUp, -1);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.ACTION_UPDATE, EVENTS.COOLDOWN_UPDATE, EVENTS.INVENTORY_UPDATE, EVENTS.ABILITY_UPDATE], UpdateActions);
        wiring.AtEnd(sprint.End);
        UpdateActions();
    }

    protected override void OnFrame() => sprint.Read();
}

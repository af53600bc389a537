/*
 * Lists what lies on a corpse, as a finds window that supplies its source, its take-all button and
 * the events that refresh or close it. Hiding it also lets go of the corpse.
 */
using Qel;

namespace Selvane;

/// <summary>The loot of a corpse. It also closes when the player walks away.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneLootList() : UISelvaneFindsWindow("framework/loot", "loot-items", "framework/loot-entry")
{
    protected override List<FoundThing> Found => FoundThing.OnTheCorpse;
    protected override bool WasAskedFor => Inventory.Instance is { LootWasAskedFor: true };

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        Wiring.Click(Need("loot-button"), FoundThing.TakeAllFromTheCorpse);
        Wiring.Event(EVENTS.LOOT_UPDATE, Follow);
        Wiring.Event(EVENTS.CLOSE_LOOT_WINDOW, Close);
        return true;
    }

    public override void Hide()
    {
        // Read before the base hides the window; hiding one that is already closed must not forget
        // a corpse.
        var wasOpen = IsVisible;
        base.Hide();
        if (wasOpen) FoundThing.ForgetTheCorpse();
    }
}

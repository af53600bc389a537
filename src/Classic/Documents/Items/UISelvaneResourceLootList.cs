/*
 * Lists what a resource in the land has yielded, on the same base as the corpse's loot but with
 * its own source and events.
 */
using Qel;

namespace Selvane;

/// <summary>The yield of a herb, a vein or a tree.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneResourceLootList() : UISelvaneFindsWindow("framework/harvest", "list", "framework/harvest-entry")
{
    protected override List<FoundThing> Found => FoundThing.InTheLand;
    protected override bool WasAskedFor => Crafting.Instance is { YieldsWereAskedFor: true };

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        Wiring.Event(EVENTS.RESOURCE_LOOT_UPDATE, Follow);
        Wiring.Event(EVENTS.CLOSE_RESOURCE_LOOT_WINDOW, Close);
        return true;
    }

    public override void Hide()
    {
        // Asked before the base hides the window, so that Crafting is told only when an open list
        // closes.
        if (IsVisible) Crafting.Instance?.YieldsClosed();
        base.Hide();
    }
}

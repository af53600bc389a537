/*
 * Travels to the smithy by a realm command, waits until a station of the wanted type is within
 * crafting reach, then activates it.
 */
using Selvane;

namespace Tests;

// At the stations of the smithy.
public sealed partial class Visit
{
    public async Task WorkAt(string station)
    {
        await Try("go Yard Smithy");
        await Game.Until(() => Find() is { } place && !Crafting.IsBeyond(place, Crafting.StationReach));
        Find()!.ActivateCraftingStation();

        CraftingStation? Find() => Scenes.FindComponents<CraftingStation>().Find(place => place.stationType == station);
    }
}

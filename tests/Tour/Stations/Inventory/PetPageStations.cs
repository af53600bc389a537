/*
 * Takes the companion's page from no pet at all through a hungry, a skilled, a fallen and a
 * revived one, and saves a picture of each. It is one long station whose steps depend on their
 * order, since each works on the pet as the last one left it. The local Save asks for a repaint
 * and waits a second before each picture.
 */
using Qel;

/// <summary>The companion's page of the inventory window.</summary>
static class PetPageStations
{
    [Station]
    static async Task The_pet_beside_the_bags(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit pet");
        await visit.OpenBags();
        await visit.ClickInBags("iv_tab_3");
        await Save("none");

        await visit.DoubleClick(visit.Cell("Kala Ratri"));
        await tour.Until(() => visit.BagsText("iv_pet_state") == "ALIVE");
        await visit.Arrange("pet hungry");
        await Save("hungry");

        await visit.ClickInBags("iv_food_1");
        await visit.ClickInBags("iv_feed");
        await visit.ClickInBags("iv_node_1");
        await visit.ClickInBags("iv_skslot_0");
        await Save("skill");

        await tour.Press(Key.Escape);
        await tour.Press(Key.I);
        await tour.Seconds(0.3);
        // The HUD can hold several such slots, so the first one shown is clicked; First throws if
        // none is.
        await tour.Click(QelHudSystem.Instance!.Root!.FindAll<Element>("slot--pet").First(slot => slot.IsShown));
        // A cooldown above zero on the skill at index 1 is the sign that the click was taken.
        await tour.Until(() => QelPetSkillSlots.Pet!.skills[1].cooldown > 0);
        await Save("skill-used");

        await visit.OpenBags();
        await visit.Arrange("pet fallen");
        await Save("fallen");
        await visit.ClickInBags("iv_revive");
        await Save("revived");

        // Neither of these comes from the practice realm.
        QelPetTooltipData.TryGet(QelPetSkillSlots.Pet!.id, out var state);
        // The pet's data must have arrived by now. It is changed in place, so the next repaint
        // shows it; ClearAll then empties the store for the last picture.
        state!.expMultiplier = 1.5f;
        state.expMultiplierSecondsLeft = 125.2f;
        await Save("orb");
        QelPetTooltipData.ClearAll();
        await Save("not-synced");

        async Task Save(string name)
        {
            QelInventoryWindow.Instance!.PaintSoon();
            await tour.Seconds(1);
            await tour.Save($"inventory/pet-{name}");
        }
    }
}

using Qel;
using Selvane;

/// <summary>The skill tree, in both forms of its bar.</summary>
static class SkillTreeStations
{
    const int Cinder = 29103, TeethOfTheEarth = 29108, Unfold = 5500, Prapad = 5116;

    static QelDisciplineWindow Window => QelDisciplineWindow.Instance!;

    [Station]
    static async Task A_skill_is_learned_and_laid_on_the_bar(Tour tour)
    {
        var visit = await Trained(tour);
        await tour.Press(Key.K);
        await tour.Seconds(1);
        await tour.Save("tree-path");
        await Click(tour, $"dc_n_{Prapad}");
        await tour.Save("tree-chain-card");
        await Click(tour, "dc_d_1", $"dc_n_{Cinder}", "dc_learn");
        await tour.Save("tree-sheet");
        await Click(tour, "dc_ask_go");
        await visit.Answered();
        await tour.Until(() => Window.Need("dc_equip").Enabled);
        await Click(tour, "dc_equip");
        await tour.Save("tree-armed");
        await Click(tour, "slot_12");
        await tour.Until(() => visit.ActionOf("Cinder") >= 0);
        await tour.Save("tree-card");
        await Click(tour, $"dc_n_{TeethOfTheEarth}");
        await tour.Save("tree-locked");
        await Click(tour, "dc_d_2", $"dc_n_{Unfold}");
        await tour.Save("tree-god");
    }

    [Station(Touch = true)]
    static async Task A_finger_picks_up_a_slot_in_the_tree(Tour tour)
    {
        var visit = await Trained(tour);
        QelDisciplineWindow.Open();
        await tour.Seconds(1);
        await visit.Tap(Window.Need("slot_1"));
        await tour.Seconds(0.3);
        await tour.Save("tree-touch-moving");
        await visit.Tap(Window.Need($"dc_n_{Prapad}"), seconds: 0.7);
        await tour.Seconds(0.3);
        await tour.Save("tree-long-press");
    }

    static async Task<Visit> Trained(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 12");
        for (var rank = 0; rank < 2; rank++) Skills.Instance!.IncreaseSkill(101);
        await visit.Answered();
        // The card of the new level has to pass.
        await tour.Seconds(6);
        return visit;
    }

    static async Task Click(Tour tour, params string[] names)
    {
        foreach (var name in names)
        {
            await tour.Click(Window.Need(name));
            await tour.Seconds(0.3);
        }
    }
}

/*
 * Pictures the bestiary by its tabs, the card of a drop and its search. The first station opens it
 * from the menu and waits for the realm's answers before each page; the second shows what the book
 * holds without them.
 */
using Qel;

static class BestiaryStations
{
    [Station]
    static async Task A_creature_is_found_by_what_it_drops(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_bestiary");
        var window = await visit.Opened<QelBestiaryWindow>();
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save("bestiary/minibosses");

        await window.Click("bs_tab_world");
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save("bestiary/world-boss");
        // Index 2 is the third drop on the page, so the chosen creature needs at least three.
        await tour.Click(QelBestiaryWindow.Instance!.Root.FindAllByClass("bs__drop").ElementAt(2));
        await tour.Seconds(0.5);
        await tour.Save("bestiary/card-of-a-drop");

        await window.Click("bs_search");
        await tour.Type("sapphire");
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("bestiary/found-by-a-drop");
        // Typed on behind the first word, which makes the search "sapphirexx" and leaves no match.
        await tour.Type("xx");
        await tour.Seconds(0.5);
        await tour.Save("bestiary/nothing-found");
    }

    [Station]
    static async Task Without_an_answer_the_book_does(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("bestiary");
        QelBestiaryWindow.Open();
        var window = await visit.Opened<QelBestiaryWindow>();
        await window.Click("bs_tab_all");
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save("bestiary/as-printed");
    }
}

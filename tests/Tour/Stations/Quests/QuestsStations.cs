/*
 * Follows quests through the tracker, the quest book, doors and the crowded right side of the
 * screen, and saves pictures under quests/. Some stations play as a person would, by pressing the
 * tracker, talking to a villager and felling creatures. Others reach a later state quickly: Take
 * accepts quests by title, and FinishStory carries the main line forward step by step. Both act on
 * QelQuestBook directly, so an open book or the tracker shows what they did.
 */
using Qel;

/// <summary>The quest book and the tracker, from a newcomer's first step to a full journal.</summary>
static class QuestsStations
{
    const string Reeds = "Something in the Reeds";

    [Station]
    static async Task The_tracker_leads_through_the_first_step(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await tour.Seconds(1);
        await tour.Save("quests/tracker-new-step");
        await visit.SetOut();
        await tour.Seconds(5);
        await visit.PressTrackerVerb(Reeds);
        // Two more quests join the first, so the tracker has several entries when the kills below
        // are counted.
        Take("Washing Day", "The Ferryman's Hat");
        // The first step asks for three Mires. Two are felled for the picture of progress and the
        // third, further down, makes the step ready.
        await visit.Fell("Mire", 2);
        await tour.Save("quests/tracker-lit");
        await visit.Fell("Mire");
        await tour.Seconds(0.3);
        await tour.Save("quests/tracker-ready");
        await tour.Click(visit.Tracker.Need("qt_tab"));
        await tour.Seconds(3);
        await tour.Save("quests/tracker-folded");
    }

    [Station]
    static async Task What_a_villager_gives_is_listed_and_the_story_is_told(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.PressTrackerVerb(Reeds);
        await tour.Seconds(0.5);
        await tour.Save("quests/tracker-told");
        await visit.Fell("Mire", 3);
        // The same verb is pressed a second time once the three Mires are felled, and the tracker
        // goes on to the next step.
        await visit.PressTrackerVerb(Reeds);
        await tour.Seconds(0.5);
        await tour.Save("quests/tracker-next-told");
        await visit.Address("Maive");
        await visit.Reply("A Light for the Ford");
        await visit.ClickInDialogue("dlg_b1");
        await tour.Seconds(1);
        await tour.Save("quests/tracker-villager");
        await visit.OpenBook();
        await visit.ClickInBook("qs_tab_journal");
        await visit.TurnTo("A Light for the Ford");
        await tour.Save("quests/journal-villager");
        // Completes the goals by command, so the page changes to ready without the villager's task
        // being played.
        await visit.Try("quest done");
        await tour.Seconds(0.5);
        await tour.Save("quests/journal-villager-ready");
    }

    [Station(Touch = true)]
    static async Task The_tracker_waits_for_a_level(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 12");
        await FinishStory(visit, steps: 6);
        // The level is raised to finish six steps and then lowered again, which leaves the next
        // step above the player's level. Without the drop the tracker would have nothing to wait
        // for.
        await visit.Try("level 4");
        Take("Nets and What Is in Them");
        await tour.Seconds(4);
        await tour.Save("quests/tracker-locked");
    }

    [Station]
    static async Task A_step_is_handed_in_from_the_book(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenBook();
        await tour.Save("quests/story-open");
        await visit.ClickInBook("qs_do");
        await visit.Fell("Mire", 2);
        await tour.Seconds(2.4);
        await tour.Save("quests/story-in-hand");
        await visit.Fell("Mire");
        await tour.Save("quests/story-ready");
        // The pictures that follow come about 0.3 and 1.7 seconds after this click: the first
        // catches the handing in, the second the step that takes its place.
        await tour.Click(visit.Book.Need("qs_do"));
        await tour.Seconds(0.3);
        await tour.Save("quests/story-handed-in");
        await tour.Seconds(1.4);
        await tour.Save("quests/story-next");
        await visit.ClickInBook("qs_abandon");
        await tour.Save("quests/abandon");
    }

    [Station]
    static async Task The_later_acts(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 12");
        // Four finished steps put a completed chapter and a later one into the same book.
        await FinishStory(visit, steps: 4);
        await visit.OpenBook();
        // The lion's portrait is on the page before it has been drawn.
        Screen.IsWatched = true;
        await visit.ClickInBook("qs_nav_ford");
        await tour.Save("quests/story-done");
        await visit.ClickInBook("qs_nav_mother");
        await visit.TurnTo("The Debt in the Court");
        await tour.Save("quests/story-tribe");
        await visit.TurnTo("The Mother of Mires");
        await tour.Save("quests/story-boss");
    }

    [Station]
    static async Task Orders_fill_the_journal(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 12");
        await visit.OpenBook();
        await visit.ClickInBook("qs_tab_journal");
        await tour.Save("quests/journal-empty");
        // Takes the fourth to the eleventh order of this line. These eight also fill the journal
        // for the picture of the full orders page further down.
        foreach (var order in QelQuestBook.Line("apva.zurorud").Skip(3).Take(8)) QelQuestBook.Accept(order);
        await visit.Receive("River Hide", 7);
        await visit.ClickInBook("qs_nav_journal.active");
        await visit.TurnTo("Both Ends of the Road");
        await tour.Save("quests/journal");

        await visit.ClickInBook("qs_tab_apva");
        await visit.TurnTo("The Changing of the Guard");
        await tour.Save("quests/orders-full");
        await visit.ClickInBook("qs_nav_apva.shambala");
        await tour.Save("quests/orders-elsewhere");
        // Lionheart is given by command so that the title page has something to show when it is
        // opened.
        await visit.Try("quest Lionheart");
        await tour.Seconds(2);
        await visit.ClickInBook("qs_nav_title");
        await tour.Save("quests/title");
        await visit.ClickInBook("qs_search");
        // The click before this puts the typing into the search field. The word is one that should
        // find nothing, so a quest that mentions it would spoil the picture.
        await tour.Type("dragon");
        await tour.Seconds(0.3);
        await tour.Save("quests/search-none");
    }

    [Station] static Task A_door_swings_open(Tour tour) => Open(tour, "Shrine Door", "door");
    [Station] static Task A_gate_breaks_and_sinks(Tour tour) => Open(tour, "Barred Gate", "gate");

    /// <summary>
    /// Shared by the door and the gate. The first picture comes at a fixed time after the key,
    /// while the next is counted from the moment the door reports itself open, so a slower opening
    /// does not shift it.
    /// </summary>
    static async Task Open(Tour tour, string name, string picture)
    {
        var visit = await tour.EnterWorld();
        var door = await visit.StandBefore(name, 1.7f);
        await tour.Press(Key.F);
        await tour.Seconds(1.5);
        await tour.Save($"quests/{picture}-opening");
        await tour.Until(() => door.IsOpen);
        await tour.Seconds(0.8);
        await tour.Save($"quests/{picture}-giving-way");
        await tour.Seconds(2.5);
        await tour.Save($"quests/{picture}-open");
    }

    [Station]
    static Task The_right_side_has_room_for_all(Tour tour) => FillTheRight(tour, "right-side");

    [Station(Touch = true)]
    static Task The_right_side_has_room_for_all_by_touch(Tour tour) => FillTheRight(tour, "right-side-touch");

    /// <summary>Three quests, the map with a herb below it, and the world's events.</summary>
    static async Task FillTheRight(Tour tour, string picture)
    {
        var visit = await tour.EnterWorld();
        await visit.SetOut("Fields");
        // Planted after SetOut because its place is reckoned from where the player then stands: 50
        // to one side and 30 ahead, about 58 units away.
        Orchard.Plant(new Vein(2, visit.Player.Position + new Vector3(-50, 0, 30), VeinKind.Herb)
        {
            Family = new("Lampwort", "#8CCB7E"), PlantName = "Lampwort",
        });
        Take(Reeds, "Washing Day", "The Ferryman's Hat");
        await tour.Seconds(2);
        await tour.Save($"quests/{picture}");
        await visit.RunEvents(3);
        QelBeckon.OpenEvents();
        await tour.Seconds(1);
        await tour.Save($"quests/{picture}-events");
        await tour.Click(visit.Beckon.Need("gev_x"));
        // Waits until the scrim is hidden, so the station does not end with the events window
        // still closing.
        await visit.Game.Until(() => !visit.Beckon.Need("gev_scrim").IsShown);
    }

    static void Take(params string[] titles)
    {
        // Accepts straight through the quest book, with no villager or dialogue. The titles must
        // match quests that Visit.Quest can find.
        foreach (var title in titles) QelQuestBook.Accept(Visit.Quest(title));
    }

    static async Task FinishStory(Visit visit, int steps)
    {
        // Goes through the main line from its beginning, so it suits a player who has not started
        // the story. Each step is handed in before the next is accepted.
        foreach (var step in QelQuestBook.Line(QelQuestBook.MainLine).Take(steps))
        {
            QelQuestBook.Accept(step);
            // Just the first objective is fulfilled, so a step that needs a second one would not
            // be ready for HandIn.
            var goal = step.objectives[0];
            // An item goal is met by receiving the full count. Any other goal is credited one call
            // at a time until Credit returns false, so the loop needs no count of its own.
            if (goal.item > 0) await visit.Receive(goal.name, goal.count);
            else while (QelQuestBook.Credit(step, 0)) continue;
            QelQuestBook.HandIn(step);
        }
    }
}

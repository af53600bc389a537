/*
 * Takes a spawn through its life in the editors: made, given a path, placed, found by its marker,
 * changed, saved and deleted. EditOnACanvas serves two stations, which differ in their set-up of
 * windows and in the folder of their pictures; the document editor has a station of its own. Enter
 * prepares a world with inhabitants and the rights to edit. ClickMarker works on the SpawnEditing
 * that either editor offers, so both find a spawn in the same way. The order matters, as a spawn
 * must be placed before a marker can be clicked.
 */
using Selvane;

/// <summary>The spawn editors, in which a creature is placed, sent on a walk, and found again by its marker.</summary>
static class SpawnStations
{
    /// <summary>
    /// Ui stays null here, so the walk runs in the game's own set-up; the folder keeps its pictures
    /// apart from those of the canvas station.
    /// </summary>
    [Station]
    static Task A_spawn_is_made_above_the_game(Tour tour) => EditOnACanvas(tour, "spawns-in-the-game");

    [Station(30, Ui = "canvas")]
    static Task A_spawn_is_made_on_the_canvas(Tour tour) => EditOnACanvas(tour, "canvas-spawns");

    static async Task EditOnACanvas(Tour tour, string folder)
    {
        var visit = await Enter(tour);
        SelvaneCommand.HandleCommand("/spawner");
        await visit.Painted();
        var editor = Scenes.FindComponent<CanvasMobCreator>()!;
        // Where several shown buttons bear the caption, the last one in the order of the children
        // is clicked. Last throws if none is shown, so a step out of order fails at once.
        async Task Press(string caption)
        {
            await tour.Click(editor.Object.GetAllInChildren<CanvasButton>().Last(button =>
                button.Box.IsShown && button.Object.GetAllInChildren<CanvasLabel>().Any(label => label.Text == caption)));
            await visit.Painted();
        }

        await tour.Save($"{folder}/start");
        await Press("Markers");
        await Press("Sight");
        await tour.Save($"{folder}/markers");
        await Press("New spawn");
        await tour.Save($"{folder}/new");
        await tour.Click(editor.templateNames[0]);
        await visit.Painted();
        await tour.Save($"{folder}/creatures");
        editor.mobSearchInput.Text = "Mai";
        await visit.Painted();
        // The caption is matched whole, number included, so the filter Mai must put Maive first in
        // the list.
        await Press("1. Maive");
        await Press("Gives quests");
        await tour.Save($"{folder}/quests");
        await Press("Back");
        await Press("Draw");
        // Plant is pressed after the player stands at the stop, once for each of the three. The
        // last stop, at z 1, is also where Spawn here is pressed.
        foreach (var stop in (Vector3[])[new(-3, 0, 6), new(3, 0, 12), new(0, 0, 1)])
        {
            await visit.StandAt(stop);
            await Press("Plant");
        }
        await tour.Save($"{folder}/path");
        await Press("Done");
        await Press("Spawn here");
        await tour.Seconds(1);
        await tour.Save($"{folder}/placed");

        // The player steps back from z 1 to z -4 before the marker is sought on the screen.
        await visit.StandAt(new(-1, 0, -4));
        // Leaves the editor on the newest spawn. It needs Choose one to be shown, hence the Back
        // before the first call; the second call comes after Save and a second's wait, to show
        // what was kept.
        async Task Find()
        {
            await Press("Choose one");
            await ClickMarker(visit, editor.Editing);
        }
        await Press("Back");
        await Find();
        await tour.Click(editor.offersBank);
        await tour.Click(editor.merchantTableValue);
        await visit.Painted();
        // The click on the merchant table opened the picker, and its first entry is taken,
        // whichever that is.
        await tour.Click(editor.pickerPanel.GetInChildren<CanvasMobCreatorEntry>()!);
        await visit.Painted();
        editor.respawnTimeMaxInput.Text = "600";
        editor.roamRatiusInput.Text = "4";
        await Press("Position");
        editor.positionXInput.Text = "1.5";
        await Press("Done");
        await Press("Save");
        await tour.Seconds(1);
        await Find();
        await tour.Save($"{folder}/changed");
        await Press("Walks");
        await tour.SaveFrom($"{folder}/areas", new(-16, 14, -14), new(0, 0, 6));
        await Press("Delete");
        await tour.Seconds(1);
        await tour.Save($"{folder}/deleted");
        // The command that opened the editor is given again to close it.
        SelvaneCommand.HandleCommand("/spawner");
        await visit.Painted();
        await tour.Save($"{folder}/closed");
    }

    [Station(30, Ui = "documents")]
    static async Task A_spawn_is_made_in_a_document(Tour tour)
    {
        var visit = await Enter(tour);
        SelvaneCommand.HandleCommand("/spawner");
        await visit.Painted();
        var editor = Scenes.FindComponent<UISelvaneMobCreator>()!;
        async Task Press(string name)
        {
            await tour.Click(editor.uiDocument!.Root!.Need(name));
            await visit.Painted();
        }

        await tour.Save("document-spawns/start");
        await Press("markers-button");
        await Press("spawn-new-button");
        await tour.Save("document-spawns/new");
        await Press("template1-button");
        await tour.Save("document-spawns/creatures");
        await Press("mob-back-button");
        await Press("start-quests-button");
        await tour.Save("document-spawns/quests");
        await Press("start-quests-back-button");
        await Press("patrol-path-button");
        await Press("path-create-button");
        await Press("path-add-point-button");
        await tour.Save("document-spawns/path");
        await Press("create-path-back-button");
        // The list of creatures was only looked at before and left by its back button; this time
        // an entry is picked by its element, named name.
        await Press("template1-button");
        await Press("name");
        await Press("spawner-spawn-button");
        await tour.Seconds(1);
        await visit.StandAt(new(-1, 0, -6));
        await Press("spawner-back-button");
        await Press("select-spawn-button");
        await tour.Save("document-spawns/selecting");
        await ClickMarker(visit, editor.Editing);
        await Press("bank-toggle");
        await Press("merchant-table-button");
        await Press("name");
        await Press("spawner-save-button");
        await tour.Seconds(1);
        await Press("select-spawn-button");
        await ClickMarker(visit, editor.Editing);
        await tour.Save("document-spawns/changed");
        await Press("spawner-delete-button");
        await tour.Seconds(1);
        await tour.Save("document-spawns/deleted");
    }

    /// <summary>That of the newest spawn.</summary>
    static async Task ClickMarker(Visit visit, SpawnEditing editing)
    {
        // The highest key is taken for the newest, so there must be at least one spawn. The click
        // goes 1.8 above its position, turned into a point on the screen. The answer is awaited
        // before the painting, since the editor can show only what has arrived.
        await visit.ClickAt(Visit.OnScreen(editing.mobSpawns.MaxBy(static spawn => spawn.Key).Value.position + Vector3.Up * 1.8f));
        await visit.Answered();
        await visit.Painted();
    }

    /// <summary>
    /// The inhabitants are put in while the world is prepared, ahead of the player's verbs.
    /// </summary>
    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = static world => world.Inhabit<Realm.Inhabitants>() });
        await visit.Arrange("admin 5", "level 20");
        return visit;
    }
}

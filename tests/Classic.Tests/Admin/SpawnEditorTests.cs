/*
 * Plays the two spawn editors, the full canvas one and the quick one in the world, against a
 * running realm. Open gives the player the right, puts a Mire into the realm and opens the full
 * editor by its command; Choose then loads a spawn into whichever editor is given. The tests
 * change fields or state, wait for the answer, and look at what the editor, its markers and its
 * lists have kept. Both editors work on a SpawnEditing, so the helpers need only that.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Admin;

public class SpawnEditorTests
{
    /// <summary>
    /// Searched anew at each use and with inactive markers included, so an empty result means that
    /// none is left, not even a hidden one.
    /// </summary>
    static SceneObject[] Markers => [.. Scenes.FindComponents<SpawnMarker>(inactive: true).Select(static marker => marker.Object)];

    static async Task<CanvasMobCreator> Open(Visit visit)
    {
        await visit.Arrange("admin 5");
        visit.InRealm(static world => world.Spawn("Mire"));
        SelvaneCommand.HandleCommand("/spawner");
        await visit.Answered();
        await visit.Painted();
        return Find<CanvasMobCreator>();
    }

    static async Task Choose(Visit visit, SpawnEditing editing)
    {
        // Takes the highest key among the known spawns, so the realm must have sent at least one
        // before; the callers spawn a Mire for that.
        SpawnEditing.SpawnSelected(editing.mobSpawns.Keys.Max());
        await visit.Answered();
        await visit.Painted();
    }

    [Theory]
    [InlineData("admin 5", 1), InlineData("developer", 2), InlineData("admin 4", 0)]
    public void Administrators_open_it_at_once_and_developers_once_the_realm_has_answered(string right, int opensAt) => OnTheCanvas(async visit =>
    {
        await visit.Arrange(right);
        // Keeps the last try after which the editor was open, looked at before the realm can
        // answer. An administrator gets 1 because the second command closes it again, a developer
        // 2 because the first only asks for the right, and level 4 stays at 0.
        var opened = 0;
        for (var time = 1; time <= 2; time++)
        {
            SelvaneCommand.HandleCommand("/spawner");
            if (Find<CanvasMobCreator>().IsOpen) opened = time;
            await visit.Answered();
        }
        Assert.Equal(opensAt, opened);
    });

    [Fact]
    public void What_is_typed_outlives_a_picker_and_what_was_saved_comes_back_once() => OnTheCanvas(async visit =>
    {
        var editor = await Open(visit);
        await Choose(visit, editor.Editing);
        editor.respawnTimeMaxInput.Text = "600";
        // No number, so the save is refused: the panel stays open with the 600 still in its field.
        // The quest picker is opened and hidden in between, which must not reset the fields
        // either.
        editor.startTimeInput.Text = "six";
        editor.ShowStartQuest();
        editor.Editing.QuestsStarted.Choose(1);
        editor.HidePickers();
        editor.UpdateSpawn();
        await visit.Answered();
        Assert.Equal("600", editor.respawnTimeMaxInput.Text);
        Assert.True(editor.spawnPanel.Active);

        editor.startTimeInput.Text = "6";
        editor.UpdateSpawn();
        await visit.Answered();
        Assert.False(editor.spawnPanel.Active);
        // Loaded twice on purpose: a list that is filled without being emptied first would hold
        // quest 1 twice.
        for (var time = 0; time < 2; time++) await Choose(visit, editor.Editing);
        Assert.Equal(("600", "6"), (editor.respawnTimeMaxInput.Text, editor.startTimeInput.Text));
        Assert.Equal([1], editor.Editing.spawnInCreation!.startsQuests);
    });

    [Fact]
    public void Nothing_of_an_editor_stays_in_the_world_when_it_closes() => OnTheCanvas(async visit =>
    {
        var editor = await Open(visit);
        editor.ToggleAggro();
        editor.ShowSpawnMobPanel();
        editor.ShowPatrolPathCreate();
        editor.PatrolPathAddPointClicked();
        var flag = Assert.Single(editor.Editing.spawnInCreation!.patrolPoints).marker;
        Assert.Contains(Markers, static marker => marker.ActiveInTree);
        editor.Hide();
        // A marker that the realm announces after the editor was closed must not appear in the
        // world any more.
        await visit.Hear("spawn_marker_added", new()
        {
            ["markerID"] = 7, ["markerLoc"] = new Realm.Place(1, 0, 1), ["markerOrient"] = Realm.Turn.None,
            ["markerRoamRadius"] = 1, ["markerAggroRadius"] = 1,
        });
        Assert.Empty(Markers);
        Assert.True(flag.Destroyed);
    });

    [Fact]
    public void A_broken_list_leaves_the_last_good_one() => OnTheCanvas(async visit =>
    {
        var editor = await Open(visit);
        visit.Game.Expect("mobTemplates");
        var known = editor.Editing.mobTemplates.Count;
        // An empty reply, a count of two million with no entries behind it, and an entry whose ID
        // is a word: each must be dropped whole, before the known templates are touched.
        foreach (var reply in (Realm.Properties[])[[], new() { ["numTemplates"] = 2_000_000 }, new() { ["numTemplates"] = 1, ["mob_0ID"] = "one" }])
            await visit.Hear("mobTemplates", reply);
        Assert.True(known > 0);
        Assert.Equal(known, editor.Editing.mobTemplates.Count);
    });

    [Fact]
    public void The_quick_editor_keeps_times_that_its_sliders_cannot_show() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("admin 5");
        visit.InRealm(static world => world.Spawn("Mire"));
        var editor = MobCreator.instance!;
        editor.ToggleBuildingModeEnabled();
        await visit.Answered();
        await Choose(visit, editor.Editing);
        // Set behind the sliders' back. Over the next frames the editor must not write its own
        // slider value over the 600, and the state is compared too, to prove that it was still
        // editing then.
        editor.Editing.spawnInCreation!.respawnTime = 600;
        await visit.Game.Frames(3);
        Assert.Equal((MobCreator.MobCreationState.EditSpawn, 600), (editor.mobCreationState, editor.Editing.spawnInCreation.respawnTime));
        editor.ToggleBuildingModeEnabled();
        await visit.Game.Frames(1);
        Assert.Empty(Markers);
    });
}

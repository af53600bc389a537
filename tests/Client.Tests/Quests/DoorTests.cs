/*
 * Tests doors that have to be worked at before they let the player pass. The player is stood
 * before a door, which is then opened by key, clicks, an older interface or a second character,
 * and its state is polled from closed through opening to open. IsOpening holds whoever is at work,
 * whereas IsLocalCast holds only for this player. The choice of animation clips is tested apart,
 * on names alone.
 */
using Qel;
using Selvane;

namespace Tests.QuestBook;

public class DoorTests
{
    const string Leaves = "Shrine Door";

    /// <summary>Pushes the player's body at the doorway, and tells whether it came through.</summary>
    static bool GetsThrough(Visit visit, QelDoor door)
    {
        var body = visit.Player.SceneObject!;
        // Aims one unit beyond the door in its own space, where the player's side has positive Z.
        // Mover stops at obstacles, so a negative Z afterwards means that nothing was in the way.
        body.Get<Mover>()!.Move(door.Object.WorldPoint(new(0, 0, -1)) - body.Position);
        return door.Object.LocalPoint(body.Position).Z < 0;
    }

    /// <summary>
    /// For resting, a_STD goes before a_IDL; for opening, a_die goes before whatever is left, so
    /// a_IDL serves when there is no a_die. A single clip is used for resting and leaves null for
    /// opening.
    /// </summary>
    [Theory]
    [InlineData("a_STD a_IDL a_die", "a_STD", "a_die")]
    [InlineData("a_STD a_IDL", "a_STD", "a_IDL")]
    [InlineData("swing rest", "rest", "swing")]
    [InlineData("a_IDL", "a_IDL", null)]
    public void The_clips_are_chosen_by_their_endings(string clips, string? idle, string? open) =>
        Assert.Equal((idle, open), QelDoor.ResolveClips(clips.Split(' ')));

    /// <summary>
    /// Three attempts at one door: a push while it is still being opened, a blow that ends the
    /// work, and one left in peace. After the first two it must return to closed, or the next Begin
    /// would not start from rest.
    /// </summary>
    [Fact]
    public void A_door_stops_the_player_until_it_has_been_worked_at_undisturbed() => Visit.ToTheWorld(async visit =>
    {
        var door = await visit.StandBefore(Leaves, 1.7f);
        await Begin();
        Assert.False(GetsThrough(visit, door));
        await visit.Game.Until(() => door.IsClosed);

        await Begin();
        await visit.Strike("CombatDamage", visit.Player, 1);
        Assert.False(door.IsLocalCast);
        await visit.Game.Until(() => door.IsClosed);

        await Begin();
        await visit.Game.Until(() => door.IsOpen);
        Assert.Null(QelDoor.Casting);
        Assert.True(GetsThrough(visit, door));

        async Task Begin()
        {
            await visit.Game.Seconds(0.5);
            await visit.Game.Press(Key.F);
            await visit.Game.Until(() => door.IsOpening);
        }
    });

    /// <summary>
    /// From 9 metres the clicks must first bring the player near, hence the longer limit. The third
    /// click falls into the opening and must not break it off by moving the player.
    /// </summary>
    [Theory]
    [InlineData(Leaves, 9)]
    [InlineData(Leaves, 2)]
    [InlineData("Barred Gate", 9)]
    public void Two_clicks_open_a_door_also_from_afar_and_a_third_leaves_the_player_at_it(string name, float metres) => Visit.ToTheWorld(async visit =>
    {
        var door = await visit.StandBefore(name, metres);
        for (var clicks = 0; clicks < 2; clicks++) await visit.ClickAt(Visit.OnScreen(door.Object.Position + Vector3.Up));
        await visit.Game.Until(() => door is { IsLocalCast: true, IsOpening: true }, seconds: 8);
        await visit.ClickAt(Visit.OnScreen(door.Object.Position + Vector3.Up));
        await visit.Game.Until(() => door.IsOpen, seconds: 12);
    });

    [Theory]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void The_older_windows_open_doors_as_well(string ui) => Visit.ToTheWorld(async visit =>
    {
        visit.InRealm(world => world.Inhabit<Realm.Doors>());
        await visit.GoTo("Qel_MainWorld", "Fields");
        // An Oid of 0 means that the realm has not yet made the door known, so it could not be
        // opened.
        await visit.Game.Until(() => Scenes.FindComponent<QelDoor>() is { Oid: not 0 });
        var door = Scenes.FindComponent<QelDoor>()!;
        await visit.StandAt(door.Object.WorldPoint(new(0, 0, 1.7f)));
        // The key works on whatever the sensor has in focus, so the door must be there before it
        // is held.
        await visit.Game.Until(() => Scenes.FindComponent<ContextSensor>()!.Focused?.Get<QelDoor>() == door);
        await visit.Game.Hold(Key.T, 0.5);
        await visit.Game.Until(() => door is { IsLocalCast: true, IsOpening: true });
    }, new() { Ui = ui });

    /// <summary>
    /// Another character opens the gate through the realm, so this client only watches. The press
    /// in between must not disturb the opening; afterwards the model sinks below -3, is hidden, and
    /// must be back at zero and visible once closed.
    /// </summary>
    [Fact]
    public void A_gate_that_another_breaks_sinks_and_comes_back() => Visit.ToTheWorld(async visit =>
    {
        var gate = await visit.StandBefore("Barred Gate", 1.7f);
        var model = gate.Object.Find("Model")!;
        visit.InRealm(world =>
        {
            var ana = world.Companion("Ana");
            world.TakeTo(ana, visit.Guest.Instance, visit.Guest.Place);
            ana.Ask(QelDoor.ExtDoorOpen, new() { ["doorOid"] = gate.Oid });
        });
        await visit.Game.Until(() => gate.IsOpening);
        gate.Press();
        await visit.Game.Until(() => gate.IsOpen);

        await visit.Game.Until(() => !model.Get<MeshRenderer>()!.Enabled, seconds: 4);
        Assert.True(model.LocalPosition.Y < -3);
        await visit.Game.Until(() => gate.IsClosed);
        await visit.Game.Frames(2);
        Assert.Equal((Vector3.Zero, true), (model.LocalPosition, model.Get<MeshRenderer>()!.Enabled));
    });
}

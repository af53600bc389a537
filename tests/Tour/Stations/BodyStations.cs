/*
 * Poses people and creatures in the yard, frozen at a moment of a clip, and pictures them with the
 * main camera. Place makes a body, poses it and hands it its gear; Look then moves the camera, and
 * the station saves and destroys the bodies. The poses are set once and not played, so pictures do
 * not depend on when they are taken.
 */
using Qel;

static class BodyStations
{
    /// <summary>Stands for a person: a clip at a moment, what is in the hands, and how far the body is turned.</summary>
    internal static SceneObject Place(string template, string clip, float at, Vector3 where, float turn, params (string Gear, string Socket)[] gear)
    {
        var body = Resources.Load<Template>(template)!.Make(where, Quaternion.About(Vector3.Up, turn));
        // A body with a VATPlayer gets its frame from that player, which is first told that it is
        // driven from outside, so that it does not run on by itself. Any other body is posed from
        // a clip under Clips/, where the moment is a share of the length: 0.4 of a clip of 2
        // seconds is 0.8 seconds.
        if (body.GetInChildren<VATPlayer>() is { } player)
        {
            player.externalDrive = true;
            player.SetFrameByClip(clip, at, loopClip: false);
        }
        else
        {
            var pose = Resources.Load<Clip>("Clips/" + clip)!;
            pose.PoseAt(pose.Length * at, body);
        }
        // The gear hangs from the socket found by name within the body, and so goes where the pose
        // has put the hand.
        foreach (var (thing, socket) in gear) Resources.Load<Template>("Gear/" + thing)!.Make(body.FindNearest(socket));
        return body;
    }

    /// <summary>
    /// The direction is the difference of the two points, so they must not be the same.
    /// </summary>
    static void Look(Vector3 from, Vector3 at) => Camera.Main!.Object.SetPlace(from, Quaternion.Look(at - from));

    [Station(20, Scene = "Yard")]
    static async Task People_on_the_causeway(Tour tour)
    {
        SceneObject[] all =
        [
            Place("Bodies/Man/Guard", "Vigil", 0.2f, new(-1.9f, 0, 0.4f), 168, ("Spear", "Main Hand")),
            Place("Bodies/Woman/Guard", "Guard", 0.2f, new(-0.6f, 0, 0), 196, ("Sword", "Main Hand"), ("Shield", "Off Hand")),
            Place("Bodies/Woman/Traveller", "Wave", 0.4f, new(0.7f, 0, 0.2f), 186, ("Dagger", "Rest Main Hand")),
            Place("Bodies/Man/Merchant", "Lamp", 0.6f, new(1.9f, 0, 0.5f), 204, ("Lantern", "Off Hand")),
        ];
        Look(new(0, 1.5f, -4.1f), new(0, 1.12f, 0));
        await tour.Save("people");
        // Moves in on the guard with sword and shield, who stands at x -0.6; the bodies stay as
        // they were for the first picture.
        Look(new(-0.9f, 1.62f, -1.35f), new(-0.62f, 1.52f, 0));
        await tour.Save("people-face");
        foreach (var body in all) body.DestroyNow();
    }

    [Station(21, Scene = "Yard")]
    static async Task Creatures_on_the_causeway(Tour tour)
    {
        SceneObject[] all =
        [
            Place("Creatures/Stonewarden", "Stonewarden_STD", 0.2f, new(-0.9f, 0, 3), 172),
            Place("Creatures/Lion", "Lion_WLK", 0.3f, new(1.8f, 0, 1.6f), 214),
            Place("Creatures/Mire", "Mire_STD", 0.3f, new(0.5f, 0, 0.2f), 190),
            Place("Bodies/Man/Guard", "Attack1", 0.42f, new(-1.5f, 0, 0.2f), 10, ("Sword", "Main Hand")),
        ];
        Look(new(0.4f, 2.0f, -5.6f), new(0, 1.45f, 1.4f));
        await tour.Save("creatures");
        foreach (var body in all) body.DestroyNow();
    }

    [Station(22, Scene = "Yard")]
    static async Task The_dead_on_the_causeway(Tour tour)
    {
        // Clips need not bear the name of their template: the Mourner stands in a clip of the
        // Wraith. The last body is set to moment 1, the end of its dying.
        SceneObject[] all =
        [
            Place("Creatures/WraithLord", "WraithLord_STD", 0.2f, new(-2.4f, 0, 1.2f), 160), Place("Creatures/Wraith", "Wraith_WLK", 0.3f, new(-0.9f, 0, 0.6f), 200),
            Place("Creatures/Wraith", "Wraith_ATK1", 0.4f, new(0.2f, 0, 0.4f), 180), Place("Creatures/Wraith", "Wraith_ATK1", 0.6f, new(1.2f, 0, 0.4f), 150),
            Place("Creatures/Mourner", "Wraith_IDL", 0.75f, new(2.1f, 0, 0.4f), 190), Place("Creatures/Wraith", "Wraith_DIE", 1, new(0.9f, 0, -1), 170),
        ];
        // The look goes on after the bodies are made and before the picture, on all six alike.
        foreach (var body in all) QelGhostLook.ApplyTo(body, QelGhostLook.Ice);
        Look(new(0, 1.7f, -4.6f), new(0, 1.1f, 0));
        await tour.Save("undead");
        foreach (var body in all) body.DestroyNow();
    }
}

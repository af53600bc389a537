using System.Collections.Concurrent;
using Selvane;

namespace Tests.Controls;

/// <summary>A player who stands in the empty yard, looking along +Z; in the touch form, where the controller reads keys and clicks.</summary>
static class Playing
{
    public static void InTheYard(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await body(visit);
    }, new() { Touch = true });

    public static void Push(Key key, bool down = true) => Input.Feed(new(down ? InputKind.KeyDown : InputKind.KeyUp) { Key = key });

    public static float FlatDistance(Vector3 one, Vector3 other) => (one - other).Flat.Length;

    /// <summary>Collects, from now on, the lines of the log that hold a text.</summary>
    public static List<string> Lines(string text)
    {
        List<string> lines = [];
        Log.Written += line =>
        {
            if (line.Text.Contains(text)) lines.Add(line.Text);
        };
        return lines;
    }

    /// <summary>Counts a request or command of the client from now on, whether or not the realm can do anything with it.</summary>
    public static ConcurrentQueue<string> Overhear(Visit visit, string what)
    {
        visit.Game.Expect($"sends {what}");
        return visit.Overhear(asked => asked == what);
    }

    public static T Install<T>(Action<T>? set = null) where T : SelvaneInputController, new()
    {
        Camera.Main!.Object.Root.DestroyNow();
        return SceneObject.Build("Rig", rig =>
        {
            rig.Add<HoriPivot>();
            rig.Child("Tilt").Add<VertPivot_Sphere>();
            var camera = rig.Child("Tilt").Child("Camera");
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            camera.Add(set);
        }).GetInChildren<T>()!;
    }

    public static SceneObject Wall(Vector3 centre, Vector3 size) => SceneObject.Build("Wall", wall =>
    {
        wall.Position = centre;
        wall.Add<BoxCollider>(box => box.Size = size);
    });

    public static SceneObject Vein(Vector3 place) => SceneObject.Build("Vein", vein =>
    {
        vein.Position = place;
        vein.Add<BoxCollider>();
        vein.Add<ResourceNode>(node => node.id = 7);
        vein.Add<ClickToMoveTargetableObject>(usable =>
        {
            usable.distanceToStopAt = 2;
            usable.activateTarget = vein;
        });
    });
}

using Selvane;

namespace Qel;

/// <summary>The player's camera on its two pivots, and the pointer, for every scene of the world.</summary>
static class PlayerCamera
{
    [Template("Cameras/Player")]
    static void Build(SceneObject root)
    {
        var turn = root.Child("HorizontalPivot");
        var tilt = turn.Child("VerticalPivot");
        var camera = tilt.Child("MainCamera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>();
        camera.Add<SelvaneUniversalInput>(input => (input.HorizontalPivot, input.VerticalPivot) = (turn, tilt));
        root.Add<SelvaneCursor>(Dress);
        ServerDebugMarks.AddTo(root);
    }

    static void Dress(SelvaneCursor cursor)
    {
        // Walls are among them, so that nobody is clicked through one.
        cursor.layerMask = Layers.Mask("Default", "Ground", "Targetable", "Loot");
        cursor.defaultCursor = Pointer("default");
        cursor.attackCursor = Pointer("attack");
        cursor.lootCursor = Pointer("loot");
        cursor.speakCursor = Pointer("speak");
        cursor.skinCursor = Pointer("skin");
        cursor.socketCursor = Pointer("socket");
        cursor.cameraLookCursor = Pointer("look");
    }

    static Texture? Pointer(string name) => Resources.Load<Texture>("Pointers/" + name);

    /// <summary>Four strokes round the middle of the view, just beyond a camera's near plane.</summary>
    [Template("TargetPrefab/Crosshairs")]
    static void Crosshairs(SceneObject root)
    {
        const float Ahead = 0.3f, Inner = 0.003f, Outer = 0.008f, Width = 0.0009f;
        root.Active = false;
        var gold = new Material("Sprites") { Tint = Colour.Parse("#FFEBB8") };
        foreach (var side in (Vector3[])[Vector3.Up, Vector3.Down, Vector3.Left, Vector3.Right])
        {
            root.Add<Line>(stroke =>
            {
                stroke.InWorld = false;
                stroke.StartWidth = Width;
                stroke.EndWidth = Width;
                stroke.Material = gold;
                stroke.Points = [Vector3.Forward * Ahead + side * Inner, Vector3.Forward * Ahead + side * Outer];
            });
        }
    }
}

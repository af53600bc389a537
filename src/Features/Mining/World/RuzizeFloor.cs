namespace Qel;

/// <summary>Unseen slabs where the four ways out of each hollow of Ruzize would begin, so that nobody who is set down there falls.</summary>
static class RuzizeFloor
{
    const string RuzizeScene = "Qel_Ruzize";
    const float HexR = 28.453f, HexCx = 0, HexCz = 40, HexTop = 6, HexBottom = 0;
    const float PatchHeight = 13.44f, PatchScale = 0.12f, PatchReach = 88.8f;

    static readonly Vector2[] patchCentres =
    [
        new(751.2f, 1026), new(201.6f, 1026), new(1027.2f, 750), new(475.2f, 750), new(751.2f, 475.2f),
        new(201.6f, 475.2f), new(475.2f, 202.8f), new(1027.2f, 1026), new(475.2f, 1026), new(751.2f, 750),
        new(201.6f, 750), new(1027.2f, 475.2f), new(475.2f, 475.2f), new(201.6f, 202.8f), new(751.2f, 202.8f),
    ];

    /// <summary>South, east, north and west of a centre, each turned away from it.</summary>
    static readonly float[] patchHeadings = [180, 90, 0, -90];

    /// <summary>Lays the slabs, which go with their scene.</summary>
    public static void EnsureFloorPatch(Scene scene)
    {
        if (scene.Name != RuzizeScene) return;
        var prism = HexPrism();
        var placements = patchCentres.SelectMany(static _ => patchHeadings, static (centre, heading) => (centre, heading));
        scene.Add("QEL Ruzize Floor Patch", patch =>
        {
            foreach (var (index, (centre, heading)) in placements.Index())
            {
                var carpet = new SceneObject($"carpet {index}", patch);
                var turn = Quaternion.About(Vector3.Up, heading);
                carpet.SetPlace(new Vector3(centre.X, PatchHeight, centre.Y) + turn * Vector3.Forward * PatchReach, turn);
                carpet.LocalScale = Vector3.One * PatchScale;
                carpet.Add<MeshCollider>(slab =>
                {
                    slab.IsConvex = true;
                    slab.Set(prism, []);
                });
            }
        });
    }

    /// <summary>The corners of a slab, which are all that a convex collider needs.</summary>
    static Vector3[] HexPrism() =>
    [
        .. from corner in Enumerable.Range(0, 6)
           from height in (float[])[HexTop, HexBottom]
           select new Vector3(HexR * float.CosPi(corner / 3f) + HexCx, height, HexR * float.SinPi(corner / 3f) + HexCz),
    ];
}

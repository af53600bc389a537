using System.Runtime.InteropServices;

namespace Qel;

/// <summary>Draws a library of props: cells out of sight are skipped whole, and each placement gets the mesh for its distance.</summary>
public sealed partial class OndaraInstancedMapRenderer : Component
{
    public const int BatchLimit = 1023;

    /// <summary>From this height on, in metres, a cell's shadows are looked for, too.</summary>
    const float LeastTall = 5;

    public OndaraPropLibrary? library;
    /// <summary>The main camera when not set.</summary>
    public Camera? targetCamera;
    public float lodDistanceScale = 1, maxDrawDistance = 600;
    /// <summary>Everything in its finest form, however far away.</summary>
    public bool bakeAllInstances;
    /// <summary>Whether the quality may leave some of it out.</summary>
    public bool isUndergrowth;
    /// <summary>Meshes merged beforehand, which are only switched by distance.</summary>
    public MeshRenderer?[]? combinedRenderers;
    public int lastDrawCalls, lastInstances, lastVisibleCells, lastCombinedDraws;

    /// <summary>By prop: its placements, and for each of its meshes those that use it in this frame.</summary>
    (Matrix[] Places, List<Matrix>[] Buckets)[]? prepared;
    Matrix root;
    bool isMoved;
    Vector3 eye;

    public static Bounds TransformBounds(in Matrix matrix, Bounds box) => box.Transformed(matrix);

    protected override void OnEnabled() => Rebuild();

    protected override void OnLateFrame() => Draw(targetCamera.Live() ?? Camera.Main ?? Camera.Current);

    /// <summary>To be called again whenever the library's contents have changed.</summary>
    public void Rebuild() => prepared = [.. (library?.props ?? []).Select(Prepare)];

    static (Matrix[], List<Matrix>[]) Prepare(OndaraPropLibrary.Prop? prop)
    {
        Matrix[] places = [.. (prop?.placements ?? []).Select(static placement => placement.ToMatrix())];
        var forms = Math.Max(1, prop?.lods.Length ?? 1);
        return (places, [.. Enumerable.Range(0, forms).Select(_ => new List<Matrix>(Math.Min(places.Length, 256)))]);
    }

    void Draw(Camera? camera)
    {
        if (library is null || prepared is null || camera is null) return;
        eye = camera.Object.Position;
        (subject, secondSubject) = (camera.Subject, camera.SecondSubject);
        root = Object.ToWorld;
        isMoved = !root.Equals(Matrix.Identity);
        foreach (var (_, buckets) in prepared)
            foreach (var bucket in buckets) bucket.Clear();
        lookedPast.Clear();
        SwitchCombined();
        SortCells(library.cells, new Frustum(camera.Projection * camera.View));
        Submit();
        SubmitShadows();
    }

    bool IsNear(in Bounds box) => box.SquaredDistance(eye) <= maxDrawDistance * maxDrawDistance;

    void SwitchCombined()
    {
        if (combinedRenderers is null) return;
        lastCombinedDraws = 0;
        foreach (var combined in combinedRenderers)
        {
            if (combined.Live() is not { } renderer) continue;
            renderer.Enabled = bakeAllInstances || IsNear(renderer.Bounds);
            if (renderer.Enabled) lastCombinedDraws++;
        }
    }

    void SortCells(OndaraPropLibrary.Cell[] cells, in Frustum view)
    {
        lastVisibleCells = 0;
        if (cells.Length == 0)
            for (var prop = 0; prop < prepared!.Length; prop++) Sort(prop, 0, prepared[prop].Places.Length);
        foreach (var cell in cells)
        {
            var box = isMoved ? TransformBounds(root, cell.bounds) : cell.bounds;
            if (!IsNear(box) || !IsSeen(box, view)) continue;
            lastVisibleCells++;
            for (var i = 0; i < cell.propIndices.Length; i++) Sort(cell.propIndices[i], cell.placementStart[i], cell.placementCount[i]);
        }
    }

    /// <summary>A tree may stand beside the picture and its shadow lie in it.</summary>
    static bool IsSeen(in Bounds box, in Frustum view) => view.Meets(box) || box.Extents.Y * 2 > LeastTall && view.Meets(Light.WithShadow(box));

    void Sort(int number, int start, int count)
    {
        if (number < 0 || number >= prepared!.Length || library!.props[number] is not { } prop) return;
        var (places, buckets) = prepared[number];
        var density = isUndergrowth ? Quality.GrassDensity : 1;
        for (var i = start; i < Math.Min(start + count, places.Length); i++)
        {
            if (density < 1 && ShareOf(i) >= density) continue;
            var place = isMoved ? root * places[i] : places[i];
            var form = bakeAllInstances ? 0 : FormFor(Vector3.Distance(eye, place.Position), prop.lodDistances, buckets.Length);
            if (form >= 0 && (form > 0 || bakeAllInstances || !GivesWay((number, i), prop.localBounds, place))) buckets[form].Add(place);
        }
    }

    /// <summary>Spread evenly over 0 to 1, so that what is left out is missed nowhere in particular.</summary>
    static double ShareOf(int placement) => placement * 0.6180339887 % 1;

    /// <summary>-1 for what is too far away.</summary>
    int FormFor(float away, float[] reaches, int forms)
    {
        if (away > maxDrawDistance) return -1;
        if (reaches.Length == 0) return forms - 1;
        for (var form = 0; form < Math.Min(reaches.Length, forms); form++)
            if (away <= reaches[form] * lodDistanceScale) return form;
        return -1;
    }

    void Submit()
    {
        lastDrawCalls = lastInstances = 0;
        for (var number = 0; number < prepared!.Length; number++)
        {
            if (library!.props[number] is not { material: { } material } prop) continue;
            var buckets = prepared[number].Buckets;
            for (var form = 0; form < Math.Min(prop.lods.Length, buckets.Length); form++)
                if (prop.lods[form] is { } mesh) Submit(mesh, material, CollectionsMarshal.AsSpan(buckets[form]));
        }
    }

    void Submit(Mesh mesh, Material material, ReadOnlySpan<Matrix> places)
    {
        for (var first = 0; first < places.Length; first += BatchLimit, lastDrawCalls++)
            Instances.Draw(mesh, material, places.Slice(first, Math.Min(BatchLimit, places.Length - first)), layer: Object.Layer);
        lastInstances += places.Length;
    }
}

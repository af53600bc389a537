namespace Selvane;

/// <summary>
/// For water that vanishes at the edge of the view: gives its meshes bounds that are never out of sight. A key shows it in a colour that
/// nobody overlooks, and each sheet may log when it is drawn and when not.
/// </summary>
[Order(ComponentStep.First)]
public sealed class WaterBoundsFix : Component
{
    /// <summary>Half the side of the new bounds, in the mesh's own units.</summary>
    public float boundsExtent = 10_000;
    public bool attachCullLogger = true;
    public Key debugOpaqueKey = Key.F8;

    List<MeshRenderer> sheets = [];
    readonly List<Material?[]> own = [];
    Material? solid;
    bool isSolid;

    protected override void OnCreated()
    {
        sheets = Object.GetAllInChildren<MeshRenderer>(inactive: true);
        foreach (var sheet in sheets)
        {
            own.Add(sheet.Materials);
            if (sheet.Mesh.Live() is not { } mesh) continue;
            var wide = mesh.Copy();
            wide.Bounds = new(mesh.Bounds.Centre, Vector3.One * (2 * boundsExtent));
            sheet.Mesh = wide;
            if (attachCullLogger) sheet.Object.GetOrAdd<WaterCullLogger>();
        }
        var size = sheets is [var first, ..] ? $"{first.Bounds.Size}" : "(no renderer)";
        Log.Info($"[WaterBoundsFix] {Name}: forced bounds on {sheets.Count} mesh(es) in creation. Renderer world bounds size = {size}", this);
    }

    protected override void OnFrame()
    {
        if (!Input.WasPressed(debugOpaqueKey)) return;
        isSolid = !isSolid;
        solid ??= new("Lines") { Name = "Magenta", Tint = new(1, 0, 1) };
        foreach (var (sheet, materials) in sheets.Zip(own)) sheet.Live()?.Materials = isSolid ? [.. materials.Select(_ => solid)] : materials;
        Log.Info($"[WaterBoundsFix] {Name}: debug SOLID OPAQUE = {isSolid} (does it still blink?)", this);
    }
}

namespace Diya.Art;

/// <summary>A building site: one shape for each material that the building is made of.</summary>
sealed class Works
{
    public Shape Walls { get; } = new();
    /// <summary>The ledges of towers.</summary>
    public Shape Carved { get; } = new();
    public Shape Floor { get; } = new();
    public Shape Lights { get; } = new();
    public Shape Gilt { get; } = new();
    /// <summary>Trees, boats and cloth.</summary>
    public Shape Plain { get; } = new();
    public Shape Leaves { get; } = new();

    public Works(Colour stone)
    {
        Walls.Paint(stone);
        Carved.Paint(stone);
        Floor.Paint(new Colour(0.46f, 0.43f, 0.45f));
        Gilt.Paint(Colour.Parse("#D89C48"));
        // They have their own light, and hardly show that of others.
        Lights.Paint(new Colour(0.28f, 0.20f, 0.13f));
    }

    /// <summary>Builds something and turns it about the upright axis.</summary>
    public void Turned(float degrees, Action build)
    {
        var turn = Matrix.From(Vector3.Zero, Quaternion.About(Vector3.Up, degrees), Vector3.One);
        Shape[] shapes = [Walls, Carved, Floor, Lights, Gilt, Plain, Leaves];
        shapes.Aggregate(build, (inner, shape) => () => shape.Within(turn, inner))();
    }

    /// <summary>Builds the same on each of so many sides.</summary>
    public void AllRound(int sides, Action build)
    {
        for (var side = 0; side < sides; side++) Turned(side * 360f / sides, build);
    }

    /// <summary>A mesh of each shape that has something in it, with what it is made of.</summary>
    public IEnumerable<(string Name, Mesh Mesh, Material Material)> Parts()
    {
        foreach (var (name, shape, material, metres) in new[]
        {
            ("Walls", Walls, Stone.Walls, 5f), ("Carved", Carved, Stone.Carved, 2.4f), ("Floor", Floor, Stone.Floor, 4f),
            ("Lights", Lights, Stone.Lights, 1f),
            ("Gilt", Gilt, Stone.Gold, 1f), ("Plain", Plain, Stone.Plain, 1f), ("Leaves", Leaves, Stone.Leaves, 1f),
        })
            if (shape.Triangles > 0) yield return (name, shape.ToMesh(name).Textured(metres), material);
    }

    /// <summary>Makes a thing of each part, and tells what room they take up together.</summary>
    public Bounds Raise(SceneObject building)
    {
        Bounds? all = null;
        foreach (var (name, mesh, material) in Parts())
        {
            building.Child(name).Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
            all = all?.Including(mesh.Bounds) ?? mesh.Bounds;
        }
        return all ?? default;
    }

    /// <summary>Builds something once for each distance from which it is seen; the last form serves all that is farther.</summary>
    public static void Raise(SceneObject building, Colour stone, params (float Until, Action<Works> Build)[] forms)
    {
        // Only the eye needs these: what people walk on and run into is put there apart.
        if (Engine.Options.Screen == ScreenKind.None) return;
        var all = forms.Select((form, i) =>
        {
            var works = new Works(stone);
            form.Build(works);
            var place = building.Child($"Form {i}");
            var parts = works.Raise(place);
            if (i == 0) TooClose.WatchSlim(building, parts);
            return (form.Until, place);
        }).ToArray();
        if (all.Length > 1) building.Add<FormByDistance>(detail => detail.Forms = all);
    }
}

/// <summary>Shows the one of several forms of a building that is made for the camera's distance.</summary>
sealed class FormByDistance : Component
{
    /// <summary>A little more than the distance at which a form was taken up has to pass before it is left again.</summary>
    const float Slack = 1.06f;

    public (float Until, SceneObject Form)[] Forms = [];
    int shown = -1;

    protected override void OnLateFrame() => Choose();
    protected override void OnStarted() => Choose();

    void Choose()
    {
        var away = Camera.Main is { } camera ? Vector3.Distance(camera.Object.Position, Object.Position) : float.MaxValue;
        var wanted = 0;
        while (wanted < Forms.Length - 1 && away > Forms[wanted].Until * (wanted >= shown ? Slack : 1)) wanted++;
        if (wanted == shown) return;
        shown = wanted;
        for (var i = 0; i < Forms.Length; i++) Forms[i].Form.Active = i == shown;
    }
}

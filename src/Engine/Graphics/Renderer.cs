namespace Diya;

/// <summary>A component that cameras draw.</summary>
public abstract class Renderer : Component
{
    internal static readonly List<Renderer> All = [];

    PropertyBlock? overrides;
    PropertyBlock?[] partOverrides = [];
    readonly List<Material> owned = [];

    /// <summary>One for each part of the mesh, shared with whoever uses the same; a missing one leaves its part out.</summary>
    public Material?[] Materials { get; set; } = [];

    /// <summary>The first material.</summary>
    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set
        {
            if (Materials.Length == 0) Materials = [value];
            else Materials[0] = value;
        }
    }

    /// <summary>Turns a shared material into this renderer's own copy, which goes with it.</summary>
    public Material? OwnMaterial(int part = 0)
    {
        if (part >= Materials.Length || Materials[part].Live() is not { } material || owned.Contains(material))
            return Materials.ElementAtOrDefault(part);
        var copy = new Material(material);
        owned.Add(copy);
        // The list itself may be shared too.
        Materials = [.. Materials];
        return Materials[part] = copy;
    }

    /// <summary>Values that win over those of the materials.</summary>
    public PropertyBlock Overrides => overrides ??= new();

    /// <summary>Values for one part of the mesh, which win over all others.</summary>
    public PropertyBlock OverridesOf(int part)
    {
        if (part >= partOverrides.Length) Array.Resize(ref partOverrides, part + 1);
        return partOverrides[part] ??= new();
    }

    internal PropertyBlock? OwnValues => overrides is { IsEmpty: false } ? overrides : null;
    internal PropertyBlock? PartValues(int part) => part < partOverrides.Length && partOverrides[part] is { IsEmpty: false } values ? values : null;

    /// <summary>A second switch beside <see cref="Component.Enabled"/>, for whoever hides things by distance.</summary>
    public bool ForcedOff { get; set; }

    /// <summary>No camera looks at it, whoever has switched it off.</summary>
    internal bool IsLeftOut => ForcedOff || Object.UnseenInTree;
    /// <summary>Nor does the sun.</summary>
    internal bool IsGone => ForcedOff || Object.HiddenInTree;

    /// <summary>Fades it whatever its materials are, and without touching them: 1 draws it as they say, 0 not at all.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>The body that fades as a whole with this part of it; itself when not set.</summary>
    public SceneObject? FadesWith { get; set; }

    /// <summary>Among see-through things, higher ones are drawn over lower ones.</summary>
    public int Order { get; set; }

    public bool CastsShadow { get; set; } = true;
    public bool TakesShadow { get; set; } = true;

    /// <summary>A camera drew it in the last frame.</summary>
    public bool IsVisible => SeenIn >= Clock.Frame - 1;
    internal int SeenIn = -2;

    /// <summary>The last picture had to do without some of it, as the first drawing of its kind takes long.</summary>
    public bool IsAwaited => AwaitedIn >= Clock.Frame - 1;
    internal int AwaitedIn = -2;

    /// <summary>The upright box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Hands over what is to be drawn for a view that it is in.</summary>
    internal abstract void Collect(DrawList list, in Viewpoint from);

    protected internal override void OnEnabled() => All.Add(this);
    protected internal override void OnDisabled() => All.Remove(this);

    protected internal override void OnDestroyed()
    {
        foreach (var material in owned) material.Destroy();
    }

    protected internal override void OnCopied(Component original)
    {
        var other = (Renderer)original;
        Materials = [.. other.Materials];
        if (other.overrides is { } values) Overrides.CopyFrom(values);
        for (var i = 0; i < other.partOverrides.Length; i++)
            if (other.partOverrides[i] is { } part) OverridesOf(i).CopyFrom(part);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => All.Clear();
}

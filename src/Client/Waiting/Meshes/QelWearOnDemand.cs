namespace Qel;

/// <summary>Fetches the mesh of a worn piece when that is first put on.</summary>
public sealed class QelWearOnDemand : Component
{
    const string Tag = "[QEL-WEAR]";

    /// <summary>Of all pieces: how many are on their way, have come, and could not be had.</summary>
    public static int Loading, Loaded, Failed;

    public string address = "";
    /// <summary>The one beside it, when not set.</summary>
    public SkinRenderer? smr;

    ContentLoad<QelWearPart>? load;

    public string Address => address;
    public bool Ready => Skin is { Mesh: not null };

    SkinRenderer? Skin => smr = smr.Live() ?? Get<SkinRenderer>();

    /// <summary>It asks once; what failed is not tried again.</summary>
    public void Request()
    {
        if (load is not null || address.Length == 0 || Skin is not { Mesh: null }) return;
        Loading++;
        load = Bundles.Load<QelWearPart>(address);
        load.Completed += _ => OnLoaded(load);
    }

    public void Apply(QelWearPart part)
    {
        if (Skin is not { } skin) return;
        skin.Mesh = part.mesh;
        if (part.materials is { Length: > 0 } materials) skin.Materials = [.. materials];
        Loaded++;
    }

    protected override void OnEnabled() => Request();
    protected override void OnDestroyed() => load?.Release();

    void OnLoaded(ContentLoad<QelWearPart> done)
    {
        Loading--;
        if (Destroyed) return;
        if (done.Result is { mesh: not null } part)
        {
            Apply(part);
            return;
        }
        Failed++;
        Log.Warning($"{Tag} could not load {address}: {done.Error?.Message ?? "empty"}", this);
    }
}

namespace Qel;

// The one indicator that there is at a time.
public static partial class QelAoECircle
{
    /// <param name="ConeAngle">In degrees; 0 for a circle.</param>
    sealed record Area(int Ability, float Radius, float ConeAngle, SceneObject Centre, SceneObject Caster)
    {
        public bool IsCone => ConeAngle > 0;
    }

    public const string Folder = "QelInd/";
    public const string CircleIndicator = "Indicator_Circle_Fangs_Loop", ConeIndicator = "Indicator_Cone_Fangs_Loop";

    /// <summary>The reach of each at its own size, and how far it lies above the ground; in metres.</summary>
    public const float CircleBaseRadius = 0.94f, ConeBaseRadius = 2, GroundLift = 0.06f;

    /// <summary>The staged ring that stands in for a circle that is not there, and its radius.</summary>
    public const string CircleFx = "PFX_AREA02";
    public const float RingRadiusUnits = 60;

    const string LiveName = "FX_aoe_indicator";
    const float RingFade = 1.5f;

    /// <summary>A cone keeps its direction while its target stands nearer than this; in metres.</summary>
    const float ShortestAim = 0.1f;

    public static bool UseIndicators = true;

    /// <summary>The middle of a cone points at the target, rather than one of its edges.</summary>
    public static bool ConeCentre = true;

    static readonly DownloadCache<Template> indicators = new(Folder);
    static Area? shown;
    static SceneObject? indicator, ground;
    static OndaraFxEffect? ring;
    static double endAt;
    static bool isWarm;

    static void Show(Area area, float seconds)
    {
        Hide();
        if (Sight.IsLoading) return;
        if (UseIndicators && indicators.Get(area.IsCone ? ConeIndicator : CircleIndicator) is { } template) indicator = Make(template, area);
        else if (!area.IsCone && QelMobOndaraFx.PrefabFor(CircleFx) is { } staged)
            ring = new StagedPlay(area.Radius / RingRadiusUnits, Loops: true) { Group = null }.Start(staged, LiveName, area.Centre);
        shown = area;
        endAt = Clock.Time + seconds;
    }

    /// <summary>Built asleep, so that its meshes are made once, with the right angle.</summary>
    static SceneObject Make(Template template, Area area) => SceneObject.Build(LiveName, root =>
    {
        template.Fill(root);
        PrepareIndicator(root);
        if (area.IsCone)
            foreach (var generator in root.GetAllInChildren<ProceduralMeshGenerator>(inactive: true)) generator.angle = area.ConeAngle;
        root.LocalScale = Vector3.One * (area.Radius / (area.IsCone ? ConeBaseRadius : CircleBaseRadius));
        if (area.IsCone) Aim(root, area, area.Caster.Forward);
        Place(root, area);
    });

    static void Place(SceneObject root, Area area)
    {
        root.Position = (area.IsCone ? area.Caster : area.Centre).Position + Vector3.Up * GroundLift;
        if (area.IsCone) Aim(root, area, area.Centre.Position - area.Caster.Position);
    }

    static void Aim(SceneObject cone, Area area, Vector3 way)
    {
        if (way.Flat.Length <= ShortestAim) return;
        cone.Rotation = Quaternion.Look(way.Flat.Normalised) * Quaternion.About(Vector3.Up, ConeCentre ? area.ConeAngle / 2 : 0);
    }

    static void Tick()
    {
        if (!isWarm && UseIndicators && QelSafeClient.HasPlayer) WarmUp();
        if (shown is not { } area) return;
        if (Clock.Time >= endAt || area.Centre.Destroyed || area.Caster.Destroyed) Hide();
        else if (indicator.Live() is { } root) Place(root, area);
    }

    static void WarmUp()
    {
        isWarm = true;
        indicators.Warm(CircleIndicator, ConeIndicator);
    }

    static void Hide()
    {
        indicator.Live()?.Destroy();
        if (ring.Live() is { } fading) StagedPlay.FadeOut(fading, RingFade);
        shown = null;
        indicator = null;
        ring = null;
    }
}

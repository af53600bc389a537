namespace Qel;

/// <summary>On a prop of a map, such as a portal: plays its effect while the camera is near.</summary>
public sealed class QelMapFx : Component
{
    public const string Folder = "QelMapFx/", Portal = "Env_Port03", BattlePortal = "Env_Bportal";

    /// <summary>In metres. It goes only somewhat further out than it comes, or it would flicker at the edge.</summary>
    public const float CullDistance = 90, Hysteresis = 8;

    /// <summary>In seconds; the second keeps the props of a map from looking all in one frame.</summary>
    const float CheckSeconds = 0.5f, CheckSpread = 0.2f;

    public static new bool Enabled = true;

    /// <summary>Degrees a second, by the name of the effect.</summary>
    public static readonly Dictionary<string, float> SpinDps = new() { ["Env_Port03__Zurorud1st"] = 24, [BattlePortal] = 0 };

    /// <summary>How much its models glow.</summary>
    public static readonly Dictionary<string, float> LookFx = new() { [Portal] = 4.5f, [BattlePortal] = 3 };

    static readonly DownloadCache<Template> prefabs = new(Folder);
    static readonly CappedWarning warnings = new("[QEL MapFx]", most: 3);
    static bool isLookRegistered;

    public string fx = "";
    public float unitScale = StagedPlay.UsualScale;

    SceneObject? spin;
    OndaraFxEffect? live;
    float degreesASecond;
    double next;

    public bool IsShown => live.Exists();

    protected override void OnFrame()
    {
        if (degreesASecond != 0) spin.Live()?.Turn(Object.Up, degreesASecond * Clock.Step);
        if (Clock.UnscaledTime < next) return;
        next = Clock.UnscaledTime + CheckSeconds + Chance.Value * CheckSpread;
        try
        {
            var reach = IsShown ? CullDistance + Hysteresis : CullDistance;
            if (!Enabled || Sight.SquaredDistance(Object.Position) >= reach * reach) Drop();
            else if (!IsShown && QelSafeClient.HasPlayer && prefabs.Get(fx) is { } template && !Sight.IsLoading) Show(template);
        }
        catch (Exception failure)
        {
            warnings.Write(Name, failure);
        }
    }

    protected override void OnDisabled() => Drop();

    static void RegisterLooks()
    {
        isLookRegistered = true;
        OndaraFxEffect.SkillLookMapFx.UnionWith(SpinDps.Keys);
        foreach (var (name, gain) in LookFx) OndaraFxEffect.MapModelGlowFx[name] = gain;
    }

    void Show(Template template)
    {
        if (!isLookRegistered) RegisterLooks();
        spin = Object.Child("fx_spin");
        spin.LocalRotation = Quaternion.Identity;
        degreesASecond = SpinDps.GetValueOrDefault(fx);
        live = new StagedPlay(unitScale, Loops: true).Start(template, fx, spin);
        live?.Object.SetParent(spin);
    }

    void Drop()
    {
        live.Live()?.Object.Destroy();
        live = null;
    }
}

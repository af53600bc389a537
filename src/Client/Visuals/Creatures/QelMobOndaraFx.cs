using Selvane;

namespace Qel;

/// <summary>
/// Dresses creatures with the effects that one downloaded table names: birth, aura, skills and death.
/// The other services of the world play their effects through it too, so that all keep to one budget.
/// </summary>
public static partial class QelMobOndaraFx
{
    public const string Folder = "QelMobFx/";
    public const float EffectScale = StagedPlay.UsualScale;
    public const int MaxOneShots = 32, MaxPerFrame = 6;

    /// <summary>In metres from the camera: what happens further away is not shown.</summary>
    public const float SkillRange = 60;

    internal const string Tag = "[QEL MobOndaraFx]";

    /// <summary>In seconds: what an effect is given beyond its length for its last sparks, and the least that any is given.</summary>
    const float Afterglow = 1.5f, ShortestLife = 1;

    public static bool Enabled = true;
    public static MixerGroup? SfxGroup;

    internal static readonly CappedWarning Warnings = new(Tag, most: 5);

    static readonly DownloadCache<Template> prefabs = new(Folder, static key => Log.Warning($"{Tag} missing effect {key}"));
    static readonly EffectBudget oneShots = new(MaxOneShots, MaxPerFrame);
    static EffectHost host = null!;
    static bool isWarm;

    /// <summary>Null until it is downloaded, which the first question starts.</summary>
    public static Template? PrefabFor(string? fx) => prefabs.Get(fx);

    public static MixerGroup? Sfx() => SfxGroup ??= SelvaneSettings.Instance?.masterMixer?.Find("SFX");

    public static void Warn(string where, Exception error) => Warnings.Write(where, error);

    /// <summary>False when it was not started: it is not there yet, or too many are playing.</summary>
    /// <param name="fallbackLife">Seconds that an effect without a length of its own may stay.</param>
    /// <param name="scale">0 for the usual one.</param>
    public static bool PlayOnce(string? fx, SceneObject? owner, float fallbackLife, float scale) =>
        Enabled && owner.Live() is { } on && Warnings.Guard("once", () => OneShot(fx, on, "", fallbackLife, scale));

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot() => host = EffectHost.Start(nameof(QelMobOndaraFx), AuraRefresh, Tick, static failure => Warn("auras", failure));

    static void Tick()
    {
        if (!isWarm && QelSafeClient.HasPlayer) WarmUp();
        ShowDeferred();
        AuraPass();
    }

    /// <summary>Nothing waits for a download, so each of these would be missing the first time that it is due.</summary>
    static void WarmUp()
    {
        isWarm = true;
        Ready();
        prefabs.Warm(QelOndaraSelector.MonsterFx, QelOndaraSelector.AttackFx, QelOndaraSelector.NpcFx);
        prefabs.Warm(QelPlayerSpawnFx.AppearFx, QelCritFx.Fx, QelAoECircle.CircleFx);
    }

    static bool OneShot(string? fx, SceneObject owner, string socket, float fallbackLife, float scale = 0)
    {
        if (!oneShots.HasRoom || Spawn(fx, owner, new(scale > 0 ? scale : EffectScale, Socket: socket)) is not { } effect) return false;
        var life = effect.definition is { duration: > 0 and var length } ? length + Afterglow : fallbackLife;
        effect.Object.DestroyAfter(MathF.Max(life, ShortestLife));
        oneShots.Add(effect.Object);
        return true;
    }

    static OndaraFxEffect? Spawn(string? fx, SceneObject owner, StagedPlay play) =>
        PrefabFor(fx) is { } template && !Sight.IsLoading ? play.Start(template, "FX_mob_" + fx, owner) : null;
}

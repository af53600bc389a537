namespace Qel;

/// <summary>
/// Shows where a creature comes into view. The first few have the birth of their kind; the rest of a crowd gets an intro that is baked,
/// and costs next to nothing.
/// </summary>
public static class QelMobIntroFx
{
    public sealed class Table
    {
        public Row[] mobs = [];
    }

    public sealed class Row
    {
        /// <summary>The names of a creature and of its intro.</summary>
        public string n = "", e = "";
    }

    public const string FxFolder = "Qel/MobFx/", TablePath = FxFolder + "Qel_MobIntro", BakePrefix = FxFolder + "SpawnFx_";
    public const string UsualIntro = "MON_IN";

    /// <summary>In metres from the camera: never beyond the first, and within the second also outside of the picture.</summary>
    public const float MaxDistance = 150, AlwaysWithin = 20;

    /// <summary>The share of the picture by which it is taken to reach beyond its edges.</summary>
    public const float ViewMargin = 0.1f;

    public const int MaxAlive = 24, MaxPerFrame = 6;

    const string Tag = "[QEL MobFx]";

    /// <summary>In seconds.</summary>
    const float Afterglow = 1.5f, UsualLife = 2.5f;

    public static bool RequireWorld = true, UseEngineRuntime = true, ForcePerInstance;

    static readonly Dictionary<string, QelSpawnFxBake?> bakes = [];
    static readonly Dictionary<string, Template?> prefabs = [];
    static readonly EffectBudget budget = new(MaxAlive, MaxPerFrame);
    static Dictionary<string, string>? intros;
    static bool prewarmed;

    public static void Prewarm()
    {
        if (prewarmed) return;
        prewarmed = true;
        QelSpawnFxRenderer.Prewarm(BakeFor(UsualIntro));
    }

    public static void OnMobSpawned(SceneObject? mob, MixerGroup? sfxGroup)
    {
        if (mob.Live() is not { } body || RequireWorld && !QelSafeClient.HasPlayer || Sight.IsLoading || !OnCamera(body.Position)) return;
        if (UseEngineRuntime && QelMobOndaraFx.TryPlayBorn(body, sfxGroup)) return;
        if (CreatureNames.RowFor(body, intros ??= ReadTable()) is not { } intro) return;
        if (!ForcePerInstance && BakeFor(intro) is { } bake) QelSpawnFxRenderer.Spawn(bake, body, sfxGroup);
        else PlayInstance(intro, body, sfxGroup);
    }

    public static bool OnCamera(Vector3 point)
    {
        if (Sight.IsNear(point, AlwaysWithin)) return true;
        return Sight.IsNear(point, MaxDistance) && OndaraFxEffect.Cam!.WorldToViewport(point) is
            { Z: > 0, X: > -ViewMargin and < 1 + ViewMargin, Y: > -ViewMargin and < 1 + ViewMargin };
    }

    static void PlayInstance(string intro, SceneObject body, MixerGroup? sfxGroup)
    {
        if (!budget.HasRoom || PrefabFor(intro) is not { } template) return;
        var made = template.Make(body.Position, body.Rotation);
        made.Name = "FX_" + intro;
        var effect = made.Get<OndaraFxEffect>();
        if (effect is not null) new StagedPlay(StagedPlay.UsualScale) { Group = sfxGroup }.Play(effect, body);
        made.DestroyAfter(effect?.definition is { duration: > 0 and var length } ? length + Afterglow : UsualLife);
        budget.Add(made);
    }

    static Dictionary<string, string> ReadTable()
    {
        var table = EffectTable.Read<Table>(Resources.Load<string>(TablePath));
        if (table is null) Log.Warning($"{Tag} no table at Resources/{TablePath} — spawn effects are off.");
        Dictionary<string, string> read = new(400);
        foreach (var row in EffectTable.Rows(table?.mobs ?? []))
            if (row is { n.Length: > 0, e.Length: > 0 }) read[CreatureNames.Key(row.n)] = row.e;
        return read;
    }

    static QelSpawnFxBake? BakeFor(string intro) =>
        bakes.TryGetValue(intro, out var known) ? known : bakes[intro] = Resources.Load<QelSpawnFxBake>(BakePrefix + intro);

    static Template? PrefabFor(string intro)
    {
        if (prefabs.TryGetValue(intro, out var known)) return known;
        var template = prefabs[intro] = Resources.Load<Template>(FxFolder + intro);
        if (template is null) Log.Warning($"{Tag} missing effect template Resources/{FxFolder}{intro}");
        return template;
    }
}

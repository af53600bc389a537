using Selvane;

namespace Qel;

// What a creature's controller reports: it is born, is seen, dies, rises again and goes.
public static partial class QelMobOndaraFx
{
    /// <summary>A birth is larger than other effects, and grows with a body above the height in metres, by so many times at most.</summary>
    public const float BornBoost = 2, BornRefHeight = 2, BornMaxGrow = 2.5f;

    /// <summary>So many births within so many seconds; a crowd that comes at once has cheaper intros.</summary>
    public const int MaxBorn = 4;
    public const float BornWindow = 2.5f;

    /// <summary>In seconds.</summary>
    const float UsualLife = 3, HolderLife = 8;

    public static bool DeathFx = true, SpawnFx = true, DespawnFx = true;

    static readonly Queue<double> bornAt = new(8);

    /// <summary>Those that were seen before the table had come.</summary>
    static readonly HashSet<SceneObject> deferred = [];

    public static void OnMobShown(SceneObject? mob) => Warnings.Guard("shown", () =>
    {
        if (!Enabled || mob.Live() is not { } body || !QelSafeClient.HasPlayer) return;
        SfxGroup ??= body.Get<VATMobController>()?.sfxGroup;
        if (Ready()) Dress(body);
        else if (!table.HasFailed) deferred.Add(body);
    });

    public static void OnMobDied(SceneObject? mob) => Warnings.Guard("died", () =>
    {
        if (!Enabled || mob.Live() is not { } body) return;
        MarkDead(body, true);
        if (DeathFx && Ready() && Sight.IsNear(body.Position, SkillRange)) OneShot(MobFor(body)?.die, body, "", UsualLife);
    });

    public static void OnMobRevived(SceneObject? mob) => Warnings.Guard("revived", () => MarkDead(mob, false));

    /// <param name="corpse">It lay dead, or has left a copy that falls.</param>
    public static void OnMobHidden(SceneObject? mob, bool corpse) => Warnings.Guard("hidden", () =>
    {
        if (mob is null) return;
        deferred.Remove(mob);
        ForgetAura(mob);
        if (corpse) Despawn(mob);
    });

    /// <summary>Whether the creature's birth is shown.</summary>
    public static bool TryPlayBorn(SceneObject? mob, MixerGroup? group) => Warnings.Guard("born", () =>
    {
        if (!Enabled || !SpawnFx || mob.Live() is not { } body || !Ready()) return false;
        while (bornAt.TryPeek(out var at) && Clock.UnscaledTime - at > BornWindow) bornAt.Dequeue();
        if (bornAt.Count >= MaxBorn) return false;
        SfxGroup ??= group;
        if (MobFor(body) is not { } row || !OneShot(row.born, body, "", UsualLife, BornScale(body))) return false;
        bornAt.Enqueue(Clock.UnscaledTime);
        return true;
    });

    public static float BornScale(SceneObject mob) =>
        Math.Clamp(BodyHeight.Of(mob, standing: false) / BornRefHeight, 1, BornMaxGrow) * EffectScale * BornBoost;

    static void Dress(SceneObject body)
    {
        if (MobFor(body) is not { } row) return;
        prefabs.Warm(row.warm);
        if (Auras && row.always.Length > 0) GiveAura(body, row.always);
    }

    static void ShowDeferred()
    {
        if (deferred.Count == 0 || table.Value is null) return;
        SceneObject[] waiting = [.. deferred];
        deferred.Clear();
        foreach (var mob in waiting) OnMobShown(mob);
    }

    static void Despawn(SceneObject mob)
    {
        if (!Enabled || !DespawnFx || !Sight.InWorld || !Sight.IsNear(mob.Position, SkillRange)) return;
        if (MobFor(mob) is not { } row || PrefabFor(row.born) is null) return;
        // An effect goes with its owner, and this one is going.
        var holder = new SceneObject("FX_mob_despawn");
        holder.SetPlace(mob.Position, mob.Rotation);
        if (OneShot(row.born, holder, "", UsualLife, BornScale(mob))) holder.DestroyAfter(HolderLife);
        else holder.DestroyNow();
    }
}

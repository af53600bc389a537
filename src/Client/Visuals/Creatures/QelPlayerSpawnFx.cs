using Selvane;

namespace Qel;

/// <summary>Shows players appear: when they arrive, when they rise again, and the own one when it is moved far at once.</summary>
public static class QelPlayerSpawnFx
{
    public const string AppearFx = "PFX_APP01";

    /// <summary>In metres: how near to the camera others must be, and how far the own character must have jumped between two looks.</summary>
    public const float OthersRange = 40, WarpDistance = 25;

    /// <summary>From this admin level on, somebody comes unannounced.</summary>
    public const int GmLevel = 3;

    /// <summary>In seconds. After an arrival the effect may still be on its way, and is waited for a little.</summary>
    const float Poll = 0.25f, Patience = 3, UsualLife = 3;

    public static bool Enabled = true;

    /// <summary>Whether each of the others was dead at the last look.</summary>
    static readonly PlayerWatch<bool> others = new();

    static bool wasLoading = true, isSelfPending, wasSelfDead;
    static Vector3? selfPlace;
    static double arrivedAt;

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot() =>
        EffectHost.Start(nameof(QelPlayerSpawnFx), Poll, Tick, static failure => Log.Warning("[QEL PlayerSpawnFx] the tick failed", failure));

    static void Tick()
    {
        if (!Enabled) return;
        if (!Sight.InWorld)
        {
            others.Forget();
            wasLoading = true;
            selfPlace = null;
            return;
        }
        if (wasLoading)
        {
            wasLoading = false;
            isSelfPending = true;
            arrivedAt = Clock.UnscaledTime;
        }
        if (QelSafeClient.Player is not { SceneObject: { } body } player) return;
        WatchSelf(body, IsDead(player));
        WatchOthers(Camera.Main?.Object.Position ?? body.Position);
    }

    static void WatchSelf(SceneObject body, bool isDead)
    {
        if (!isDead && (wasSelfDead || (body.Position - selfPlace)?.Length > WarpDistance)) isSelfPending = true;
        wasSelfDead = isDead;
        selfPlace = body.Position;
        if (isSelfPending && (Appear(body) || Clock.UnscaledTime - arrivedAt > Patience)) isSelfPending = false;
    }

    static void WatchOthers(Vector3 eye)
    {
        foreach (var other in others.Look())
        {
            // Until its turn has come, an empty object stands in for a body, and would take the effect along.
            if (other is not { CreatedGo: true, SceneObject: { } body }) continue;
            var isDead = IsDead(other);
            var wasAlive = others.Note(other, isDead) is false;
            if (isDead || wasAlive || other.Properties.GetValueOrDefault("adminLevel").ToInt() >= GmLevel) continue;
            if (Vector3.Distance(body.Position, eye) <= OthersRange) Appear(body);
        }
    }

    static bool IsDead(SelvaneObjectNode node) => node.CheckBooleanProperty("deadstate");

    static bool Appear(SceneObject body) => QelMobOndaraFx.PlayOnce(AppearFx, body, UsualLife, StagedPlay.PersonScale);
}

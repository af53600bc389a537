using Selvane;

namespace Qel;

/// <summary>Puts a portal on each dais of the halls, for as long as the player is in a run there.</summary>
[StandsIn(Setups.All)]
public sealed class QelDungeonPortals : ListeningComponent
{
    /// <summary>The content key of the dais itself, which is made twenty times as large as it stands.</summary>
    public const string VfxDais = "fbc3db675548745759aa2001aac3e4f9";
    const float DaisScale = 0.05f, UsualRadius = 14;
    /// <summary>Keeps the ids of daises apart from those of the world's portals.</summary>
    const int FirstAreaId = 900000;
    /// <summary>In seconds.</summary>
    const float CheckEvery = 2, SceneSettles = 1.5f;

    readonly List<ContentCopy> effects = [];
    SceneObject? spawned;
    (long Run, string Scene)? spawnedFor;
    double nextCheck;

    protected override void Listen(Wiring wiring)
    {
        QelDungeonClient.RunChanged += Sync;
        Scenes.ActiveChanged += OnSceneChanged;
        wiring.AtEnd(() =>
        {
            QelDungeonClient.RunChanged -= Sync;
            Scenes.ActiveChanged -= OnSceneChanged;
            Clear();
        });
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < nextCheck) return;
        nextCheck = Clock.UnscaledTime + CheckEvery;
        Sync();
    }

    void OnSceneChanged(Scene last, Scene next)
    {
        Clear();
        nextCheck = Clock.UnscaledTime + SceneSettles;
    }

    void Sync()
    {
        // The older sets of windows have nothing else that would ask where the daises are.
        if (QelDungeonClient.CurrentRun is not null && !QelDungeonClient.Known) QelDungeonClient.RequestStatus();
        // The scene's name alone would also let them stand in another dungeon, for a player who is away.
        if (QelDungeonClient.CurrentRun is not { Running: true, IsPlayerAway: false } run
            || QelDungeonClient.DefOf(run.key) is not { portals.Count: > 0 } def)
        {
            Clear();
            return;
        }
        var scene = Scenes.Active;
        if (spawnedFor == (run.runId, scene.Name)) return;
        Clear();
        if (!IsSceneOf(def, scene.Name)) return;
        spawned = Build(scene, run.runId, def.portals);
        spawnedFor = (run.runId, scene.Name);
    }

    static bool IsSceneOf(QelDungeonClient.Def def, string scene) =>
        scene.Contains("Dungeon", StringComparison.OrdinalIgnoreCase) || scene.Contains(def.name.Split(' ')[0], StringComparison.OrdinalIgnoreCase);

    /// <summary>The group wakes as a whole, so each portal has its name and reach before it offers itself.</summary>
    SceneObject Build(Scene scene, long runId, List<QelDungeonClient.Portal> daises) => scene.Add($"QEL Dungeon Portals {runId}", group =>
    {
        foreach (var dais in daises)
        {
            var place = new SceneObject($"Dungeon Portal {dais.id} {dais.name}", group) { LocalPosition = dais.pos, Layer = Layers.IgnoreRays };
            place.Add<SphereCollider>(sensor =>
            {
                sensor.IsTrigger = true;
                sensor.Radius = MathF.Max(2, dais.radius / 2);
                sensor.Centre = Vector3.Up * 1.5f;
            });
            place.Add<QelPortal>(portal =>
            {
                portal.portalName = dais.name;
                portal.areaId = dais.id + FirstAreaId;
                portal.radius = dais.radius > 0 ? dais.radius : UsualRadius;
                portal.routes = [.. dais.routes.Select(route => RouteOf(dais, route, scene.Name))];
            });
            effects.Add(new(new(VfxDais), place.Child("VFX"), static copy => copy.Result?.LocalScale = Vector3.One * DaisScale));
        }
    });

    static QelPortal.Route RouteOf(QelDungeonClient.Portal dais, QelDungeonClient.PortalRoute route, string scene) => new()
    {
        objectId = dais.id + FirstAreaId, destName = route.label, destMap = QelPortal.MapOf(scene), landing = route.landing,
        dungeonPortalId = dais.id, dungeonRouteIdx = route.idx,
    };

    void Clear()
    {
        foreach (var effect in effects) effect.Release();
        effects.Clear();
        spawned.Live()?.Destroy();
        spawned = null;
        spawnedFor = null;
    }
}

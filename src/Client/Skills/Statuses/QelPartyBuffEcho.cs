using Selvane;

namespace Qel;

/// <summary>The server shows a party's buff on its caster alone. This shows it on every other player who gets it.</summary>
public sealed class QelPartyBuffEcho : Component
{
    static readonly (int Skill, string Stage, int[] Effects)[] buffs =
    [
        (3214, SkillStages.Impact, [230181, 230196, .. StatusLooks.Ids(292010, 292014), .. StatusLooks.Ids(297352, 297356)]),
        (3241, SkillStages.State, [230185, 278560, 278561, .. StatusLooks.Ids(291132, 291135), .. StatusLooks.Ids(294006, 294010)]),
    ];

    static readonly Dictionary<int, (int Skill, string Stage)> Echo =
        buffs.SelectMany(buff => buff.Effects.Select(effect => (effect, (buff.Skill, buff.Stage)))).ToDictionary();

    static QelPartyBuffEcho? _host;

    /// <summary>The buffs that each player had at the last look.</summary>
    readonly Dictionary<long, HashSet<int>> _seen = [];
    readonly HashSet<int> _now = [];
    readonly HashSet<long> _present = [];
    readonly List<SelvaneMobNode> mobs = [];
    double _next;

    public static new bool Enabled { get; set; } = true;
    /// <summary>In metres from the camera.</summary>
    public static float Range { get; set; } = 40;
    /// <summary>Seconds between two looks.</summary>
    public static float Poll { get; set; } = 0.25f;

    [OnLoad(StartStep.BeforeFirstScene)]
    public static void Boot()
    {
        if (_host.Exists()) return;
        var host = new SceneObject(nameof(QelPartyBuffEcho));
        host.Keep();
        _host = host.Add<QelPartyBuffEcho>();
    }

    protected override void OnFrame()
    {
        if (!Enabled || Clock.UnscaledTime < _next) return;
        _next = Clock.UnscaledTime + Poll;
        try
        {
            Tick();
        }
        catch (Exception failure)
        {
            Log.Warning("[Qel PartyBuffEcho] the echo failed", failure);
        }
    }

    void Tick()
    {
        if (Camera.Main is not { } camera || !QelSafeClient.HasPlayer || SceneCover.IsShown)
        {
            _seen.Clear();
            return;
        }
        _present.Clear();
        ClientAPI.WorldManager.GetMobNodes(mobs);
        foreach (var node in mobs)
            if (node.ObjectType == ObjectNodeType.User && _present.Add(node.Oid)) LookAt(node, camera.Object.Position);
        mobs.Clear();
        foreach (var (oid, _) in _seen)
            if (!_present.Contains(oid)) _seen.Remove(oid);
    }

    /// <summary>Notes somebody's effects and echoes the new ones. Those that he has when first seen are no news.</summary>
    void LookAt(SelvaneObjectNode node, Vector3 eye)
    {
        _now.Clear();
        foreach (var entry in LastingEffect.EntriesOf(node))
            if (entry.Is(out string? text) && LastingEffect.IdOf(text) is { } id && Echo.ContainsKey(id)) _now.Add(id);
        if (!_seen.TryGetValue(node.Oid, out var had)) _seen[node.Oid] = had = [];
        else if (node.SceneObject.Live() is { } body && Vector3.Distance(eye, body.Position) <= Range) ShowNew(body, had);
        had.Clear();
        foreach (var id in _now) had.Add(id);
    }

    void ShowNew(SceneObject body, HashSet<int> had)
    {
        var last = 0;
        foreach (var id in _now)
        {
            var (skill, stage) = Echo[id];
            if (had.Contains(id) || skill == last) continue;
            // Somebody who has never cast has no caster yet, and gets the buff like the others.
            if (OndaraCoordEffect.CasterOn(body, statusOnly: true) is not { } caster || caster.Current?.pcSkillId == skill) continue;
            caster.PlayStageOnce(last = skill, stage);
        }
    }
}

using Selvane;

namespace Qel;

// The server's word that something lasts on somebody. Each character has a stack of such statuses, and only the top one is drawn.
public sealed partial class OndaraCoordEffect
{
    /// <summary>In seconds, for a status of which neither order nor template says how long it lasts.</summary>
    const float UsualStatus = 600;

    /// <summary>Statuses that are on their source, whoever is named as the target; shields are so when the two differ.</summary>
    static readonly HashSet<int> SourceOwnedStatus = [3310], ShieldHitStatusKeys = [2500, 2510, 2530, -3146, -3159];
    static readonly Dictionary<(int Owner, int Key), OndaraCoordEffect> _status = [];
    /// <summary>By owner, the lowest first.</summary>
    static readonly Dictionary<int, List<OndaraCoordEffect>> _layers = [];

    bool _isStatus;
    /// <summary>It is on top, and could not be drawn.</summary>
    bool isOwed;
    SceneObject? _statusGo;
    (int Owner, int Key) _statusKey;
    double _statusUntil;

    public static bool ShieldHitToHolder { get; set; } = true;

    bool IsWing => _data.statusEffectId == QelWingSelect.MoveSpeedPlus;
    bool IsShield => _data.statusEffectId is 2500 or 2510 or 2530;

    /// <summary>The id of the status, or below 0 that of the skill by which it is known.</summary>
    public static int StatusKeyOf(OndaraSkillCoordData? data) => data is null ? 0 : data.statusEffectId != 0 ? data.statusEffectId : -data.pcSkillId;

    public static bool HasLiveStatus(int ownerInstanceId, int key) => _status.GetValueOrDefault((ownerInstanceId, key)).Exists();

    protected override void OnEnabled()
    {
        QelWingSelect.OnChanged += RepickWing;
        QelWingSelect.OnChangedFor += RepickWingFor;
    }

    protected override void OnDisabled()
    {
        QelWingSelect.OnChanged -= RepickWing;
        QelWingSelect.OnChangedFor -= RepickWingFor;
        StopStatus();
    }

    bool ExecuteStatus(float length)
    {
        var key = StatusKeyOf(_data);
        var isShieldHit = ShieldHitToHolder && casterOid is not null && casterOid != targetOid && ShieldHitStatusKeys.Contains(key);
        var isOnSource = isShieldHit || casterOid is not null && SourceOwnedStatus.Contains(_data.statusEffectId);
        if (Performer.Of(isOnSource ? casterOid : targetOid) is not { } owner || isShieldHit && HasLiveStatus(owner.Body.Id, key)) return false;
        TakeCaster(owner, statusOnly: true);
        _statusKey = (owner.Body.Id, key);
        _statusUntil = Now + (length > 0 && float.IsFinite(length) ? length : duration > 0 ? duration : UsualStatus);

        // Wings stay below shields. What is to be on top is made first: where it cannot be, all else stays as it is.
        var stack = _layers.GetValueOrDefault(_statusKey.Owner) ?? [];
        var shield = IsWing ? stack.FindIndex(other => other.IsShield) : -1;
        if (shield < 0 && !SpawnStatusVisual()) return false;
        if (shield < 0) stack.ForEach(below => below.RemoveVisual());
        stack.Insert(shield < 0 ? stack.Count : shield, this);
        _layers[_statusKey.Owner] = stack;
        _status.GetValueOrDefault(_statusKey)?.StopStatus();
        _status[_statusKey] = this;
        return _isStatus = true;
    }

    bool SpawnStatusVisual()
    {
        if (_caster.Live() is not { IsActive: true } caster) return false;
        var seconds = (float)(_statusUntil - Now);
        _statusGo = _data.statusEffectId != 0
            ? caster.PlayStatusHandle(_data.statusEffectId, onSelf: true, seconds, loop: true, _data.overrides?.state.offset ?? Vector3.Zero)
            : caster.PlayStateStage(caster.database?.Get(_data.pcSkillId), seconds);
        return _statusGo is not null;
    }

    void RemoveVisual()
    {
        OndaraSkillCaster.Kill(_statusGo);
        _statusGo = null;
        isOwed = false;
    }

    void StopStatus()
    {
        RemoveVisual();
        if (!_layers.TryGetValue(_statusKey.Owner, out var stack) || !stack.Remove(this)) return;
        if (_status.GetValueOrDefault(_statusKey) == this) _status.Remove(_statusKey);
        if (stack.Count == 0) _layers.Remove(_statusKey.Owner);
        else if (stack[^1] is var top && !top._statusGo.Exists()) top.isOwed = !top.SpawnStatusVisual();
    }

    /// <summary>Nothing is drawn on somebody far away. What came to the top out there is drawn when they are near again.</summary>
    void CatchUp()
    {
        if (!isOwed || OndaraSkillCaster.RemoteFxHidden(_caster!.Object)) return;
        isOwed = false;
        SpawnStatusVisual();
    }

    void RepickWing()
    {
        if (!_isStatus || !IsWing || !_statusGo.Exists() || !QelWingSelect.NeedsRepick(_caster.Live()?.Object, _statusGo)) return;
        RemoveVisual();
        SpawnStatusVisual();
    }

    void RepickWingFor(long oid)
    {
        if (_caster.Live()?.GetInParents<SelvaneNode>()?.Oid == oid) RepickWing();
    }
}

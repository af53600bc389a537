using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>
/// The server's word that somebody casts. It comes twice, when the ability begins (ACTIVATING) and when it goes off (COMPLETED);
/// either may be missing, late or repeated, and the character is to be seen casting once all the same.
/// </summary>
public sealed partial class OndaraCoordEffect : CoordinatedEffect
{
    /// <summary>In seconds: for so long a COMPLETED belongs to the cast before it, and an ACTIVATING to the COMPLETED that overtook it.</summary>
    const float RecentCastWindow = 8, OvertakenWithin = 1.5f;
    /// <summary>No ability takes longer, in seconds. A length beyond it is a fault, and would hold the character for that long.</summary>
    const float LongestCast = 120;

    // By the ids of character and skill.
    static readonly Dictionary<(int, int), double> _lastCast = [], _lateStart = [];

    OndaraSkillCoordData _data = null!;
    OndaraSkillCaster? _caster;
    OndaraSkillDef? _skill;
    bool _started;

    /// <summary>Seconds from the end of the server's cast to the blow.</summary>
    public static float HitLead { get; set; } = 0.25f;

    static double Now => Clock.Time;
    string Stamp => Invariant($"(ceId={id} f={Clock.Frame})");
    bool IsCastingOwnSkill => _caster.Live() is { IsCasting: true } caster && caster.Current == _skill;

    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        this.props = props;
        try
        {
            _started = Begin(new(props));
        }
        finally
        {
            if (!_started) Object.Destroy();
        }
    }

    public override void CancelCoordEffect()
    {
        if (_isStatus) StopStatus();
        else if (_skill is not null && IsCastingOwnSkill) _caster!.Cancel();
        Object.Destroy();
    }

    protected override void OnFrame()
    {
        if (!_started) return;
        var isOver = _caster.Live() is not { } caster || (_isStatus ? Now >= _statusUntil : destroyWhenFinished && !caster.IsCasting);
        if (isOver) Object.Destroy();
        else if (_isStatus) CatchUp();
    }

    /// <summary>False for an order that is dropped.</summary>
    bool Begin(ReplyReader order)
    {
        if (Get<OndaraSkillCoordData>() is not { } data)
        {
            Log.Warning($"[OndaraCoord] no OndaraSkillCoordData on {Name}");
            return false;
        }
        _data = data;
        casterOid = order.Oid("sourceOID");
        targetOid = order.Oid("targetOID") ?? casterOid;
        var length = order.Float("length", fallback: -1);
        if (data.kind == OndaraSkillCoordData.Kind.Status) return ExecuteStatus(length);
        if (Performer.Of(casterOid) is not { } source || TakeCaster(source, statusOnly: false) is not { } caster) return false;

        var ability = order.Int("abilityID", data.abilityId);
        _skill = caster.database?.Get(data.pcSkillId != 0 ? data.pcSkillId : OndaraKitMap.Instance.PcSkillFor(ability));
        if (_skill is not { } skill)
        {
            Log.Warning($"[OndaraCoord] ability {ability} is not in the Ondara kit");
            return false;
        }
        caster.externalOverride = data.overrides?.pcSkillId == skill.pcSkillId ? data.overrides : null;
        caster.externalTarget = targetOid != casterOid && Performer.Of(targetOid) is { } other ? OndaraSelvaneTarget.For(other.Body) : null;
        if (data.kind == OndaraSkillCoordData.Kind.Apply) return Complete(source, caster, skill);
        Activate(source, caster, skill, length);
        return true;
    }

    void Activate(Performer source, OndaraSkillCaster caster, OndaraSkillDef skill, float length)
    {
        var key = (source.Body.Id, skill.pcSkillId);
        source.Driver?.FaceTarget(caster.externalTarget?.Root, CastSeconds(skill) + 1);
        Note(_lastCast, key);
        if (source.IsPlayer) Feet.Meet(Happening.Casts);
        if (Since(_lateStart, key) is < OvertakenWithin and var late && IsCastingOwnSkill)
        {
            Tell($"ACTIVATING of {skill.pcSkillId} arrived {late:F2}s after its own COMPLETED — the running cast stands {Stamp}");
            return;
        }
        Tell($"coord ACTIVATING {skill.pcSkillId} ceId={id} len={length:F2} f={Clock.Frame}");
        caster.BeginCast(skill, level: 1, out _, length is > 0 and <= LongestCast ? length + HitLead : -1);
    }

    bool Complete(Performer source, OndaraSkillCaster caster, OndaraSkillDef skill)
    {
        var key = (source.Body.Id, skill.pcSkillId);
        if (IsCastingOwnSkill) caster.Apply();
        else if (Since(_lastCast, key) >= RecentCastWindow)
        {
            Note(_lastCast, key);
            Note(_lateStart, key);
            var manner = source.IsPlayer ? "own cast: full sequence" : "late perceiver: play + apply";
            Tell($"coord COMPLETED {skill.pcSkillId} with no ACTIVATING seen {Stamp} — {manner}");
            caster.BeginCast(skill, level: 1, out _);
            if (!source.IsPlayer) caster.Apply();
        }
        else if (caster.LastCancelledSkill == skill.pcSkillId && Now - caster.LastCancelledAt < RecentCastWindow)
        {
            Log.Info($"[CAST] COMPLETED after a cancelled cast of {skill.pcSkillId} — replaying");
            caster.LastCancelledSkill = -1;
            caster.BeginCast(skill, level: 1, out _);
            caster.Apply();
        }
        else return false;
        return true;
    }

    static float CastSeconds(OndaraSkillDef skill) => skill.Level(1) is { } first ? (first.readyMs + first.castMs + first.applyMs) / 1000f : 2;

    static double Since(Dictionary<(int, int), double> times, (int, int) key) => times.TryGetValue(key, out var then) ? Now - then : double.MaxValue;

    /// <summary>Notes a cast, and drops those too old to matter: every passer-by would be remembered for the whole run otherwise.</summary>
    static void Note(Dictionary<(int, int), double> times, (int, int) key)
    {
        foreach (var (other, then) in times)
            if (Now - then >= RecentCastWindow) times.Remove(other);
        times[key] = Now;
    }

    /// <summary>Writes into the log, but only of the player's own casts.</summary>
    void Tell(FormattableString line)
    {
        if (_caster!.logCasts) Log.Info("[CAST] " + Invariant(line));
    }
}

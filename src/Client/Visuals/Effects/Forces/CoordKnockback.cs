namespace Selvane;

/// <summary>
/// Throws the target away from the caster, or drags it there. Every client moves the body by itself;
/// the caster's then tells the server where it has come to stand.
/// </summary>
public sealed partial class CoordKnockback : CharacterEffect
{
    const string Tag = "[CoordKnockback]";
    /// <summary>How long an effect stays that has nothing to do, in seconds.</summary>
    const float Moment = 0.1f;

    /// <summary>In metres; below 0 the target is thrown past the caster.</summary>
    public float knockbackDistance = 2;
    /// <summary>In seconds.</summary>
    public float knockbackDuration = 0.3f;
    public bool pullToCaster;
    /// <summary>How near to the caster a pull ends, in metres.</summary>
    public float pullStopDistance = 1;
    /// <summary>Above 0, the target cannot be turned meanwhile.</summary>
    public float lockRotation;
    public bool requireGroupMember;

    /// <summary>Set while the effect has a hold on them.</summary>
    Performer? victim;

    protected override void Begin()
    {
        // Some servers name only the one whom an effect is shown on.
        var own = OID.fromLong(ClientAPI.GetPlayerOid());
        if (casterOid is not null && casterOid == targetOid && casterOid != own)
        {
            Log.Info($"{Tag} sourceOID == targetOID — using local player as caster");
            casterOid = own;
        }
        if (Caster is not { } caster || Target is not { } moved)
        {
            Log.Warning($"{Tag} Missing caster or target node casterNode={Caster is not null} targetNode={Target is not null}");
            EndAfter(Moment);
            return;
        }
        Log.Info($"{Tag} OID resolved: myOid={ClientAPI.GetPlayerOid()} casterOid={caster.Node.Oid} targetOid={moved.Node.Oid}"
            + $" isCaster={caster.IsPlayer} isLocalPlayer={moved.IsPlayer} pullToCaster={pullToCaster}"
            + $" casterGO={caster.Body.Name} targetGO={moved.Body.Name}");
        if (requireGroupMember && caster != moved && !AreInOneGroup(caster, moved))
        {
            EndAfter(Moment);
            return;
        }
        victim = moved;
        if (lockRotation > 0) moved.Node.CanBeRotated = false;
        if (pullToCaster) ExecutePullToCaster(caster, moved);
        else ExecuteKnockback(caster, moved);
        if (duration > 0) EndAfter(duration);
    }

    protected override void BreakOff()
    {
        StopKnockback();
        base.BreakOff();
    }

    protected override void OnDestroyed()
    {
        StopKnockback();
        base.OnDestroyed();
    }

    static bool AreInOneGroup(Performer caster, Performer moved)
    {
        var other = moved.IsPlayer ? caster.Node.Oid : moved.Node.Oid;
        var isInGroup = GroupMemberTracker.IsGroupMember(other);
        if (caster.IsPlayer) Log.Info($"{Tag} Group check (we are caster): targetOid={other} isInGroup={isInGroup}");
        if (moved.IsPlayer) Log.Info($"{Tag} Group check (we are target): casterOid={other} isInGroup={isInGroup}");
        Log.Info(isInGroup ? $"{Tag} Group check PASSED" : $"{Tag} Group check FAILED — target is NOT a group member, skipping effect");
        return isInGroup;
    }

    void StopKnockback()
    {
        if (victim is null) return;
        if (victim.IsPlayer) victim.Body.Live()?.Send("KnockbackMove", new Vector4(0, 0, 0, 0));
        if (lockRotation > 0) victim.Node.CanBeRotated = true;
        borrowed?.GiveBack();
        victim = null;
        borrowed = null;
    }
}

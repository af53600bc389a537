namespace Qel;

// Where the effect of a stage goes.
sealed partial class CasterEffects
{
    /// <summary>In degrees. An effect on a socket that leans further would lie on its side.</summary>
    const float SocketTiltMax = 45;
    /// <summary>Seconds by which an owner that stands in for a character outlives its effect.</summary>
    const float StandInLinger = 5;

    enum EffectSide { Caster, Target, World }

    readonly record struct Placement(EffectSide Side, int Where, Vector3 Position, Quaternion Rotation, SceneObject? Parent = null)
    {
        public int Socket => Where % SkillFx.OnTarget;
        public string ParentName => Parent?.Name ?? "world";
    }

    Placement Place(Showing showing, Vector3 opponentFeet, bool forceSelf)
    {
        var stage = showing.Stage.stage;
        var where = showing.Look.where;
        if (CasterBody.SocketIndex(showing.Slot?.socket) is > 0 and var named)
            where = named + (showing.Look.OnOpponent ? SkillFx.OnTarget : 0);
        var side = showing.Slot?.side ?? FxSide.Auto;
        var isOnTarget = side == FxSide.Auto ? !forceSelf && !target.IsSelf && BelongsOnTarget(stage, where) : side == FxSide.Target;
        if (side != FxSide.Auto) trace.Tr("fx", $"{stage}: side override → {(isOnTarget ? "target" : "caster")}");
        if (!target.IsSelf && side != FxSide.Caster && (where >= SkillFx.InWorld || stage == SkillStages.Follow))
            return new(EffectSide.World, where, body.Socket(CasterBody.DinSocket).Position, caster.Object.Rotation);
        if (isOnTarget) return PlaceOnTarget(where, opponentFeet);
        var socket = body.Socket(where % SkillFx.OnTarget);
        return new(EffectSide.Caster, where, socket.Position, socket.Rotation, socket);
    }

    /// <summary>A state goes where the impact has gone.</summary>
    bool BelongsOnTarget(string stage, int where) => where >= SkillFx.OnTarget || stage == SkillStages.Impact
        || stage == SkillStages.State && caster.Current?.Fx(SkillStages.Impact) is not null;

    Placement PlaceOnTarget(int where, Vector3 opponentFeet)
    {
        var isAtFeet = where % SkillFx.OnTarget == 0;
        if (target.Root is not { } root)
            return new(EffectSide.Target, where, isAtFeet ? opponentFeet : opponentFeet + target.DinLift, target.FacingBack);
        var socket = isAtFeet ? root : target.Din ?? root;
        var upright = Vector3.Angle(socket.Up, Vector3.Up) > SocketTiltMax ? root : socket;
        return new(EffectSide.Target, where, socket.Position, upright.Rotation, socket);
    }

    /// <summary>The model in which an effect looks for its bones.</summary>
    SceneObject? RigOf(Placement place) => place.Side == EffectSide.Target ? target.Root : body.Visual;

    /// <summary>Carries an effect where there is nobody.</summary>
    public SceneObject StandIn(string name, Vector3 feet, float lifetime)
    {
        var owner = new SceneObject(name);
        owner.SetPlace(feet, target.FacingBack);
        owner.DestroyAfter(lifetime + StandInLinger);
        return owner;
    }
}

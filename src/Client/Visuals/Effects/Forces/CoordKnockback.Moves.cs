using Qel;

namespace Selvane;

// The push and the pull themselves.
public sealed partial class CoordKnockback
{
    /// <summary>Keeps a moved body on the ground; in metres a second.</summary>
    const float Sinks = 2;
    /// <summary>Seconds for which a body stays off its old path, while the server hears where it is and finds a new one.</summary>
    const float AwaitsServer = 3;
    /// <summary>The player's keys count again so many seconds after the move.</summary>
    const float LockMargin = 0.05f;

    BorrowedBody? borrowed;

    void ExecuteKnockback(Performer caster, Performer moved)
    {
        var (from, to) = (caster.Body.Position, moved.Body.Position);
        var usesFacing = (to - from).Flat.SquaredLength < 0.01f;
        var way = (usesFacing ? caster.Body.Forward : to - from).Flat.Normalised * (knockbackDistance < 0 ? -1 : 1);
        var distance = MathF.Abs(knockbackDistance);
        var speed = knockbackDuration > 0 ? distance / knockbackDuration : distance * 10;
        Log.Info($"{Tag} PUSH mode: {moved.Body.Name} pushed by {caster.Body.Name} casterPos={from} targetPos={to} dir={way}"
            + $" speed={speed} distance={distance} finalPos={to + way * distance} usedFallback={usesFacing}");
        if (!moved.IsPlayer)
        {
            StartRoutine(Move(moved, _ => way * speed));
            return;
        }
        moved.Body.Send("NoMove", knockbackDuration + LockMargin);
        moved.Body.Send("KnockbackMove", new Vector4(way.X, way.Y, way.Z, speed));
        After(knockbackDuration, StopKnockback);
    }

    void ExecutePullToCaster(Performer caster, Performer moved)
    {
        var separation = Gap().Length;
        if (separation <= pullStopDistance)
        {
            Log.Info($"{Tag} Target already within pull stop distance ({separation} <= {pullStopDistance}) — skipping");
            return;
        }
        Log.Info($"{Tag} PULL mode: pulling {moved.Body.Name} toward {caster.Body.Name}"
            + $" separation={separation} stopDist={pullStopDistance} duration={knockbackDuration}");
        if (moved.IsPlayer)
        {
            Feet.Meet(Happening.IsThrown);
            moved.Body.Send("NoMove", knockbackDuration + LockMargin);
        }
        StartRoutine(Move(moved, left => caster.Body.Exists() && Gap().Length > pullStopDistance ? Gap() / left : null));

        Vector3 Gap() => (caster.Body.Position - moved.Body.Position).Flat;
    }

    /// <param name="velocityWith">How the body goes when so many seconds are left; null ends the move.</param>
    IEnumerable<Wait?> Move(Performer moved, Func<float, Vector3?> velocityWith)
    {
        if (!moved.IsPlayer) borrowed = new(moved);
        for (var left = knockbackDuration; left > 0 && moved.Body.Exists() && velocityWith(left) is { } velocity; left -= Clock.Step)
        {
            // The last step is a short one: how far a body is thrown must not depend on the frame rate.
            var step = (velocity + Vector3.Down * Sinks) * MathF.Min(Clock.Step, left);
            if (moved.Carrier.Get<Mover>() is { Enabled: true } mover) mover.Move(step);
            else moved.Carrier.Position += step;
            yield return Wait.NextFrame;
        }
        if (!moved.IsPlayer)
        {
            SendServerPositionUpdate(moved);
            yield return Wait.Seconds(AwaitsServer);
        }
        StopKnockback();
    }

    void SendServerPositionUpdate(Performer moved)
    {
        if (Caster is not { IsPlayer: true } || moved.Body.Destroyed) return;
        var place = moved.Carrier.Position;
        Log.Info($"{Tag} Sending server position for target OID={moved.Node.Oid} to pos={place}");
        foreach (var request in (string[])["sv.KNOCKBACK_POSITION", "sv.GOTO"])
            NetworkAPI.SendRequest(request, new() { ["targetOid"] = moved.Node.Oid, ["x"] = place.X, ["y"] = place.Y, ["z"] = place.Z });
    }
}

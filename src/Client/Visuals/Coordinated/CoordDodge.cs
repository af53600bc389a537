using static System.FormattableString;

namespace Selvane;

/// <summary>A quick step aside. Only the player's own client moves the body; everybody else sees the steps that it reports.</summary>
public sealed class CoordDodge : CoordinatedEffect
{
    /// <summary>In metres a second.</summary>
    public float speed = 11;

    SceneObject? body;

    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        var told = new ReplyReader(props);
        body = ClientAPI.WorldManager.GetObjectNode(told.Oid("sourceOID")) is SelvanePlayer player ? player.SceneObject : null;
        body?.Send("DodgeMove", Invariant($"{speed}_{id}"));
        body?.Send("NoMove", duration);
        StartRoutine(EndInTime());
    }

    public override void CancelCoordEffect()
    {
        body.Live()?.Send("DodgeMove", Invariant($"0_{id}"));
        Object.Destroy();
    }

    IEnumerable<Wait?> EndInTime()
    {
        yield return Wait.Seconds(duration);
        CancelCoordEffect();
    }
}

using Qel;

namespace Selvane;

/// <summary>A thing that does something of its own for a player who stands beside it, such as a token or an altar.</summary>
public abstract class UsedInPlace : Component
{
    /// <summary>Seconds between two uses, whichever things they are of.</summary>
    const float UseGap = 0.6f;
    /// <summary>In metres beyond the radius.</summary>
    const float Leeway = 1.5f;

    static double lastUse = double.NegativeInfinity;

    public string displayName = "";
    /// <summary>In metres.</summary>
    public float radius;

    /// <summary>For the log.</summary>
    protected abstract string LogTag { get; }
    protected virtual string TooFarAway => $"Stand next to {displayName}.";

    public void Use()
    {
        if (Clock.UnscaledTime - lastUse < UseGap) return;
        if (QelSafeClient.Player is not { } player)
        {
            Log.Warning($"[{LogTag}] Use: no player");
            return;
        }
        var isFar = Vector3.Distance(player.Position, Object.Position) > radius + Leeway;
        if ((isFar ? TooFarAway : Hindrance(player)) is { } reason)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, reason);
            return;
        }
        lastUse = Clock.UnscaledTime;
        BeUsed();
    }

    /// <summary>Another reason why it cannot be used now, in words.</summary>
    protected virtual string? Hindrance(SelvanePlayer player) => null;

    protected abstract void BeUsed();
}

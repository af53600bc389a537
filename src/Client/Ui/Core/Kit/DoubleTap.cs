namespace Qel;

/// <summary>Tells which tap is the second of two quick ones on the same thing. A third one begins anew.</summary>
public sealed class DoubleTap
{
    const double Seconds = 0.35;

    (object? On, double At) last;

    public bool IsSecond(object on)
    {
        var isSecond = on.Equals(last.On) && Input.FollowsWithin(Seconds, last.At);
        last = isSecond ? default : (on, Clock.UnscaledTime);
        return isSecond;
    }
}

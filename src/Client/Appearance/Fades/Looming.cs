namespace Selvane;

/// <summary>Makes a large creature see-through while it hides the player.</summary>
public sealed class Looming : InTheWay
{
    /// <summary>A body that is thicker than this hides a person; in metres from the middle.</summary>
    public const float Thick = 0.45f;

    /// <summary>
    /// The share of the body that stays while it hides the player: both show, also in dark halls. From a half on, it would cut out the flames
    /// behind it.
    /// </summary>
    const float SeenThrough = 0.48f;
    const float FadeSeconds = 0.25f;
    /// <summary>Half of what the player takes up, in metres.</summary>
    const float OwnRoom = 0.35f;

    public float Radius, Height;

    protected override void Show(bool isInTheWay)
    {
        if (Get<Fade>() is { } fade) fade.Share = Maths.MoveTowards(fade.Share, isInTheWay ? SeenThrough : 1, Clock.Step / FadeSeconds);
    }

    protected override bool Hides(Vector3 eye, Vector3 player)
    {
        var foot = Object.Position;
        var way = player - eye;
        var length = way.Length;
        if (length <= OwnRoom) return false;
        // Seen from above: where the look enters the circle around its middle, and where it leaves that.
        var across = way.Flat;
        var from = (eye - foot).Flat;
        float a = across.SquaredLength, b = Vector3.Dot(from, across), c = from.SquaredLength - (Radius + OwnRoom) * (Radius + OwnRoom);
        var inside = b * b - a * c;
        if (a < 1e-6f || inside <= 0) return false;
        var half = MathF.Sqrt(inside);
        var (enters, leaves) = (MathF.Max(0, (-b - half) / a), MathF.Min(1 - OwnRoom / length, (-b + half) / a));
        if (enters >= leaves) return false;
        var (one, other) = (eye.Y + way.Y * enters - foot.Y, eye.Y + way.Y * leaves - foot.Y);
        return MathF.Max(one, other) > 0 && MathF.Min(one, other) < Height;
    }
}

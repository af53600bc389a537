namespace Selvane;

/// <summary>Lets one look through a large creature for as long as it stands between the camera and the player.</summary>
public sealed class Looming : Component
{
    /// <summary>Whoever is thicker than this hides a person; in metres from the middle.</summary>
    public const float Thick = 0.45f;

    const float SeenThrough = 0.3f, FadeSeconds = 0.25f;
    /// <summary>It comes back a moment later, lest it flicker in a scuffle.</summary>
    const float StaysClear = 0.4f;
    /// <summary>Half of what the player takes up, in metres.</summary>
    const float OwnRoom = 0.35f;

    public float Radius, Height;

    double wholeAgainAt = double.NegativeInfinity;

    protected override void OnLateFrame()
    {
        if (Get<Fade>() is not { } fade) return;
        if (IsInTheWay()) wholeAgainAt = Clock.Time + StaysClear;
        fade.Share = Maths.MoveTowards(fade.Share, Clock.Time < wholeAgainAt ? SeenThrough : 1, Clock.Step / FadeSeconds);
    }

    bool IsInTheWay() => Camera.Main is { Subject: { } player } camera && Hides(Object.Position, camera.Object.Position, player);

    /// <summary>Whether the look from the eye to the player passes through somebody of this size who stands there.</summary>
    bool Hides(Vector3 foot, Vector3 eye, Vector3 player)
    {
        var way = player - eye;
        var length = way.Length;
        if (length <= OwnRoom) return false;
        // Seen from above: where the look enters the circle around its middle, and where it leaves that.
        var (across, from) = (way.Flat, (eye - foot).Flat);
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

using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>The veil over a skill or a potion that still rests.</summary>
static class Cooldowns
{
    const int OndaraPieSegments = 48;

    /// <summary>At this share and below, a cooldown is over.</summary>
    public const float Rested = 0.001f;

    /// <summary>So many seconds are not worth a numeral.</summary>
    public const float NoTimeLeft = 0.05f;

    static Texture? ondaraSeal;
    static bool ondaraSealTried;

    /// <param name="remaining01">1 when the cooldown has just begun, 0 when it is over.</param>
    /// <param name="veil">Black at 60 % when it is not given.</param>
    /// <param name="seg">Steps of the arcs; below 1 they follow the size.</param>
    /// <param name="ondara">Timer mode.</param>
    public static Element AttachCooldownSweep(
        Element host, Func<float>? remaining01, Colour veil, bool numerals, Func<float>? secondsLeft, Func<Colour>? accent, int seg,
        bool ondara)
    {
        var layer = AddLayer(host, "cooldown");
        var sweep = new CooldownSweep(layer, remaining01)
        {
            Veil = new(veil == Colour.Clear ? CooldownVeil.Usual : veil, accent, seg),
            Timer = ondara ? new(layer, () => remaining01?.Invoke() ?? 0) : null,
            Numerals = numerals ? new(layer, secondsLeft) : null,
        };
        AddPaint(layer, 4, sweep.Paint);
        WhileShown(layer, 33, sweep.Tick);
        return layer;
    }

    /// <summary>Always rounded up: nothing reads as ready before it is.</summary>
    public static string FormatCooldown(float seconds)
    {
        if (!(seconds > NoTimeLeft)) return "";
        int In(int unit) => (int)MathF.Ceiling(seconds / unit);
        if (!QuietSweep)
            return seconds switch { > 86400 => $"{In(86400)}d", > 3600 => $"{In(3600)}h", > 60 => $"{In(60)}m", _ => $"{In(1)}s" };
        return In(1) switch { < 60 and var all => $"{all}", < 3600 and var all => $"{all / 60}:{all % 60:00}", _ => $"{In(3600)}h" };
    }

    /// <summary>The picture of the timer seal; null when the game has none.</summary>
    public static Texture? OndaraSeal()
    {
        if (!ondaraSealTried) ondaraSeal = Resources.Load<Texture>("UI/qel_cd_ondara");
        ondaraSealTried = true;
        return ondaraSeal;
    }

    /// <summary>Paints a share of a disc or a square, which ends at twelve o'clock.</summary>
    public static void OndaraPie(Brush brush, Rect area, float share, Colour tint, Texture? texture, bool square)
    {
        if (!(share > Rested) || area.Width < 2 || area.Height < 2) return;
        var mesh = brush.Mesh(texture);
        int Add(Vector2 way, Colour colour) =>
            mesh.Add(area.Centre + Vector2.Scale(way, area.Size) / 2, colour, new(0.5f + way.X / 2, 0.5f - way.Y / 2));
        Vector2 Rim(float angle)
        {
            var way = FxMesh.Around(Vector2.Zero, 1, angle);
            return square ? way / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) : way;
        }

        // The steps are counted back from twelve o'clock, so that they meet the corners of a square whatever the share.
        const float Top = 1.5f * MathF.PI, Step = MathF.Tau / OndaraPieSegments;
        var edge = Top - MathF.Tau * Maths.Clamp01(share);
        var centre = Add(Vector2.Zero, tint);
        var last = Add(Rim(Top), tint);
        for (var step = 1; Top - (step - 1) * Step > edge; step++)
        {
            last = Add(Rim(MathF.Max(edge, Top - step * Step)), tint);
            mesh.Triangle(centre, last - 1, last);
        }
        if (share >= 1) return;

        // The edge that moves fades out over a pixel, or it would crawl like a saw.
        var ahead = FxMesh.Around(Vector2.Zero, brush.Pixel / FxMesh.Radius(area), edge - MathF.PI / 2);
        var fringe = Add(Rim(edge) + ahead, tint.WithAlpha(0));
        mesh.Triangle(centre, last, fringe);
        mesh.Triangle(fringe, Add(ahead, tint.WithAlpha(0)), centre);
    }
}

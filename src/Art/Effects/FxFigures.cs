using static System.MathF;

namespace Diya.Art;

/// <summary>How bright a picture is at a point. Both go from -1 to 1, and up is up.</summary>
delegate float Brightness(float x, float y);

/// <summary>The figures that staged effects are drawn with. All are dark at their edge, so that no quad shows its corners.</summary>
static class FxFigures
{
    public static float Dot(float x, float y) => Fall(Away(x, y), 2) + Fall(Away(x, y) * 2.4f, 1);

    public static float Haze(float x, float y) => Fall(Away(x, y), 1.8f);

    public static Brightness Star(int points) => (x, y) =>
    {
        var away = Away(x, y);
        var beside = Abs(Sin(Sector(x, y, points))) * away;
        return 0.7f * Fall(away * 1.5f, 3) + Fall(away, 0.8f) * Line(beside, 0.13f * Fall(away, 1) + 0.01f);
    };

    public static float Rays(float x, float y)
    {
        var (away, turn) = (Away(x, y), Atan2(y, x));
        var ray = Pow(Abs(Sin(turn * 6.5f + 1.6f * Sin(turn * 3))), 14);
        var length = 0.78f + 0.22f * Sin(turn * 5 + 1);
        return 1.6f * ray * Fall(away / length, 0.8f) * Step(away, 0.08f, 0.35f);
    }

    /// <summary>A wave: sharp in front, with a wake inside.</summary>
    public static float Ring(float x, float y) => Wave(Away(x, y));

    public static float CloudRing(float x, float y) => Line(Away(x, y) - 0.7f, 0.28f) * (2.2f * Clouds(x, y) - 0.35f);

    public static float ArrowRing(float x, float y)
    {
        var away = Away(x, y);
        var side = Abs(Sector(x, y, 8));
        return Line(away - 0.95f, 0.03f) + Line(away - 0.62f - side * 0.9f, 0.07f) * Step(side, 0.26f, 0.2f);
    }

    /// <summary>Clear in the middle, so that whoever stands inside is still seen.</summary>
    public static float Bubble(float x, float y)
    {
        var away = Away(x, y);
        var gleam = 0.5f * Line(away - 0.78f, 0.05f) * Step(y - x, 0.85f, 1.1f);
        return (0.06f + 0.9f * Pow(away / 0.96f, 9) + gleam) * Step(away, 0.99f, 0.95f);
    }

    public static float Swirl(float x, float y)
    {
        var away = Away(x, y);
        return Pow(0.5f + 0.5f * Sin(Atan2(y, x) * 3 + away * 9), 4) * Step(away, 1, 0.65f) * Step(away, 0.1f, 0.5f);
    }

    /// <summary>A lotus within two circles and a string of beads.</summary>
    public static Brightness Mandala(int petals) => (x, y) =>
    {
        var away = Away(x, y);
        var side = Abs(Sector(x, y, petals)) * petals / PI;
        var petal = 0.8f - 0.2f * Pow(side, 0.8f) - 0.14f * Pow(side, 5);
        var inner = 0.62f - 0.16f * Pow(1 - side, 0.8f);
        var bead = Step(Away(away - 0.89f, Sector(x, y, petals * 3) * away), 0.024f, 0.012f);
        var lines = Line(away - 0.96f, 0.022f) + Line(away - 0.82f, 0.014f) + Line(away - 0.44f, 0.018f) + Line(away - 0.39f, 0.01f);
        return lines + bead + Line(away - petal, 0.028f) + 0.6f * Line(away - inner, 0.018f) + (away > 0.44f && away < petal ? 0.16f : 0);
    };

    /// <summary>Two triangles or two squares, laid across each other within a circle.</summary>
    public static Brightness Yantra(int corners) => (x, y) =>
    {
        var away = Away(x, y);
        var edge = 0.84f * Cos(PI / corners);
        var side = Abs(Sector(x, y, corners));
        var polygons = Line(away * Cos(side) - edge, 0.02f) + Line(away * Cos(PI / corners - side) - edge, 0.02f);
        var ticks = Line(Sector(x, y, corners * 8) * away, 0.014f) * Line(away - 0.9f, 0.05f);
        return polygons * Step(away, 0.86f, 0.84f) + ticks + Line(away - 0.96f, 0.022f) + Line(away - 0.85f, 0.014f) + 0.3f * Wave(away);
    };

    /// <summary>Upright.</summary>
    public static float Streak(float x, float y) => Fall(Abs(x) / (0.5f * Fall(Abs(y), 0.6f) + 0.001f), 1.5f) * 1.4f;

    public static float Blaze(float x, float y)
    {
        var width = y < -0.4f ? 0.6f : 0.6f * Fall((y + 0.4f) / 1.4f, 0.9f) + 0.001f;
        var bent = x + 0.12f * Sin(y * 4.5f) * (y + 1) / 2;
        return Fall(Away(bent / width, Min(0, y + 0.4f) / 0.6f), 1.1f) * (0.6f + 1.6f * Clouds(x, y * 0.5f));
    }

    public static float Smoke(float x, float y) => Fall(Away(x, y), 1.1f) * (2.8f * Clouds(x, y) - 0.35f);

    /// <summary>A long diamond with a lit face and a dim one.</summary>
    public static float Crystal(float x, float y)
    {
        var reach = Abs(x) / 0.5f + Abs(y + 0.25f) / (y > -0.25f ? 1.2f : 0.7f);
        return Step(reach, 1, 0.92f) * (x < 0 ? 0.95f : 0.55f) + 0.5f * Line(reach - 0.92f, 0.08f);
    }

    /// <summary>A bolt from top to bottom, with one fork.</summary>
    public static Brightness Lightning(int seed) => (x, y) =>
    {
        float Jag(float along) => Asin(Sin(along * 6 + seed * 2)) * 0.12f + Asin(Sin(along * 15.3f + seed)) * 0.05f;
        var fork = y < 0.2f ? 0.7f * Line(x - Jag(y + 1) + Jag(1.2f) - Jag(0.2f) - (0.2f - y) * 0.5f, 0.04f) * Step(y, -0.7f, -0.2f) : 0;
        return (1.4f * Line(x - Jag(y), 0.06f) + 0.3f * Fall(Abs(x - Jag(y)) * 3, 2) + fork) * Step(Abs(y), 1, 0.8f);
    };

    /// <summary>Threads of light that rise from the lower edge. It fits to itself side by side.</summary>
    public static float Curtain(float x, float y)
    {
        var threads = Noise.At((x + 1) / 2, 0.3f, 8, 2, 4);
        return Fall((y + 1) / (0.8f + 1.2f * threads), 1.6f) * (0.25f + 1.1f * threads) * Step(y, -1, -0.94f);
    }

    /// <summary>A feather with its quill at the bottom.</summary>
    public static float Feather(float x, float y)
    {
        var along = (y + 1) / 2;
        var across = Abs(x) / (0.9f * Pow(Sin(PI * Pow(along, 1.4f)), 0.6f) + 0.001f);
        var vane = 0.3f + 0.4f * Pow(across, 3) + 0.06f * Sin(along * 50 - Abs(x) * 12) + 0.5f * Line(x, 0.1f);
        return vane * Step(across, 1, 0.85f) * Step(along, 0, 0.35f);
    }

    /// <summary>The way of a blade, from left to right, with its edge at the top.</summary>
    public static float Crescent(float x, float y)
    {
        var along = (x + 1) / 2;
        var depth = (0.92f - y) / (1.8f * Sin(PI * Pow(along, 1.8f)) + 0.001f);
        return Step(y, 0.99f, 0.9f) * Fall(depth, 1.3f) * (0.9f + 0.2f * Sin(y * 17)) * Min(1, along * 2.5f) * 1.3f;
    }

    public static float Drop(float x, float y)
    {
        var reach = y < -0.35f ? Away(x, y + 0.35f) / 0.52f : Abs(x) / (0.52f * Cos((y + 0.35f) / 1.3f * PI / 2) * Step(y, 1.3f, -0.35f) + 0.001f);
        return y > 0.94f ? 0 : Step(reach, 1, 0.8f) * (0.6f + 0.4f * reach);
    }

    /// <summary>Two arrowheads that point up, or down for -1.</summary>
    public static Brightness Chevron(float way) => (x, y) =>
        Stroke(Abs(x), y * way, 0, 0.7f, 0.6f, 0.1f) + 0.6f * Stroke(Abs(x), y * way, 0, 0.05f, 0.6f, -0.55f);

    /// <summary>A link of a chain, with half of the next on either side.</summary>
    public static float Link(float x, float y) =>
        1.5f * Line(Away(Max(0, Abs(x) - 0.25f), y * 0.7f) - 0.42f, 0.17f) + Stroke(Abs(x), y, 0.6f, 0, 1, 0);

    public static float Zed(float x, float y) => Stroke(x, y, -0.5f, 0.55f, 0.5f, 0.55f) + Stroke(x, y, 0.5f, 0.55f, -0.5f, -0.55f)
        + Stroke(x, y, -0.5f, -0.55f, 0.5f, -0.55f);

    static float Wave(float away) => Line(away - 0.92f, 0.05f) + 0.55f * Pow(away / 0.92f, 7) * Step(away, 0.95f, 0.9f);
    static float Away(float x, float y) => Sqrt(x * x + y * y);
    static float Clouds(float x, float y) => Noise.At((x + 1) / 2, (y + 1) / 2, 4, 3, 9);

    /// <summary>1 at the middle and 0 from 1 on; the higher the power, the sooner it is dark.</summary>
    static float Fall(float away, float power) => away >= 1 ? 0 : Pow(1 - Max(away, 0), power);

    /// <summary>Softly from 0 at the first value to 1 at the second.</summary>
    static float Step(float value, float dark, float bright) => Maths.SmoothStep(0, 1, (value - dark) / (bright - dark));

    static float Line(float beside, float width) => Step(Abs(beside), width, 0);

    /// <summary>The angle to the nearest of so many spokes, one of which points up.</summary>
    static float Sector(float x, float y, int spokes) => Maths.Repeat(Atan2(x, y) + PI / spokes, Tau / spokes) - PI / spokes;

    static float Stroke(float x, float y, float fromX, float fromY, float toX, float toY)
    {
        Vector2 point = new(x - fromX, y - fromY), way = new(toX - fromX, toY - fromY);
        return Step((point - way * Maths.Clamp01(Vector2.Dot(point, way) / way.SquaredLength)).Length, 0.2f, 0.08f);
    }
}

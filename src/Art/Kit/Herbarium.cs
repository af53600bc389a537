/*
 * Answers paths under Herbarium/ by looking the rest of the path up in a table of painters and
 * wrapping the one found in a picture that runs it when drawn. Painters count in units of the 200
 * square; Register alone fits them to the area asked for. Shoots fans out upright stalks for the
 * herbs, Twig holds the fruits, and Leaf, Ball, Body and Stroke lay the shapes on them. Later
 * calls cover earlier ones, so the order within a painter is its order of depth.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>A painting of each herb and fruit, as "Herbarium/tulsi". All are drawn on a square of 200, and grow from its foot.</summary>
static class Herbarium
{
    const string Folder = "Herbarium/";
    const float Size = 200;

    /// <summary>
    /// Where the stalks start, six units above the lower edge. As y counts downwards, growth is
    /// negative y throughout.
    /// </summary>
    static readonly SKPoint root = new(100, 194);
    static readonly Colour leafTip = Hex("#A6DC78"), leafFoot = Hex("#2F6A34"), stalk = Hex("#5E9A48"), bark = Hex("#7A5232");

    /// <summary>
    /// Keyed by the path without its folder, which need not match the method's name: "plum" leads
    /// to Plums. A name that is missing here gives no picture.
    /// </summary>
    static readonly Dictionary<string, Action<Sketch>> paintings = new()
    {
        ["tulsi"] = Tulsi,
        ["babuna"] = Babuna,
        ["shata"] = Shata,
        ["rishi"] = Rishi,
        ["jivanti"] = Jivanti,
        ["brahmi"] = Brahmi,
        ["apple"] = Apple,
        ["pear"] = Pear,
        ["cherry"] = Cherries,
        ["plum"] = Plums,
    };

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Picture>(Folder, static path => paintings.TryGetValue(path[Folder.Length..], out var paint)
        ? new DrawnPicture(new(Size, Size), (canvas, area) =>
        {
            // Paired with Restore, so that the shift and scale do not carry over to what is drawn
            // on the canvas afterwards.
            canvas.Save();
            // Shift first, then scale: the offset is in the canvas's own units. In an area 100
            // wide, x = 194 lands 97 from its left edge. Width and height scale apart, so an area
            // that is not square stretches the plant.
            canvas.Translate(area.Left, area.Top);
            canvas.Scale(area.Width / Size, area.Height / Size);
            paint(new(canvas));
            canvas.Restore();
        })
        : null);

    /// <summary>Leaves in pairs below a spike of violet buds.</summary>
    static void Tulsi(Sketch sketch) => Shoots(sketch, [(-25, 150), (25, 146), (0, 184)], length =>
    {
        // On a stalk of 150 the pairs sit 45, 67.5 and 90 up, and get shorter (40, 33, 26) and
        // steeper (64, 54, 44) towards the top.
        for (var pair = 0; pair < 3; pair++)
            foreach (var side in (int[])[-1, 1]) Leaf(sketch, 0, -length * (0.30f + 0.15f * pair), side * (64 - 10 * pair), 40 - 7 * pair, 0.5f);
        // Buds change sides by the sign (-1, 1). They run down from the tip, and their offset
        // grows from 1 to 3.75, so the spike is pointed.
        for (var bud = 0; bud < 12; bud++) Ball(sketch, (bud % 2 * 2 - 1) * (1 + bud * 0.25f), -length + bud * 3.4f, 3 + bud * 0.12f, "#C490E0");
    });

    static void Babuna(Sketch sketch) => Shoots(sketch, [(-28, 128), (26, 140), (-3, 160)], length =>
    {
        for (var leaf = 0; leaf < 6; leaf++) Leaf(sketch, 0, -length * (0.22f + 0.07f * leaf), leaf % 2 == 0 ? -48 : 48, 28, 0.2f);
        // The float keeps the step at about 25.7 degrees. Whole-number division would give 25 and
        // leave a gap of 35 between the last petal and the first.
        for (var petal = 0; petal < 14; petal++)
            Ornaments.DrawPetal(sketch, 0, -length, petal * 360f / 14, 30, 8, Hex("#FFFDF0"), Hex("#D8CC9C"));
        Ball(sketch, 0, -length, 10, "#F6C440");
    });

    /// <summary>Feathery fronds.</summary>
    static void Shata(Sketch sketch) => Shoots(sketch, [(-40, 122), (40, 122), (-20, 156), (20, 156), (0, 172)], length =>
    {
        // Fronds shorten as they climb: 36 - 20 * 0.34 is 29.2 at the lowest pair, and about 16
        // near the tip.
        for (var along = 0.34f; along <= 1; along += 0.06f)
            foreach (var side in (int[])[-1, 1])
                Ornaments.DrawPetal(sketch, 0, -length * along, side * 40, 36 - 20 * along, 4, Hex("#BCF4D4"), Hex("#2E8A66"), 0.3f);
    });

    static void Rishi(Sketch sketch)
    {
        // The tallest comes first, so the two small ones stand in front of it. The width is half
        // that of the cap.
        foreach (var (lean, height, width) in ((float, float, float)[])[(-3, 128, 66), (32, 84, 42), (-38, 64, 34)])
        {
            sketch.Turned(root.X + lean * 0.4f, root.Y - 6, lean, () =>
            {
                Body(sketch, $"M-8 0Q-4 {-height / 2} -7 {-height}H7Q5 {-height / 2} 10 0Z", "#E6CFA0");
                // Puts 0, 0 at the top of the stem. The cap rises to three quarters of its width
                // value, 49.5 for 66, because a curve stays short of its control points.
                sketch.Shifted(0, -height, () =>
                {
                    Body(sketch, $"M{-width} 0C{-width} {-width} {width} {-width} {width} 0Q0 18 {-width} 0Z", "#D8583A");
                    // Follows the same curve as the cap's lower edge; change both together.
                    Stroke(sketch, $"M{-width} 0Q0 18 {width} 0", Hex("#F6D890"), 5);
                });
            });
        }
        foreach (var lean in (float[])[-70, -20, 25, 72]) Leaf(sketch, root.X + lean * 0.2f, root.Y, lean, 30, 0.25f);
    }

    /// <summary>Rose cups on long leaves.</summary>
    static void Jivanti(Sketch sketch)
    {
        foreach (var lean in (float[])[-52, 52, -14, 16]) Leaf(sketch, root.X, root.Y, lean, 92, 0.22f);
        Shoots(sketch, [(-27, 112), (27, 118), (0, 138)], length =>
        {
            // From the outside in, so the upright petal, also the longest at 48, covers the
            // others.
            foreach (var turn in (float[])[-38, 38, -18, 18, 0])
                Ornaments.DrawPetal(sketch, 0, -length, turn, 48 - MathF.Abs(turn) / 4, 22, Hex("#FFD0E0"), Hex("#C83C78"));
        });
    }

    /// <summary>Low and fleshy, with small violet stars.</summary>
    static void Brahmi(Sketch sketch) => Shoots(sketch, [(-52, 92), (52, 92), (-26, 128), (26, 124), (0, 150)], length =>
    {
        // Three pairs, at 0.42, 0.62 and 0.82 of the stalk, which leaves the top free for the
        // flower.
        for (var along = 0.42f; along < 0.9f; along += 0.2f)
            foreach (var side in (int[])[-1, 1]) Ball(sketch, side * 9, -length * along, 8.5f, "#62B060");
        for (var petal = 0; petal < 5; petal++) Ornaments.DrawPetal(sketch, 0, -length, petal * 72, 20, 14, Hex("#E4DCFF"), Hex("#7C62D8"));
        Ball(sketch, 0, -length, 3.5f, "#FFE79A");
    });

    static void Apple(Sketch sketch)
    {
        // The twig starts at 76, below the notch of the fruit at 70, so the body drawn next hides
        // its end. The other fruits do likewise.
        Twig(sketch, $"M100 76Q100 46 110 28", 106, 44);
        Body(sketch, $"M100 70C60 46 26 80 34 124C40 164 72 196 100 182C128 196 160 164 166 124C174 80 140 46 100 70Z", "#E2503C");
    }

    static void Pear(Sketch sketch)
    {
        Twig(sketch, $"M100 52Q98 32 106 16", 102, 36);
        Body(sketch, $"M100 46C76 46 80 82 60 108C30 150 58 192 100 192C142 192 170 150 140 108C120 82 124 46 100 46Z", "#DCD468");
    }

    static void Cherries(Sketch sketch)
    {
        Twig(sketch, $"M58 120Q70 64 108 34Q112 84 138 128", 108, 36);
        Ball(sketch, 58, 144, 37, "#E83850");
        Ball(sketch, 140, 152, 37, "#FF5468");
    }

    static void Plums(Sketch sketch)
    {
        Twig(sketch, $"M72 78Q80 50 104 34Q124 56 132 100", 104, 38);
        Body(sketch, $"M72 70C16 70 10 166 68 176C128 172 130 70 72 70Z", "#7448C0");
        Body(sketch, $"M132 92C78 92 74 186 132 194C190 186 186 92 132 92Z", "#9A6AE0");
        Stroke(sketch, $"M132 94Q156 142 134 192", Hex("#2A1450", 0.45f), 2);
    }

    /// <summary>Stalks that fan out from the root. <paramref name="dress"/> draws on one as if it stood upright on 0, 0.</summary>
    static void Shoots(Sketch sketch, (float Lean, float Length)[] shoots, Action<float> dress)
    {
        foreach (var (lean, length) in shoots)
        {
            sketch.Turned(root.X, root.Y, lean, () =>
            {
                // The stalk goes down before the dress, so leaves and blooms lie over it.
                Stroke(sketch, $"M0 0V{-length}", stalk, 3);
                dress(length);
            });
        }
    }

    static void Twig(Sketch sketch, FormattableString outline, float leafX, float leafY)
    {
        Leaf(sketch, leafX, leafY, 76, 64, 0.46f);
        Leaf(sketch, leafX, leafY, -68, 48, 0.46f);
        Stroke(sketch, outline, bark, 5);
    }

    static void Leaf(Sketch sketch, float x, float y, float degrees, float length, float slimness) =>
        Ornaments.DrawPetal(sketch, x, y, degrees, length, length * slimness, leafTip, leafFoot);

    /// <summary>
    /// Takes a FormattableString so that numbers are written with a point in every culture. With a
    /// decimal comma, 67.5 would be read as two numbers, since SVG paths separate by commas.
    /// </summary>
    static void Stroke(Sketch sketch, FormattableString outline, Colour colour, float width)
    {
        using var path = SKPath.ParseSvgPathData(FormattableString.Invariant(outline));
        sketch.Line(path, colour, width);
    }

    static void Ball(Sketch sketch, float x, float y, float radius, string colour) =>
        sketch.Disc(x, y, radius, Rounded(new(x - radius, y - radius, x + radius, y + radius), colour));

    static void Body(Sketch sketch, FormattableString outline, string colour)
    {
        using var path = SKPath.ParseSvgPathData(FormattableString.Invariant(outline));
        // The edge goes first, so that the fill covers what falls inside the shape. TightBounds
        // then measures the curve itself; control points outside it would move the light.
        sketch.Edge(path, Hex("#12070A", 0.6f), 2);
        sketch.Fill(path, Rounded(path.TightBounds, colour));
    }

    /// <summary>Lit from the upper left.</summary>
    static Tone Rounded(SKRect area, string colour) => Tone.Around(
        new(area.Left + area.Width * 0.34f, area.Top + area.Height * 0.32f), MathF.Max(area.Width, area.Height) * 0.8f,
        (0, Colour.Lerp(Hex(colour), Hex("#FFF6E0"), 0.7f)), (0.3f, Hex(colour)), (1, Colour.Lerp(Hex(colour), Hex("#1A0D12"), 0.68f)));
}

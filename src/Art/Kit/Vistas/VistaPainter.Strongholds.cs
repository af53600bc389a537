/*
 * Paints landmarks that stand on the Floor line around the middle of the picture: a fortress, an
 * arena, terraces and a village on stilts. Each is laid down from the back to the front, so the
 * order of calls decides what covers what. The fortress is put together from Wall and Tower, which
 * share Battlements; Banner also serves the arena. All lots come from the painter's one chance, so
 * a Between or a Banner that is added, dropped or moved changes the draws after it, even those for
 * the sparks that follow the landmark.
 */
using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

// Where people fight, above the ground and below it, and where they live on the water.
sealed partial class VistaPainter
{
    /// <summary>The colours of the three gods.</summary>
    static readonly Colour[] bannerColours = [Hex("#F5CC40"), Hex("#D46363"), Hex("#5794D9")];

    /// <summary>Walls within walls, and a keep above them all.</summary>
    void Fortress()
    {
        // The side towers take 0.7 to 0.88 of this height, so beside a keep of 260 they end at 229
        // or lower and never rise above it.
        var keep = Between(215, 260);
        foreach (var side in (float[])[-1, 1]) Tower(Middle + side * 92, 26, keep * Between(0.7f, 0.88f), 0.66f);
        Tower(Middle, 54, keep, 0.72f);
        Wall(210, 112, 0.76f);
        foreach (var side in (float[])[-1, 1]) Tower(Middle + side * 205, 32, Between(140, 170), 0.8f);
        Wall(345, 58, 0.84f);
        foreach (var side in (float[])[-1, 1])
        {
            Tower(Middle + side * 335, 30, 100, 0.88f);
            Tower(Middle + side * 52, 22, 88, 0.92f, hasBanner: false);
        }
    }

    void Wall(float half, float height, float nearness)
    {
        sketch.Bar(Middle - half, Floor - height, half * 2, height, Stone(nearness));
        Battlements(Middle, half, Floor - height, nearness);
    }

    void Battlements(float x, float half, float top, float nearness)
    {
        // Merlons are 10 wide and stand 16 apart, counted outwards from a middle one, so their
        // number is odd: a half of 29 gives one on each side, three in all. They start 10 above
        // the wall and sink 4 into it, which leaves no seam.
        var each = (int)(half / 16);
        for (var i = -each; i <= each; i++) sketch.Fill(SKRect.Create(x + i * 16 - 5, top - 10, 10, 14), Stone(nearness), 3);
    }

    void Tower(float x, float half, float height, float nearness, bool hasBanner = true)
    {
        var top = Floor - height;
        // The pole goes first, so that the tower's middle merlon hides its foot.
        if (hasBanner) Banner(x, top, 44 + half * 0.4f, nearness);
        Shape(Stone(nearness), path =>
        {
            path.MoveTo(x - half * 1.15f, Floor);
            path.LineTo(x - half * 0.9f, top);
            path.LineTo(x + half * 0.9f, top);
            path.LineTo(x + half * 1.15f, Floor);
        });
        sketch.Bar(x - half - 3, top, half * 2 + 6, 12, Stone(nearness + 0.06f));
        Battlements(x, half + 3, top, nearness + 0.06f);
        // Rows begin 32 below the top and stop 40 above the floor: a tower of 100 gets one row, a
        // keep of 260 five, and one of 72 or less none.
        for (var y = top + 32; y < Floor - 40; y += 46) Windows(x, half * 0.8f, y);
    }

    void Banner(float x, float foot, float height, float nearness)
    {
        var top = foot - height;
        var length = height * 0.85f;
        sketch.Bar(x - 1, top, 2, height, Stone(nearness));
        Shape(Colour.Lerp(bannerColours[chance.Next(bannerColours.Length)], Land(nearness), 0.25f), path =>
        {
            path.MoveTo(x + 1, top);
            // Both edges of the cloth wave alike and meet in a point at the far end, 9 below the
            // top.
            path.CubicTo(x + length * 0.35f, top - 5, x + length * 0.6f, top + 14, x + length, top + 9);
            path.CubicTo(x + length * 0.6f, top + 22, x + length * 0.35f, top + 13, x + 1, top + 20);
        });
    }

    /// <summary>Three storeys of arches, with the fires of the ring behind them.</summary>
    void Arena()
    {
        const float Storey = 58;
        // Its centre lies on the upper rim and the walls are painted over it, so the light seems
        // to come from inside the ring.
        sketch.Pool(Middle, Floor - 3 * Storey, 300, 110, lamp.WithAlpha(0.55f));
        // The top storey is the narrowest, 242 to each side, and goes first; the ledge of each
        // lower one then laps over the foot of the one above.
        for (var storey = 2; storey >= 0; storey--)
        {
            var half = 330f - storey * 44;
            var top = Floor - (storey + 1) * Storey;
            var nearness = 0.88f - storey * 0.06f;
            sketch.Bar(Middle - half, top, half * 2, Storey, Stone(nearness));
            sketch.Bar(Middle - half - 8, top - 3, half * 2 + 16, 7, Stone(nearness + 0.08f));
            for (var turn = -7; turn <= 7; turn++)
            {
                // They crowd together where the wall curves away.
                var across = MathF.Sin(turn * 0.18f);
                // The cosine narrows an arch as the wall turns away: 26 in the middle, about 8 at
                // turn 7. From turn 9 on the angle would pass a quarter circle and the width would
                // be negative.
                var width = 26 * MathF.Cos(turn * 0.18f);
                var arch = SKRect.Create(Middle + across * half * 0.98f - width / 2, top + 14, width, Storey - 20);
                sketch.Fill(arch, lamp.WithAlpha(Between(0.15f, 0.7f)), width / 2);
            }
            foreach (var side in (float[])[-1, 1]) Banner(Middle + side * (half - 10), top, 54, nearness);
        }
        for (var pole = -1; pole <= 1; pole++) Banner(Middle + pole * 110, Floor - 3 * Storey, 84 - Math.Abs(pole) * 18, 0.76f);
    }

    /// <summary>Galleries that step down from both sides, each with a pavilion at its end, to a shrine at the bottom.</summary>
    void Terraces()
    {
        const float Storey = 54;
        sketch.Pool(Middle, Floor - 190, 230, 260, lamp.WithAlpha(0.42f));
        Spire(Middle, 50, 215, 0.8f);
        foreach (var side in (float[])[-1, 1])
        {
            for (var storey = 3; storey >= 0; storey--)
            {
                var edge = Middle + side * (86 + storey * 84);
                var top = Floor - (storey + 1) * Storey;
                var nearness = 0.86f - storey * 0.07f;
                // One width serves both sides and reaches the picture's edge: storey 3 begins 338
                // from the middle, which leaves 302, counted from 0 on one side and from 978 on
                // the other.
                var left = side < 0 ? 0 : edge;
                // Dome takes no height, so the whole sketch is moved up to the gallery's top while
                // it draws.
                sketch.Shifted(0, top - Floor, () => Dome(edge + side * 34, 22, nearness));
                sketch.Bar(left, top, Middle - MathF.Abs(edge - Middle), Storey + (storey == 0 ? Ground - Floor : 0), Stone(nearness));
                sketch.Bar(left, top, Middle - MathF.Abs(edge - Middle), 2, lamp.WithAlpha(0.3f));
                for (var along = 26f; along < 420; along += 38)
                {
                    // The light fades with the distance and is almost gone at the last niche, 406
                    // along. The loop has to end before 430, where the factor reaches 0.
                    var light = lamp.WithAlpha(Between(0.3f, 0.8f) * (1 - along / 430));
                    sketch.Fill(SKRect.Create(edge + side * along - 8, top + 15, 16, 30), light, 8);
                }
            }
        }
    }

    /// <summary>Huts on stilts along a footbridge, the headman's in the middle.</summary>
    void Village()
    {
        sketch.Bar(Middle - 420, Floor - 4, 840, 4, Stone(0.8f));
        // The outermost huts stand at most 382 from the middle with a half of 33, so their
        // platforms still end within the bridge's 420.
        foreach (var (away, half, nearness) in (ReadOnlySpan<(float, float, float)>)[(370, 30, 0.62f), (270, 42, 0.7f), (150, 52, 0.78f)])
            foreach (var side in (float[])[-1, 1])
                Hut(Middle + side * (away + Between(-12, 12)), half * Between(0.85f, 1.1f), roofs: 1, nearness);
        Hut(Middle, 78, roofs: 3, 0.88f);
        Door();
    }

    void Hut(float x, float half, int roofs, float nearness)
    {
        for (var post = -2; post <= 2; post++) sketch.Bar(x + post * half * 0.45f - 1.5f, Floor, 3, Ground - Floor + 6, Stone(nearness));
        sketch.Bar(x - half * 1.15f, Floor - 3, half * 2.3f, 6, Stone(nearness));
        var floor = Floor;
        // Each pass sets a smaller storey on the roof of the last. For a half of 78 and three
        // roofs, the storeys begin 0, 113 and 190 above Floor, and the last ridge lies at about
        // 269.
        for (var roof = 0; roof < roofs; roof++, half *= 0.68f)
        {
            var eaves = floor - half * 0.9f;
            var reach = half * 1.5f;
            sketch.Bar(x - half, eaves, half * 2, floor - eaves + 8, Stone(nearness));
            // This has to come before floor moves up to the ridge, for it needs the middle of this
            // storey's own walls.
            Windows(x, half, (eaves + floor) / 2 + 4);
            floor = eaves - half * (roof == roofs - 1 ? 1.3f : 0.55f);
            var ridge = floor;
            // The last roof closes almost to a point. A lower one stays flat on top, 0.6 of its
            // half to each side, and the next storey's walls, at 0.68, cover that flat.
            var neck = roof == roofs - 1 ? 1 : half * 0.6f;
            Shape(Stone(nearness + 0.06f), path =>
            {
                path.MoveTo(x - reach, eaves + 4);
                path.QuadTo(x - reach * 0.45f, eaves - 10, x - neck, ridge);
                path.LineTo(x + neck, ridge);
                path.QuadTo(x + reach * 0.45f, eaves - 10, x + reach, eaves + 4);
            });
            foreach (var side in (float[])[-1, 1]) Spark(x + side * reach * 0.92f, eaves + 12, 2);
        }
    }
}

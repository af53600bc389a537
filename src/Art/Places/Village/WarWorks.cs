/*
 * Builds a keep, a fence, a pyre and a standing stone, each with a simple solid shape and one form
 * drawn through Works.Raise. The keep and the menhir also give boxes to GivesWay.Past. Patterns
 * come from loop counters instead of chance, so each build turns out the same.
 */
namespace Diya.Art;

/// <summary>The works of armies: a keep, stakes, a pyre and a menhir.</summary>
static class WarWorks
{
    static readonly Colour stone = new(0.6f, 0.52f, 0.48f), timber = new(0.34f, 0.24f, 0.17f);

    /// <summary>A square tower with battlements and a kiosk on each corner.</summary>
    [Template("Places/Keep")]
    static void Keep(SceneObject keep)
    {
        const float Half = 4, Top = 12, Footing = -5;
        (Vector3 Min, Vector3 Max) walls = (new(-Half - 0.5f, Footing, -Half - 0.5f), new(Half + 0.5f, Top, Half + 0.5f));
        keep.Solid(walls.Min, walls.Max);
        Works.Raise(keep, stone, (0, static works =>
        {
            works.Walls.Block(new(-Half - 0.5f, Footing, -Half - 0.5f), new(Half + 0.5f, 2.4f, Half + 0.5f));
            works.Walls.Block(new(-Half, 2.4f, -Half), new(Half, Top, Half), top: false);
            works.Carved.Block(new(-Half - 0.6f, Top, -Half - 0.6f), new(Half + 0.6f, Top + 1.2f, Half + 0.6f), bottom: true);
            // Builds one side and one corner; the four turns make the rest. The merlons stand
            // flush with the ledge's outer edge at 4.6.
            works.AllRound(4, () =>
            {
                works.Kiosk(new(Half - 0.5f, Top + 1.2f, Half - 0.5f), 1, 3);
                foreach (var x in (float[])[-1.6f, 0, 1.6f])
                {
                    works.Walls.Block(new(x - 0.5f, Top + 1.2f, -Half - 0.6f), new(x + 0.5f, Top + 2, -Half));
                    works.Niche(new(x * 1.4f, x == 0 ? 4.5f : 8.5f, -Half - 0.02f), 0.3f, 1.3f);
                }
            });
        }));
        GivesWay.Past(keep, keep.Child("Form 0"), walls);
    }

    /// <summary>A fence of crossed, sharpened trunks along X.</summary>
    [Template("Places/Stakes")]
    static void Stakes(SceneObject fence)
    {
        const float Half = 3;
        fence.Bar(new(-Half, -1, -0.5f), new(Half, 2, 0.5f));
        Works.Raise(fence, stone, (0, static works =>
        {
            works.Plain.Paint(timber).Board(new(0, 0.75f, 0), new(2 * Half + 0.4f, 0.22f, 0.22f));
            for (var i = 0; i <= 8; i++)
            {
                // Even trunks lean one way and odd ones the other, which makes the crossing. As 7
                // and 9 share no factor, the nine trunks get nine different tilts from -4 to 4:
                // the first three are -4, 3 and 1. Leaning by 42 degrees, the tips reach about
                // 1.94, just under the bar's top of 2.
                var lean = Quaternion.FromAngles(i % 2 == 0 ? 42 : -42, 0, i * 7 % 9 - 4);
                works.Plain.Lathe(Matrix.From(new(i * Half / 4 - Half, 0.75f, 0), lean, Vector3.One), 5, (-1.8f, 0.11f), (1.1f, 0.1f), (1.6f, 0));
            }
        }));
    }

    [Template("Places/Pyre")]
    static void Pyre(SceneObject pyre)
    {
        const int Layers = 5;
        pyre.Post(1.2f, 3);
        Works.Raise(pyre, stone, (0, static works =>
        {
            // Each layer lies across the one below, 0.3 higher and darker, down to 0.4 of the
            // colour at the top. Turned runs the lambda at once; if it were kept for later, it
            // would see layer at its final 5.
            for (var layer = 0; layer < Layers; layer++)
                works.Turned(layer * 90, () =>
                {
                    foreach (var z in (float[])[-0.75f, 0.75f])
                        works.Plain.Paint(timber * (1 - 0.15f * layer)).Board(new(0, layer * 0.3f, z), new(2.4f, 0.3f, 0.3f));
                });
        }));
        Lamps.Fire(pyre.Child("Flame"), Vector3.Up * 0.9f, height: 2.4f, light: 1.5f);
    }

    /// <summary>A standing stone with a gilt band, older than any of the gods' quarrels.</summary>
    [Template("Places/Menhir")]
    static void Menhir(SceneObject menhir)
    {
        menhir.Post(0.9f, 6);
        Works.Raise(menhir, new(0.46f, 0.47f, 0.55f), (0, static works =>
        {
            works.Walls.Pillar(Vector3.Zero, 5, (-2, 1.15f), (1.5f, 1.05f), (5.2f, 0.7f), (6.4f, 0));
            // The stone's radius is about 0.85 at 3.6 and 0.82 at 3.9, so the band stands out by
            // some 0.07. It has the same five sides as the stone, to follow its faces.
            works.Gilt.Lathe(Vector3.Zero, 5, (3.6f, 0.92f), (3.9f, 0.89f));
        }));
        GivesWay.Past(menhir, menhir.Child("Form 0"), (new(-0.8f, -1, -0.8f), new(0.8f, 5.6f, 0.8f)));
    }
}

/*
 * Builds a stupa and a bell frame, each in three steps: one plain solid box, the drawn shapes
 * through Works.Raise, and closer boxes for GivesWay.Past. Works.Raise names its first form Form
 * 0, so the child asked for afterwards has to keep that name. The pairs given to Lathe are a
 * height and a radius.
 */
namespace Diya.Art;

/// <summary>The buildings of the monks on the mountain.</summary>
static class Monastery
{
    static readonly Colour whitewash = new(0.93f, 0.9f, 0.84f), stone = new(0.72f, 0.66f, 0.62f), lacquer = new(0.5f, 0.13f, 0.12f);

    /// <summary>A white dome on two terraces, under a gilt spire of rings.</summary>
    [Template("Places/Stupa")]
    static void Stupa(SceneObject stupa)
    {
        const float Half = 5, Foot = 2.2f, Dome = 6.6f;
        stupa.Solid(new(-Half, -2, -Half), new(Half, Dome, Half));
        Works.Raise(stupa, stone, (0, static works =>
        {
            works.Terrace(new(-Half, -2, -Half), new(Half, 1.1f, Half));
            works.Carved.Block(new(-4.3f, 1.1f, -4.3f), new(4.3f, Foot, 4.3f));
            works.Plain.Paint(whitewash).Lathe(Vector3.Zero, 20, (Foot, 3.7f), (3.4f, 3.95f), (4.7f, 3.6f), (5.8f, 2.6f), (Dome, 0.9f));
            works.Plain.Paint(lacquer).Block(new(-0.95f, Dome - 0.3f, -0.95f), new(0.95f, Dome + 1.2f, 0.95f));
            // Ring 0 has a radius of 1.1 at height 7.8, ring 6 one of 0.38 at 11.4. Seven steps of
            // 0.6 end at 12, which is Dome + 5.4, where the finial starts; another count or step
            // needs another finial height.
            for (var ring = 0; ring < 7; ring++)
                works.Gilt.Lathe(Vector3.Up * (Dome + 1.2f + 0.6f * ring), 10, (0, 0.3f), (0.12f, 1.1f - 0.12f * ring), (0.6f, 0.25f));
            works.Gilt.Lathe(Vector3.Up * (Dome + 5.4f), 8, (0, 0.25f), (0.4f, 0.36f), (1.5f, 0));
            works.AllRound(4, () =>
            {
                for (var x = -4; x <= 4; x++) works.Niche(new(x, 0.3f, -Half - 0.02f), 0.15f, 0.5f);
            });
        }));
        GivesWay.Past(stupa, stupa.Child("Form 0"), (new(-Half, -2, -Half), new(Half, Foot, Half)), (new(-3.8f, Foot, -3.8f), new(3.8f, Dome, 3.8f)));
    }

    /// <summary>A great bell in a frame of red posts. The way under it runs along Z.</summary>
    [Template("Places/GreatBell")]
    static void GreatBell(SceneObject bell)
    {
        const float Half = 2.2f, Beam = 5;
        bell.Solid(new(-Half - 0.25f, 0, -1.1f), new(Half + 0.25f, Beam, 1.1f));
        Works.Raise(bell, stone, (0, static works =>
        {
            var frame = works.Plain.Paint(lacquer);
            // Centred at 2 and 6 long, a post runs from 1 below the ground to the middle of the
            // beam at 5.
            foreach (var x in (float[])[-Half, Half]) frame.Board(new(x, Beam / 2 - 0.5f, 0), new(0.45f, Beam + 1, 0.45f));
            frame.Board(new(0, Beam, 0), new(2 * Half + 1.6f, 0.45f, 0.6f));
            works.Carved.Block(new(-Half - 1.1f, Beam + 0.22f, -0.7f), new(Half + 1.1f, Beam + 0.6f, 0.7f), bottom: true);
            // The profile starts on the axis at 1.6, above the rim at 1.4, which closes the mouth
            // from below. Its last pair is the thin stem up to the beam.
            works.Gilt.Lathe(Vector3.Zero, 14, (1.6f, 0), (1.4f, 1.3f), (1.8f, 1.05f), (3.4f, 0.9f), (4, 0.55f), (4.2f, 0.12f), (Beam, 0.1f));
        }));
        const float Post = 0.25f;
        GivesWay.Past(bell, bell.Child("Form 0"), (new(-1.1f, 1.4f, -1.1f), new(1.1f, Beam, 1.1f)),
            (new(-Half - Post, 0, -Post), new(-Half + Post, Beam, Post)), (new(Half - Post, 0, -Post), new(Half + Post, Beam, Post)));
    }
}

/*
 * Puts the pavilion together from a floor, an arch and two lamps, as children of the object it is
 * given. Works.Raise runs the drawing methods, which measure from the pavilion's own place with
 * the floor's top at 0. The floor has two forms that share Ground, and only one of them carries
 * the lotus.
 */
namespace Diya.Art;

/// <summary>The pavilion in the lake: a round floor, a lotus of stone, two lamps, and an arch that opens to the water along +Z.</summary>
static class Pavilion
{
    /// <summary>
    /// The pillars' profile in Arch ends at a plain 7, so it has to change together with Top.
    /// </summary>
    const float ArchAt = 4.8f, Top = 7, Thick = 0.42f;

    static readonly Colour stone = new(0.50f, 0.41f, 0.42f);

    public static void Build(SceneObject pavilion)
    {
        Works.Raise(pavilion.Child("Floor"), stone, (26, works =>
        {
            Ground(works);
            works.Lotus();
        }), (0, Ground));
        Works.Raise(pavilion.Child("Arch"), stone, (0, Arch));
        foreach (var side in (float[])[-1, 1])
        {
            var lamp = pavilion.Child(side < 0 ? "Left lamp" : "Right lamp");
            lamp.LocalPosition = new(side * 2.5f, 0, 0.9f);
            Lamps.Standing(lamp);
        }
    }

    static void Ground(Works works)
    {
        works.Floor.Slab(28, _ => 5.4f, -2.5f, 0);
        // At the arch the round floor is only about 2.5 wide to each side, while the wall reaches
        // 4.2, so this block carries the rest. Its top is 0.001 higher, lest the two floors
        // flicker where they overlap.
        works.Floor.Block(new(-5, -2.5f, ArchAt - 1), new(5, 0.001f, ArchAt + 1.1f));
    }

    static void Arch(Works works)
    {
        new CuspedArch(HalfOpening: 2.35f, Spring: 3.1f, HalfWall: 4.2f, Top, Thick).Build(works.Walls, ArchAt);
        foreach (var side in (float[])[-1, 1])
        {
            // Pillars before the wall, with rings of carving.
            works.Walls.Pillar(new(side * 3.5f, 0, ArchAt - Thick), 10, (0, 0.5f), (0.4f, 0.5f), (0.5f, 0.34f), (2.0f, 0.32f),
                (2.1f, 0.40f), (2.25f, 0.32f), (4.4f, 0.32f), (4.5f, 0.42f), (4.7f, 0.32f), (6.4f, 0.34f), (6.6f, 0.5f), (7, 0.52f));
        }
        // The ledges stand out beyond what is under them and so need undersides; the carved band
        // between them rests on the lower one and has none.
        works.Walls.Block(new(-4.6f, Top, ArchAt - 0.7f), new(4.6f, Top + 0.3f, ArchAt + 0.7f), bottom: true);
        works.Carved.Block(new(-4.2f, Top + 0.3f, ArchAt - 0.5f), new(4.2f, Top + 1.0f, ArchAt + 0.5f));
        works.Walls.Block(new(-4.5f, Top + 1.0f, ArchAt - 0.65f), new(4.5f, Top + 1.2f, ArchAt + 0.65f), bottom: true);
        foreach (var x in (float[])[-3, 0, 3]) works.Kiosk(new(x, Top + 1.2f, ArchAt), 0.62f, x == 0 ? 2.2f : 1.6f);
    }
}

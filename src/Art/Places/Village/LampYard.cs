/*
 * Builds a walled yard from one list of boxes. Build fills it with the back wall and, for each
 * side, a door jamb, a front wall and a side wall. It then uses each box three times: as a solid,
 * as drawn wall with coping, and as a box for GivesWay.Past. A wall changed in the list therefore
 * changes in all three.
 */
namespace Diya.Art;

/// <summary>A small walled yard with a shrine between two lamps. Its origin is the doorway, which faces along +Z and takes a door.</summary>
static class LampYard
{
    const float Half = 4, Deep = 8, Thick = 0.5f, Top = 2.8f, Footing = -1;
    const float Doorway = DoorModels.Half, Lintel = DoorModels.Height;

    static readonly Colour stone = new(0.70f, 0.58f, 0.50f);

    [Template("Places/LampYard")]
    static void Build(SceneObject yard)
    {
        List<(Vector3 Min, Vector3 Max)> walls = [(new(-Half, Footing, -Deep - Thick), new(Half, Top, -Deep))];
        foreach (var side in (float[])[-1, 1])
        {
            walls.Add(Between(side * Doorway, side * (Doorway + 0.9f), Lintel, -0.45f, 0.45f));
            walls.Add(Between(side * (Doorway + 0.9f), side * Half, Top, -Thick / 2, Thick / 2));
            walls.Add(Between(side * Half, side * (Half + Thick), Top, -Deep - Thick, Thick / 2));
            TempleTown.Put(yard, $"Inner lamp {side}", new(side * 2.2f, 0, -Deep + 2.6f), 0, static lamp => Lamps.Standing(lamp));
            TempleTown.Put(yard, $"Outer lamp {side}", new(side * 3.2f, 0, 1.6f), 0, static lamp => Lamps.Standing(lamp));
        }
        foreach (var (min, max) in walls) yard.Solid(min, max);
        // The shrine is not in the list, so it gets a solid of its own, 2.4 deep from the back
        // wall, around the one drawn at Z -6.7.
        yard.Solid(new(-1, Footing, -Deep), new(1, Top, -Deep + 2.4f));

        Works.Raise(yard.Child("Walls"), stone, (0, works =>
        {
            foreach (var (min, max) in walls)
            {
                works.Walls.Block(min, max);
                works.Carved.Block(new(min.X - 0.08f, max.Y, min.Z - 0.08f), new(max.X + 0.08f, max.Y + 0.2f, max.Z + 0.08f), bottom: true);
            }
            works.Carved.Block(new(-Doorway - 1.1f, Lintel, -0.6f), new(Doorway + 1.1f, Lintel + 0.7f, 0.6f), bottom: true);
            works.Kiosk(new(0, Lintel + 0.7f, 0), 0.5f, 1.5f);
            works.Shrine(new(0, 0, -Deep + 1.3f), 0.9f, 4.2f, 7, isFar: false);
        }));
        GivesWay.Past(yard, yard.Child("Walls"), [.. walls]);
    }

    /// <summary>
    /// With side at -1 the side wall comes in as -4 and -4.5; Min and Max put -4.5 first, so that
    /// the corners stay sorted.
    /// </summary>
    static (Vector3, Vector3) Between(float x, float otherX, float top, float back, float front) =>
        (new(MathF.Min(x, otherX), Footing, back), new(MathF.Max(x, otherX), top, front));
}

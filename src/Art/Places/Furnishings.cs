/*
 * Fits out single objects for other scenes: lamps and the lit boat are left to the builders they
 * share with larger places, and only the shrine is raised here.
 */
namespace Diya.Art;

/// <summary>Single pieces of the lake people's places, for scenes that are put together elsewhere.</summary>
static class Furnishings
{
    [Template("Places/StandingLamp")]
    static void StandingLamp(SceneObject lamp) => Lamps.Standing(lamp);

    [Template("Places/FloatingLamp")]
    static void FloatingLamp(SceneObject lamp) => Lamps.Floating(lamp);

    [Template("Places/Boat")]
    static void Boat(SceneObject boat) => Boats.Moor(boat, lit: true);

    [Template("Places/Shrine")]
    static void Shrine(SceneObject shrine)
    {
        const float Half = 1.6f, High = 7;
        Works.Raise(shrine, new(0.46f, 0.39f, 0.40f), (0, works => works.Shrine(Vector3.Zero, Half, High, 9, isFar: false)));
        // The shrine's outline, 3.2 wide, from 1 below its foot up to 7.
        GivesWay.Past(shrine, shrine.Child("Form 0"), (new(-Half, -1, -Half), new(Half, High, Half)));
    }
}

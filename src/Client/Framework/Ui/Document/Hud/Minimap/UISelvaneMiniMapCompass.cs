using Qel;

namespace Selvane;

/// <summary>
/// The letters of the four winds, which pass by as the map turns with the player. The one that is up stands in the middle. Round a map
/// that is round they stand along its rim.
/// </summary>
public sealed class UISelvaneMiniMapCompass : ListeningComponent
{
    /// <summary>In layout units: a letter farther out would be cut off.</summary>
    const int Room = 145;
    /// <summary>From the rim, in layout units.</summary>
    const float Inside = 24;

    Element[] letters = [];
    (int Heading, bool IsRound) shown;

    /// <summary>How far N, E, S and W stand from the middle at a heading in degrees, in layout units.</summary>
    public static float[] PlacesAt(int heading)
    {
        var grade = heading <= 180 ? heading : heading - 360;
        return [-2 * grade, 180 - 2 * grade, 360 - 2 * heading, 540 - 2 * heading];
    }

    protected override void Listen(Wiring wiring)
    {
        var strip = Get<Document>()!.Root!.Need("Compass");
        letters = [.. "NESW".Select(letter => strip.Need($"{letter}"))];
        shown = (-1, false);
    }

    protected override void OnLateFrame()
    {
        if (Get<UISelvaneMiniMap>() is not { } map) return;
        var heading = (int)Maths.Repeat(map.View.Yaw, 360);
        if ((heading, map.IsRound) == shown) return;
        shown = (heading, map.IsRound);
        if (map.IsRound) StandRound(map.View.Radius - Inside, heading);
        else PassBy(heading);
    }

    void PassBy(int heading)
    {
        foreach (var (letter, place) in letters.Zip(PlacesAt(heading)))
            (letter.Displayed, letter.Style.Translate) = (Math.Abs(place) <= Room, new Vector2(place, 0));
    }

    void StandRound(float radius, int heading)
    {
        foreach (var (wind, letter) in letters.Index())
        {
            var (sin, cos) = MathF.SinCos((90 * wind - heading) * Maths.Radians);
            letter.Style.Translate = new Vector2(sin, -cos) * radius;
            letter.Displayed = true;
        }
    }
}

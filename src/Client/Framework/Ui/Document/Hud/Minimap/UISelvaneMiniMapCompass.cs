using Qel;

namespace Selvane;

/// <summary>The letters of the four winds, which pass by as the player turns. The one that the player faces stands in the middle.</summary>
public sealed class UISelvaneMiniMapCompass : ListeningComponent
{
    /// <summary>In layout units: a letter farther out would be cut off.</summary>
    const int Room = 145;

    Element[] letters = [];
    int shown = -1;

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
        shown = -1;
    }

    protected override void OnLateFrame()
    {
        if (QelSafeClient.Player?.SceneObject.Live() is not { } player) return;
        var heading = (int)Maths.Repeat(player.Angles.Y, 360);
        if (heading == shown) return;
        shown = heading;
        foreach (var (letter, place) in letters.Zip(PlacesAt(heading))) (letter.Displayed, letter.Style.Translate) = (Math.Abs(place) <= Room, new Vector2(place, 0));
    }
}

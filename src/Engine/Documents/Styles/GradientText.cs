/*
 * Turns the text of a linear or radial gradient into a picture. Read splits it at commas, takes an
 * optional first part as direction or centre, and hands the rest to Stops, which gives each colour
 * a place. Fewer than two colours raise a FormatException, while an unknown name gives null before
 * any stop is read.
 */
namespace Diya;

/// <summary>Reads the gradients of style sheets.</summary>
static class GradientText
{
    /// <summary>Null when the name is not that of a gradient.</summary>
    public static Picture? Read(string name, string inside)
    {
        var parts = StyleText.Split(inside, ',');
        if (parts.Length == 0) return null;
        var first = parts[0];
        // A first part counts as a colour when it starts with # or transparent; any other is read
        // as the angle or centre.
        var hasShape = !first.StartsWith('#') && !first.StartsWith("transparent");
        var stops = hasShape ? parts[1..] : parts;
        return name switch
        {
            "linear-gradient" => GradientPicture.Linear(hasShape ? Angle(first) : 180, Stops(stops)),
            "radial-gradient" => GradientPicture.Radial(hasShape ? Centre(first) : new(0.5f, 0.5f), Stops(stops)),
            _ => null,
        };
    }

    /// <summary>
    /// 0 points up and angles grow clockwise, so the 180 used when none is given runs downwards.
    /// </summary>
    static float Angle(string text) => text switch
    {
        "to top" => 0,
        "to right" => 90,
        "to bottom" => 180,
        "to left" => 270,
        _ => StyleText.Degrees(text),
    };

    /// <summary>"at 50% 100%", with or without the word ellipse before it.</summary>
    static Vector2 Centre(string text)
    {
        var at = text.IndexOf("at ", StringComparison.Ordinal);
        if (at < 0) return text == "ellipse" ? new(0.5f, 0.5f) : throw StyleText.Not(text, "a place such as \"at 50% 100%\"");
        // Measured against an area of 1 by 1, per cents become shares: "50% 100%" gives (0.5, 1).
        return StyleText.Position(text[(at + 3)..]).Of(Vector2.One);
    }

    static GradientStop[] Stops(string[] texts)
    {
        if (texts.Length < 2) throw new FormatException("a gradient needs two colours or more");
        var colours = new Colour[texts.Length];
        var places = new float[texts.Length];
        Array.Fill(places, float.NaN);
        for (var i = 0; i < texts.Length; i++)
        {
            var parts = StyleText.Split(texts[i]);
            colours[i] = StyleText.Colour(parts[0]);
            if (parts.Length > 1) places[i] = StyleText.Share(parts[1]);
        }
        if (float.IsNaN(places[0])) places[0] = 0;
        // With the last place settled, the search below finds a next one for every gap.
        if (float.IsNaN(places[^1])) places[^1] = 1;
        for (var i = 1; i < places.Length; i++)
        {
            if (!float.IsNaN(places[i])) continue;
            // Stops without a place spread evenly up to the next one that has one.
            var next = Array.FindIndex(places, i, place => !float.IsNaN(place));
            // The place before is already filled, as the loop runs forwards: 0, ?, ?, 1 gives 0 +
            // 1/3, then 1/3 + (2/3)/2 = 2/3.
            places[i] = places[i - 1] + (places[next] - places[i - 1]) / (next - i + 1);
        }
        // A transparent stop takes its neighbour's colour at alpha 0, so that only the opacity
        // changes between them.
        for (var i = 0; i < colours.Length; i++)
            if (texts[i].StartsWith("transparent")) colours[i] = colours[i > 0 ? i - 1 : 1].WithAlpha(0);
        return [.. colours.Zip(places, (colour, place) => new GradientStop(place, colour))];
    }
}

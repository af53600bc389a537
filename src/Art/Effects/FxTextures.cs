/*
 * Paints the pictures of effects when Resources is asked for a path in the folder. Register cuts
 * the folder off, and Paint looks the name up in the table and draws its figure, one of those in
 * FxFigures, into the alpha. Where Paint gives null, StandIn picks another name and paints that
 * instead.
 */
using static Diya.Art.FxFigures;

namespace Diya.Art;

/// <summary>
/// The pictures of staged effects, as "Fx/Textures/Point". They are white and differ only in their alpha, so any colour can be given to them.
/// A name that is not known gets one of the plain ones, always the same.
/// </summary>
static class FxTextures
{
    const string Folder = "Fx/Textures/";

    /// <summary>Those that cover metres of ground have the most texels.</summary>
    static readonly (int Side, Brightness Figure, string Names)[] known =
    [
        (32, Dot, "Point Alare1 PranaP"),
        (64, Haze, "Light Alare4"),
        (64, Star(4), "Alare3 Flare6 tSP2"),
        (64, Star(6), "Alare5 Alare2"),
        (128, Star(8), "Flare7"),
        (128, Rays, "RaysOfLight Steaks"),
        (128, Ring, "ZurorudRing"),
        (128, CloudRing, "EcloudRing"),
        (128, ArrowRing, "ArrowRing"),
        (128, Bubble, "Bubble"),
        (128, Swirl, "Swirl2 ww3"),
        (256, Mandala(8), "ZurorudC zurorud4"),
        (256, Mandala(12), "ZurorudE zurorud5 ZurorudJ"),
        (256, Yantra(3), "MagicWord6"),
        (256, Yantra(4), "MagicWord4"),
        (64, Streak, "tLine tLightBar windstreak"),
        (64, Blaze, "Agnew6 FireBlue FireYellow"),
        (64, Smoke, "CloudStars Spirit Spirit2"),
        (64, Crystal, "IceTex"),
        (128, Lightning(1), "LighteningDraw"),
        (64, Lightning(2), "Sizzling sizzling2 SizzlingRed"),
        (64, Curtain, "Waterfall2 GradientPlane"),
        (64, Feather, "wing wing2"),
        (128, Crescent, "Crescent"),
        (64, Drop, "Drop"),
        (64, Chevron(1), "Rise"),
        (64, Chevron(-1), "Sink"),
        (64, Link, "Link"),
        (64, Zed, "Sleep"),
    ];

    /// <summary>
    /// Each must also be a name in the table above, or StandIn would return null. Changing their
    /// number or order changes which one an unknown name gets.
    /// </summary>
    static readonly string[] standIns = ["Point", "Light", "Alare3", "Alare5", "CloudStars", "ZurorudRing"];

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Folder, path => Paint(path[Folder.Length..]) ?? StandIn(path[Folder.Length..]));

    static Texture? Paint(string name)
    {
        // Whole names are compared, whatever their case. If none fits, the entry is a default one,
        // whose figure is null.
        var (side, figure, _) = known.FirstOrDefault(entry => entry.Names.Split(' ').Contains(name, StringComparer.OrdinalIgnoreCase));
        if (figure is null) return null;
        var pixels = new byte[side * side * 4];
        Array.Fill(pixels, byte.MaxValue);
        // Only each fourth byte, the alpha, is overwritten. Figures are asked at the middle of a
        // pixel: with a side of 32, x runs from -0.97 to 0.97. They may give less than 0 or more
        // than 1, hence the clamp before the cast.
        for (var i = 0; i < side * side; i++)
            pixels[i * 4 + 3] = (byte)(255 * Maths.Clamp01(figure((i % side * 2 + 1f) / side - 1, (i / side * 2 + 1f) / side - 1)));
        var texture = Texture.FromPixels(side, side, pixels);
        texture.Name = name;
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }

    static Texture? StandIn(string name)
    {
        // Summed by hand because string hash codes differ from run to run in .NET. The name "a"
        // gives 17 * 31 + 97 = 624, which leaves 0 when divided by 6, and so "Point".
        var other = standIns[name.ToLowerInvariant().Aggregate(17u, (sum, letter) => sum * 31 + letter) % standIns.Length];
        Log.Info($"There is no effect texture \"{name}\"; \"{other}\" stands in for it.");
        return Paint(other);
    }
}

using static System.MathF;

namespace Diya.Art;

/// <summary>The materials that mark an area on the ground. Their pictures repeat around it, and reach from its middle to its rim.</summary>
static class IndicatorPictures
{
    const string Folder = "Indicators/";
    const int Around = 32, Outwards = 256;

    /// <summary>Makes up for the game, which dims both an indicator's particles and its materials to a third.</summary>
    const float Intensity = 7.5f;

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Folder, static path => path[Folder.Length..] switch
    {
        "Fangs" => Adding(Fangs),
        "Wave" => Adding(static (_, radius) => 0.3f * Pow(radius, 12) * Edge(radius, 1, 0.03f)),
        _ => null,
    });

    /// <param name="beside">From the middle of a fang, 0, to the middle of the gap, 1.</param>
    static float Fangs(float beside, float radius)
    {
        var line = Edge(Abs(radius - 0.98f), 0.014f, 0.007f);
        var fang = Edge(beside, (radius - 0.85f) * 4.5f, 0.08f);
        var fill = 0.07f + 0.2f * Pow(radius, 5);
        return line + (fill + 0.55f * fang) * Edge(radius, 0.975f, 0.005f);
    }

    /// <summary>1 well below the edge, 0 from it on.</summary>
    static float Edge(float value, float edge, float soft) => Maths.Clamp01((edge - value) / soft);

    static Material Adding(Func<float, float, float> brightness)
    {
        var pixels = new byte[Around * Outwards * 4];
        Array.Fill(pixels, byte.MaxValue);
        for (var i = 0; i < Around * Outwards; i++)
            pixels[i * 4 + 3] = (byte)(255 * Maths.Clamp01(brightness(Abs((i % Around * 2 + 1f) / Around - 1), i / Around / (Outwards - 1f))));
        var material = new Material("OFX/FX") { Name = "Indicator", MainTexture = Texture.FromPixels(Around, Outwards, pixels) };
        material.Set("_SrcBlend", 1);
        material.Set("_DstBlend", 1);
        material.Set("_Intensity", Intensity);
        return material;
    }
}

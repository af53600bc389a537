namespace Diya.Art;

/// <summary>The lights that an orb of prana is made of, and the material that adds them to what lies behind.</summary>
static class PranaLights
{
    const string Folder = "QelFx/";

    /// <summary>How bright each is at a point between -1 and 1.</summary>
    static readonly Dictionary<string, Func<Vector2, float>> shapes = new()
    {
        ["Alare3"] = static at => 0.7f * Bell(at.Length, 0.45f) + 0.3f * Bell(at.Length, 0.15f),
        ["Flare5Green"] = static at => 0.5f * Bell(at.Length, 0.5f) + Bell(at.Length, 0.2f),
        ["StarGreen"] = static at => Cross(at, 0.05f),
        ["SpikystarBW"] = static at => Cross(at, 0.035f) + 0.7f * Cross(new(at.X + at.Y, at.X - at.Y), 0.05f),
    };

    [OnLoad(LoadPhase.Reset, -500)]
    static void Offer()
    {
        Resources.AddMaker<Texture>(Folder, static path => shapes.TryGetValue(path[Folder.Length..], out var shape) ? Bake(shape) : null);
        Resources.AddMaker<Material>(Folder + "qel_prana_add", static _ =>
        {
            var adding = new Material("OFX/FX");
            adding.Set("_DstBlend", 1);
            return adding;
        });
    }

    static Texture Bake(Func<Vector2, float> shape)
    {
        var texture = Noise.Bake(64, (x, y) =>
        {
            var at = new Vector2(x * 2 - 1, y * 2 - 1);
            return Colour.White.WithAlpha(Maths.Clamp01(shape(at)) * Maths.Clamp01(4 * (1 - at.Length)));
        });
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }

    static float Cross(Vector2 at, float width) => (Bell(at.X, width) + Bell(at.Y, width)) * Bell(at.Length, 0.55f);

    static float Bell(float away, float width) => MathF.Exp(-away * away / (width * width));
}

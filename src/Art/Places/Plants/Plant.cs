namespace Diya.Art;

/// <summary>A kind of thing that a country has hundreds of: trees, grasses and stones.</summary>
/// <param name="Forms">How it is made for each distance up to which it is seen, the nearest first. Beyond the last it is left out.</param>
public sealed record Plant(string Name, Func<Material> Material, params (float Until, Action<Shape> Build)[] Forms)
{
    /// <summary>The radius of what people walk around; 0 for what they walk through.</summary>
    public float Girth { get; init; }
    /// <summary>The radius of the shade that it leaves on the ground.</summary>
    public float Shade { get; init; }
    /// <summary>The heights over the lake between which it grows.</summary>
    public (float From, float To) AboveWater { get; init; } = (0.35f, 45);

    /// <summary>Whether it is seen only from close by.</summary>
    public bool IsLow => Forms[^1].Until <= Grasses.Reach;

    public Mesh[] MakeMeshes() => [.. Forms.Select(form =>
    {
        var shape = new Shape();
        form.Build(shape);
        var mesh = shape.ToMesh(Name);
        // Bark takes its colour from the solid middle of the leaves' picture.
        mesh.Uv = [.. mesh.Uv.Select(static uv => uv == default ? Vector2.One / 2 : uv)];
        mesh.Colours = [.. mesh.Colours.Select(static colour => colour.WithAlpha(1))];
        return mesh;
    })];

    internal static Plant Named(string name, LandPalette palette) => name switch
    {
        "Mango" => Trees.Broad(name, 1, height: 10, spread: 4.6f, Colour.Parse("#1F3A22"), Colour.Parse("#5F8A3C")),
        "Sal" => Trees.Broad(name, 2, height: 15, spread: 4.4f, Colour.Parse("#1A3328"), Colour.Parse("#4A7A48")),
        "Flame tree" => Trees.Broad(name, 3, height: 8, spread: 5.2f, Colour.Parse("#5A3420"), Colour.Parse("#EE6A30")),
        "Blossom tree" => Trees.Broad(name, 4, height: 7, spread: 3.8f, Colour.Parse("#7A4A66"), Colour.Parse("#F6BCCB")),
        "Palm" => Trees.Palm(name),
        "Dead tree" => Trees.Dead(name),
        "Bush" => Trees.Bush(name, palette.Grass * 0.55f, palette.Grass * 1.25f),
        "Rock" => Rocks.Boulder(name, palette.Rock),
        "Grass" => Grasses.Tuft(name, 0.42f, palette.Grass * 0.85f, palette.DryGrass * 1.12f),
        "Fern" => Grasses.Fern(name, palette.Grass * 0.6f, palette.Grass * 1.3f),
        "Reed" => Grasses.Tuft(name, 1.5f, palette.Grass * 0.6f, palette.DryGrass) with { AboveWater = (-0.3f, 0.25f) },
        "Barley" => Grasses.Tuft(name, 0.9f, Colour.Parse("#96803C"), Colour.Parse("#EBCB78")),
        "Rice" => Grasses.Tuft(name, 0.65f, Colour.Parse("#437A30"), Colour.Parse("#A2CC58")),
        "Marigold" => Grasses.Flowers(name, palette.Grass, Colour.Parse("#FFA62B")),
        "Jasmine" => Grasses.Flowers(name, palette.Grass, Colour.Parse("#FFF4E4")),
        "Flax" => Grasses.Flowers(name, palette.Grass, Colour.Parse("#8C92F2")),
        _ => throw new InvalidDataException($"There is no plant \"{name}\"."),
    };
}

namespace Diya.Art;

/// <summary>The colours of a country. The usual ones are those of the green land around the lake.</summary>
public sealed class LandPalette
{
    public Colour Grass = Colour.Parse("#4F7238"), DryGrass = Colour.Parse("#8A9348");
    public Colour Earth = Colour.Parse("#9C7A56"), Sand = Colour.Parse("#BCA47C"), Rock = Colour.Parse("#7C6F6A");
}

namespace Selvane;

/// <summary>What portrait frames need.</summary>
public static partial class UTILS
{
    public static Colour ChangeColorAlpha(Colour colour, float alpha) => colour.WithAlpha(alpha);
}

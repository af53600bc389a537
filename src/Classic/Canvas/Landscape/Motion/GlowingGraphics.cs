namespace Qel;

/// <summary>Graphics that shine more or less brightly, each in the colour that it had at first.</summary>
sealed class GlowingGraphics(IEnumerable<CanvasGraphic> graphics)
{
    readonly (CanvasGraphic Graphic, Colour Own)[] all = [.. graphics.Select(static graphic => (graphic, graphic.Colour))];

    /// <param name="strength">0 leaves a share of the light.</param>
    public void Shine(float strength, float least)
    {
        foreach (var (graphic, own) in all) graphic.Live()?.Colour = own.WithAlpha(own.A * Maths.Lerp(least, 1, Maths.Clamp01(strength)));
    }
}

/*
 * Moves the edge each late frame to where the fill ends, hides it once the fill is down to
 * hideBelow, and tints it by how much is left.
 */
namespace Qel;

/// <summary>The bright edge where a bar ends. It pulses when little is left.</summary>
public sealed class QelPartyRowEdge : CanvasPart
{
    public CanvasPicture fill = null!, edge = null!;
    public float hideBelow = 0.004f, lowAt = 0.25f;
    /// <summary>In radians a second.</summary>
    public float pulseSpeed = 4.2f;
    public Colour normalColor = Colour.FromBytes(255, 246, 230), lowColor = Colour.FromBytes(255, 138, 90);

    const float PulseDepth = 0.45f;

    protected override void OnLateFrame()
    {
        var share = fill.FillAmount;
        edge.Object.Active = share > hideBelow;
        if (share <= hideBelow) return;
        edge.Box.LowerAnchor = edge.Box.LowerAnchor with { X = share };
        edge.Box.UpperAnchor = edge.Box.UpperAnchor with { X = share };
        // The sine is brought from −1..1 to 0..1 and then scaled by PulseDepth, so a low bar
        // swings between lowColor and 45 % of the way to normalColor.
        edge.Colour = share > lowAt
            ? normalColor
            : Colour.Lerp(lowColor, normalColor, (MathF.Sin((float)Clock.UnscaledTime * pulseSpeed) * 0.5f + 0.5f) * PulseDepth);
    }
}

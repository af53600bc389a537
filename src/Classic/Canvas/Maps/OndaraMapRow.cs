using static System.FormattableString;
using Qel;

namespace Selvane;

/// <summary>Somewhere that the map can lead to. A click pins it.</summary>
public sealed class OndaraMapRow : CanvasPart
{
    public CanvasPicture? swatch;
    public CanvasLabel? text, sub, dist;
    /// <summary>Marks the row that is pinned.</summary>
    public CanvasPicture? chosen;

    Destination? target;
    OndaraMinimap? minimap;

    public void Show(Destination target, Picture? portrait, Vector3 eye, OndaraMinimap minimap)
    {
        (this.target, this.minimap) = (target, minimap);
        swatch?.Picture = portrait ?? Picture.None;
        text?.Plain = target.Name;
        sub?.Plain = target.Sub;
        dist?.Text = Invariant($"{(target.World - eye).Flat.Length:F0}m");
        chosen?.Enabled = target.Key == minimap.Pinned?.Key;
    }

    public void Clicked()
    {
        if (target is not null) minimap?.SetPin(target);
    }
}

/*
 * Shows one cell of the map's list, either as a destination or as a heading, and turns a click on
 * a destination into the minimap's pin. The list may fill the same cell again with the other form,
 * so Show and ShowHeading both go through Dress, which sets the height and the visible parts for
 * either. A null target marks a heading, on which a click does nothing.
 */
using static System.FormattableString;
using Qel;

namespace Selvane;

/// <summary>Somewhere that the map can lead to, or the heading of those that follow. A click pins the place.</summary>
public sealed class OndaraMapRow : CanvasPart
{
    const float RowHeight = 60, HeadingHeight = 32;

    public CanvasPicture? swatch;
    public CanvasLabel? text, sub, dist, heading;
    /// <summary>Marks the row that is pinned.</summary>
    public CanvasPicture? chosen;
    /// <summary>All that a heading lacks.</summary>
    public List<SceneObject> ofPlaces = [];

    Destination? target;
    OndaraMinimap? minimap;

    public void Show(Destination target, Picture? portrait, Vector3 eye, OndaraMinimap minimap)
    {
        this.target = target;
        this.minimap = minimap;
        Dress(isHeading: false);
        swatch?.Picture = portrait ?? Picture.None;
        text?.Plain = target.Name;
        sub?.Text = RichText.Escape(OndaraMapWords.RowLine(target));
        dist?.Text = Invariant($"{(target.World - eye).Flat.Length:F0}m");
        // Compared by key, so the mark does not depend on the row and the pin holding the same
        // object.
        chosen?.Enabled = target.Key == minimap.Pinned?.Key;
    }

    public void ShowHeading(string title)
    {
        target = null;
        Dress(isHeading: true);
        heading?.Text = title;
        chosen?.Enabled = false;
    }

    public void Clicked()
    {
        if (target is not null) minimap?.SetPin(target);
    }

    void Dress(bool isHeading)
    {
        Box.Size = Box.Size with { Y = isHeading ? HeadingHeight : RowHeight };
        foreach (var part in ofPlaces) part.Active = !isHeading;
        heading?.Object.Active = isHeading;
        Get<CanvasButton>()?.Interactable = !isHeading;
    }
}

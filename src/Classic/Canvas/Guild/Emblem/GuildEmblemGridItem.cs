/*
 * Holds one cell of the emblem picker. Setup gives it a tile and what choosing it does, while the
 * picture waits for Draw, which the picker calls frame by frame.
 */
using Qel;

namespace Selvane;

/// <summary>A ground or a mark to choose, and its price.</summary>
public sealed class GuildEmblemGridItem : CanvasPart
{
    public CanvasPicture thumbnail = null!;
    public CanvasLabel badge = null!;
    public CanvasToggle select = null!;

    EmblemTiles.Tile? tile;
    Action? choose;

    public int Part => tile?.Id ?? 0;

    public void Setup(EmblemTiles.Tile tile, Action choose)
    {
        // A cell reused for another tile must lose its picture, or Draw would take the old one for
        // finished.
        if (this.tile != tile) thumbnail.Picture = null;
        this.tile = tile;
        this.choose = choose;
        badge.Text = $"{tile.Price}";
    }

    public void SetSelected(bool on) => select.SetSilently(on);
    public void Choose() => choose?.Invoke();

    /// <summary>False when its picture was there already.</summary>
    public bool Draw()
    {
        if (tile is null || thumbnail.Picture is not null) return false;
        // Without artwork Picture.None is set and the answer is still true, so the cell uses up
        // one of the frame's pictures.
        thumbnail.Picture = (tile.IsMark ? GuildEmblemSet.Active?.Symbol(tile.Id) : GuildEmblemSet.Active?.Background(tile.Id)) ?? Picture.None;
        return true;
    }
}

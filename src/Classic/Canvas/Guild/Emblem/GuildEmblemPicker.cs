using Qel;

namespace Selvane;

/// <summary>A ground, a mark and a colour to make an emblem of, with what it looks like and costs.</summary>
public sealed class GuildEmblemPicker : CanvasPart
{
    /// <summary>A picture is drawn when it is first asked for, so few of them are in one frame.</summary>
    const int PicturesAFrame = 4;
    const int MostGroundsAtFirst = 20, MostMarksAtFirst = 24, MostColoursAtFirst = 8;

    public SceneObject bgContent = null!, symContent = null!, colorRow = null!;
    public GuildEmblemGridItem itemTemplate = null!;
    public GuildEmblemSwatch swatchTemplate = null!;
    public GuildEmblemView preview = null!;

    /// <summary>A founder chooses among fewer.</summary>
    public bool isForFounders;

    readonly List<GuildEmblemGridItem> grounds = [], marks = [];
    readonly List<GuildEmblemSwatch> swatches = [];
    int faction = -1, background = 1, symbol = 1, colour;

    public event Action? Changed;

    public long Cost => GuildEmblemData.TotalCost(background, symbol);
    public string Emblem => GuildEmblemData.Encode(background, symbol, colour);

    static GuildSource Guild => CanvasGuildPanel.Guild;

    /// <summary>Offers the emblems that a guild of this faction may wear.</summary>
    public void Offer(int faction)
    {
        if (this.faction != faction)
        {
            this.faction = faction;
            Offer(grounds, bgContent, EmblemTiles.Grounds(faction), MostGroundsAtFirst);
            Offer(marks, symContent, EmblemTiles.Marks, MostMarksAtFirst);
            var shades = Guild.Palette(faction);
            swatches.Fit(colorRow, swatchTemplate, isForFounders ? Math.Min(shades.Count, MostColoursAtFirst) : shades.Count);
            foreach (var (place, (swatch, shade)) in swatches.Zip(shades).Index()) swatch.Setup(shade, () => Choose(ref colour, place));
        }
        if (!GuildEmblemData.IsBackgroundAllowed(background, faction)) background = 1;
        Refresh();
    }

    /// <summary>Begins with an emblem that is worn already, if there is one.</summary>
    public void Offer(int faction, string? worn)
    {
        if (!GuildEmblemData.TryParse(worn, out background, out symbol, out colour))
        {
            background = 1;
            symbol = 1;
            colour = 0;
        }
        Offer(faction);
    }

    protected override void OnFrame()
    {
        if (!Box.IsShown) return;
        var left = PicturesAFrame;
        foreach (var cells in (ReadOnlySpan<List<GuildEmblemGridItem>>)[grounds, marks])
            for (var i = 0; i < cells.Count && left > 0; i++)
                if (cells[i].Draw()) left--;
    }

    void Offer(List<GuildEmblemGridItem> cells, SceneObject grid, EmblemTiles.Tile[] tiles, int mostAtFirst)
    {
        cells.Fit(grid, itemTemplate, isForFounders ? Math.Min(tiles.Length, mostAtFirst) : tiles.Length);
        foreach (var (cell, tile) in cells.Zip(tiles)) cell.Setup(tile, () => Choose(ref tile.IsMark ? ref symbol : ref background, tile.Id));
    }

    void Choose(ref int part, int id)
    {
        part = id;
        Refresh();
    }

    void Refresh()
    {
        foreach (var cell in grounds) cell.SetSelected(cell.Part == background);
        foreach (var cell in marks) cell.SetSelected(cell.Part == symbol);
        foreach (var (place, swatch) in swatches.Index()) swatch.SetSelected(place == colour);
        preview.Apply(Guild.EmblemPreview(background, symbol, colour, faction));
        Changed?.Invoke();
    }
}

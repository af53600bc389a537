namespace Qel;

/// <summary>The map's picture, turned under the minimap's frame. Beyond the edge of the map it draws nothing.</summary>
public sealed class MapQuad : Element
{
    static readonly Colour MapTint = Colour.White.WithAlpha(0.86f), OverlayTint = Colour.White.WithAlpha(0.85f);

    readonly List<Vector2> outline = [], uncut = [];
    OndaraMapCoords? coords;
    MinimapView view;

    public MapQuad() => AddPaintStep(Draw);

    /// <summary>Shown in place of the map's own, such as one with names in another language.</summary>
    public Texture? Picture
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    public void Show(OndaraMapCoords map, MinimapView shown)
    {
        (coords, view) = (map, shown);
        Repaint();
    }

    void Draw(Brush brush)
    {
        if ((Picture ?? coords?.mapImage) is not { } picture || coords is null || view.Radius <= 2) return;
        var side = 2 * view.Radius;
        outline.Clear();
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(side, 0), new(side, side), new(0, side)])
            outline.Add(coords.WorldToMap(view.WorldAt(corner)));
        KeepWhere(static at => at.X);
        KeepWhere(static at => at.Y);
        KeepWhere(static at => 1 - at.X);
        KeepWhere(static at => 1 - at.Y);
        Fill(brush.Mesh(picture), MapTint);
        if (coords.overlayImageNoText is { } overlay) Fill(brush.Mesh(overlay), OverlayTint);
    }

    /// <summary>Cuts the outline along one edge of the map.</summary>
    void KeepWhere(Func<Vector2, float> depthInside)
    {
        uncut.Clear();
        uncut.AddRange(outline);
        outline.Clear();
        for (var i = 0; i < uncut.Count; i++)
        {
            var (from, to) = (uncut[i], uncut[(i + 1) % uncut.Count]);
            var (here, there) = (depthInside(from), depthInside(to));
            if (here >= 0) outline.Add(from);
            if (here >= 0 != there >= 0) outline.Add(Vector2.Lerp(from, to, here / (here - there)));
        }
    }

    void Fill(BrushMesh mesh, Colour tint)
    {
        foreach (var onMap in outline)
            if (mesh.Add(view.DiscPoint(coords!.MapToWorld(onMap)), tint, onMap) is >= 2 and var corner) mesh.Triangle(0, corner - 1, corner);
    }
}

namespace Qel;

/// <summary>The map's picture, turned under the minimap's frame.</summary>
public sealed class MapQuad : Element
{
    readonly MapSheet sheet = new();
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
        coords = map;
        view = shown;
        Repaint();
    }

    void Draw(Brush brush)
    {
        if (coords is not null && (Picture ?? coords.mapImage) is { } picture) sheet.Draw(brush, coords, view, picture);
    }
}

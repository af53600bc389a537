using Qel;

namespace Selvane;

// What lies under the marks.
public sealed partial class UISelvaneMiniMap
{
    public enum RenderType
    {
        /// <summary>The world itself, from above.</summary>
        RealTime,
        /// <summary>The picture of the map, where there is one.</summary>
        Picture,
    }

    /// <summary>A picture of the map with its names in one language.</summary>
    public sealed record MapLang(string name, Texture mapTexture);

    public RenderType m_Type = RenderType.Picture;
    /// <summary>In place of the map's own picture, while their language is spoken.</summary>
    public List<MapLang> MapTextures = [];

    LiveMap fromAbove = null!;
    MapGrid grid = null!;
    OndaraMapCoords? ground;

    /// <param name="t">Null for the map's own.</param>
    public void SetMapTexture(Texture? t) => mapImage.Picture = t;

    void WireGround(Wiring wiring)
    {
        fromAbove = new(Object);
        wiring.AtEnd(fromAbove.Forget);
        wiring.Event(EVENTS.UPDATE_LANGUAGE, ShowLanguage);
        ShowLanguage();
    }

    void ShowLanguage() => SetMapTexture(MapTextures.Find(static map => map.name == Translations.Current)?.mapTexture);

    void ShowGround(MinimapView view, float height)
    {
        var painted = m_Type == RenderType.Picture && MapChart.Current?.Coords is { mapImage: not null } coords ? coords : null;
        var isNew = painted is null && fromAbove.Cover(view, height);
        if (view == shown && ground == (painted ?? fromAbove.Coords) && !isNew) return;
        ground = painted ?? fromAbove.Coords;
        grid.Show(view);
        mapImage.Show(ground, view);
    }
}

/*
 * Keeps a mark on the minimap for each enabled item. Items enter a shared list when enabled, and
 * the map calls PlaceAll with its current view, which moves and scales every mark. A mark is made
 * at the first placing that finds a map, and dropped when the item is disabled.
 */
using Qel;

namespace Selvane;

/// <summary>Marks its object on the minimap. Beyond the edge the mark stays at it, and is smaller.</summary>
public sealed class UISelvaneMiniMapItem : Component
{
    /// <summary>The size at which the layout draws a mark.</summary>
    const float Usual = 20;

    static readonly List<UISelvaneMiniMapItem> all = [];

    Element? mark;
    UISelvaneMiniMap? map;

    public float Size { get; set; } = Usual;
    public float OffScreenSize { get; set; } = 10;
    public Element? Mark => mark;

    public Picture? Icon
    {
        get;
        set
        {
            // Before there is a mark the value only waits here; Make hands it over.
            field = value;
            mark?.Style.BackgroundImage = value;
        }
    }

    public Colour IconColor
    {
        get;
        set
        {
            field = value;
            mark?.Style.Tint = value;
        }
    } = Colour.White;

    /// <summary>Call once a frame.</summary>
    internal static void PlaceAll(MinimapView view, bool isRound)
    {
        // Nothing reached from Place may enable or disable an item, since changing the list during
        // this loop throws.
        foreach (var item in all) item.Place(view, isRound);
    }

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled()
    {
        all.Remove(this);
        mark?.RemoveFromParent();
        // Being null, it makes Place build a new mark once the item is enabled again.
        mark = null;
    }

    void Place(MinimapView view, bool isRound)
    {
        // Each scene has a map of its own.
        if (map.Live() is null || mark is null) Make();
        if (mark is null) return;
        var place = view.DiscPoint(Object.Position);
        // On a square map each axis is held by itself from 0 to twice the radius: with radius 210,
        // (500, 100) becomes (420, 100).
        var held = isRound ? WithinCircle(place, view.Radius) : Vector2.Min(Vector2.Max(place, default), Vector2.One * (2 * view.Radius));
        mark.Style.Translate = held;
        // A mark that was not moved is within the edge and gets Size; a held one gets
        // OffScreenSize, by default 10 / 20, half as large.
        mark.Style.Scale = Vector2.One * ((held == place ? Size : OffScreenSize) / Usual);
    }

    static Vector2 WithinCircle(Vector2 place, float radius)
    {
        var middle = Vector2.One * radius;
        var off = place - Vector2.One * radius;
        // With radius 100, (400, 500) is (300, 400) off the middle, 500 long; a fifth of that
        // gives (160, 180), on the rim in the same direction.
        return off.Length <= radius ? place : middle + off * (radius / off.Length);
    }

    void Make()
    {
        map = SelvaneSettings.Instance?.UiMiniMap;
        if (map?.Marks is not { } layer) return;
        // A layout from the settings goes before the built-in one.
        var layout = SelvaneSettings.Instance!.MinimapSettings.minimapUiItemPrefab ?? Layout.Need("framework/map-marker");
        mark = layout.CreateOne();
        mark.Name = Name;
        mark.Style.BackgroundImage = Icon;
        mark.Style.Tint = IconColor;
        layer.Add(mark);
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => all.Clear();
}

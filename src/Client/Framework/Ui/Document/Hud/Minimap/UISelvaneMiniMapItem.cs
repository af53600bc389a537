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
    internal static void PlaceAll(MinimapView view)
    {
        foreach (var item in all) item.Place(view);
    }

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled()
    {
        all.Remove(this);
        mark?.RemoveFromParent();
        mark = null;
    }

    void Place(MinimapView view)
    {
        // Each scene has a map of its own.
        if (map.Live() is null || mark is null) Make();
        if (mark is null) return;
        var (place, side) = (view.DiscPoint(Object.Position), 2 * view.Radius);
        var held = new Vector2(Math.Clamp(place.X, 0, side), Math.Clamp(place.Y, 0, side));
        mark.Style.Translate = held;
        mark.Style.Scale = Vector2.One * ((held == place ? Size : OffScreenSize) / Usual);
    }

    void Make()
    {
        map = SelvaneSettings.Instance?.UiMiniMap;
        if (map?.Marks is not { } layer) return;
        var layout = SelvaneSettings.Instance!.MinimapSettings.minimapUiItemPrefab ?? Resources.Load<Layout>("framework/map-marker")!;
        mark = layout.CreateOne();
        mark.Name = Name;
        (mark.Style.BackgroundImage, mark.Style.Tint) = (Icon, IconColor);
        layer.Add(mark);
    }

    [OnLoad(LoadPhase.Reset, -100)]
    static void Reset() => all.Clear();
}

/*
 * Previews a choice from a fixed list of rows on a map, with a dotted route and an action button.
 * Tabs and search both end in ApplyFilter, which switches rows on or off; that state then decides
 * whether the selection may stay. Select alone changes the selection, and from there the texts,
 * the marker, the route and the button follow. OnFrame merely colours and scales the dots that
 * UpdateRoute has placed.
 */
using static System.FormattableString;

namespace Selvane;

/// <summary>
/// How a directory of a map could look: its rows stand in the layout, and it knows nothing of the game. The real one is beside the map.
/// </summary>
public sealed class QelMapDirectoryMockup : CanvasWindowBase
{
    public enum Category { Places, People, Creatures }

    const float RowPulse = 0.46f, SmallDot = 0.86f, MiddleDot = 1.22f, ZoomStep = 0.15f;

    public List<MapDirectoryRow> entries = [];
    /// <summary>In the order of the categories.</summary>
    public List<CanvasToggle> tabs = [];
    public Category initialCategory = Category.People;
    public string initialSelection = "Vurizov Zorovo";
    public CanvasField? searchInput;
    public SceneObject? noResultsLabel;

    public CanvasBox mapContent = null!, playerMarker = null!, destinationMarker = null!;
    public CanvasLabel? destinationLabel, selectionName, selectionMeta, selectionDistance, selectionHint, actionLabel;
    public CanvasButton? actionButton;
    /// <summary>The dots of the route, from the player on.</summary>
    public List<CanvasPicture> routeDots = [];
    public float maxZoom = 1.65f, routePulseSpeed = 0.2f, routePulseWidth = 0.16f;
    public Colour routeIdleColor = new(0.74f, 0.55f, 0.24f, 0.5f), routePulseColor = new(1, 0.84f, 0.4f);

    Category _activeCategory;
    MapDirectoryRow? _selected;
    bool _tracking;
    float _zoom = 1;

    /// <summary>
    /// ApplyFilter reads the query from searchInput itself; the argument serves only as the signal
    /// that it changed.
    /// </summary>
    public void SetSearch(string text) => ApplyFilter();

    /// <summary>
    /// Null clears the selection. Tracking stops even when the same row is chosen again, and
    /// _selected must be set before the two updates at the end, which read it.
    /// </summary>
    public void Select(MapDirectoryRow? row)
    {
        _selected = row;
        _tracking = false;
        selectionName?.Text = row?.displayName ?? "No destination selected";
        selectionMeta?.Text = row?.descriptor ?? "Choose a result to preview it on the map.";
        selectionDistance?.Text = row is null ? "" : Invariant($"{row.distanceMetres} m away");
        destinationMarker.Object.Active = row is not null;
        destinationLabel?.Text = row?.displayName ?? "";
        foreach (var entry in entries) entry.chosen?.Enabled = entry == row;
        UpdateRoute();
        UpdateActionState();
    }

    public void ToggleTracking()
    {
        _tracking = _selected is not null && !_tracking;
        UpdateActionState();
    }

    public void ZoomIn() => SetZoom(_zoom + ZoomStep);
    public void ZoomOut() => SetZoom(_zoom - ZoomStep);

    public void CentreMap()
    {
        SetZoom(1);
        mapContent.AnchoredPosition = Vector2.Zero;
    }

    protected override void Listen(Wiring wiring) { }

    protected override void OnStarted()
    {
        foreach (var (place, tab) in tabs.Index())
        {
            tab.Changed += isOn =>
            {
                if (isOn) SetCategory((Category)place);
            };
        }
        // Needs the handlers above, and must precede the selection: the filter that it sets off
        // decides which rows are active, and only an active row can be selected here.
        tabs[(int)initialCategory].IsOn = true;
        Select(entries.Find(row => row.IsActive && row.displayName.Equals(initialSelection, StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>A light runs from the player to the destination, faster while that is tracked.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsOpen || _selected is null) return;
        // Runs from 0 to 1 and starts again. At a speed of 0.2 one run takes 5 seconds, or 4 while
        // tracking, since 0.2 × 1.25 = 0.25.
        var phase = Maths.Repeat((float)Clock.UnscaledTime * routePulseSpeed * (_tracking ? 1.25f : 1), 1);
        foreach (var (place, dot) in routeDots.Index())
        {
            // 1 where the light is, falling to 0 at routePulseWidth from it. With a width of 0.16,
            // a dot 0.08 away gets 0.5, and so a scale of 0.86 + 0.46 × 0.5 = 1.09.
            var near = Maths.SmoothStep(0, 1, 1 - Maths.Clamp01(MathF.Abs(ShareOf(place) - phase) / routePulseWidth));
            dot.Colour = Colour.Lerp(routeIdleColor, routePulseColor, near);
            dot.Object.LocalScale = Vector3.One * (SmallDot + RowPulse * near);
        }
    }

    void SetCategory(Category category)
    {
        _activeCategory = category;
        _tracking = false;
        ApplyFilter();
    }

    void ApplyFilter()
    {
        var query = searchInput?.Text.Trim() ?? "";
        // An empty query matches every row, so then the category alone decides.
        foreach (var row in entries) row.Object.Active = row.category == _activeCategory && row.Matches(query);
        noResultsLabel?.Active = !entries.Exists(static row => row.Object.Active);
        // A selection that the filter has hidden is dropped, which also ends its tracking and
        // hides its marker.
        if (_selected is not { Object.Active: true }) Select(null);
    }

    void UpdateRoute()
    {
        // Moved before the dots are laid, as they are spread between the two markers.
        if (_selected is not null) destinationMarker.AnchoredPosition = _selected.mapPosition;
        foreach (var (place, dot) in routeDots.Index())
        {
            dot.Object.Active = _selected is not null;
            dot.Box.AnchoredPosition = Vector2.Lerp(playerMarker.AnchoredPosition, destinationMarker.AnchoredPosition, ShareOf(place));
            dot.Object.LocalScale = Vector3.One * (place == routeDots.Count / 2 ? MiddleDot : SmallDot);
        }
    }

    void UpdateActionState()
    {
        actionButton?.Interactable = _selected is not null;
        actionLabel?.Text = _tracking ? "TRACKING DESTINATION" : _selected is null ? "SELECT A DESTINATION" : "TRACK DESTINATION";
        selectionHint?.Text = _tracking ? "Route active · shown on the HUD compass" : _selected is null ? "" : "Selection pinned on the map";
    }

    void SetZoom(float zoom)
    {
        // Five steps up from 1 give 1.15, 1.3, 1.45, 1.6 and then 1.65, where the limit cuts the
        // last one short. A maxZoom below 1 would make Clamp throw.
        _zoom = Math.Clamp(zoom, 1, maxZoom);
        mapContent.Object.LocalScale = Vector3.One * _zoom;
    }

    /// <summary>
    /// Leaves both ends free for the markers: four dots stand at 0.2, 0.4, 0.6 and 0.8 of the way.
    /// </summary>
    float ShareOf(int dot) => (dot + 1f) / (routeDots.Count + 1);
}

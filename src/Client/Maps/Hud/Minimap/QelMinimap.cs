using Selvane;

namespace Qel;

/// <summary>The small map at the top right, which turns with the player. A tap opens the wayfinder; a long press walks to the spot.</summary>
[StandsIn(Setups.Game, Made.InEachScene)]
public sealed partial class QelMinimap : ListeningComponent
{
    /// <summary>The side of its frame, in layout units.</summary>
    public const float FrameSpan = 330;

    const string OnKey = "qel.minimap.on", ZoomKey = "qel.mm.zoom";
    const float Order = 31000, FrameInner = 326, ToolRailRight = 128, HudMarginRight = 150, RoseInset = 16;
    /// <summary>In seconds.</summary>
    const float MarksEvery = 0.2f, BadgeEvery = 5;

    public float[] zoomSpans = [130, 260, 520];
    public bool rotateWithHeading = true;

    readonly Wiring built = new();
    Element? root;
    Element viewport = null!, pip = null!, head = null!, fan = null!, rose = null!;
    MapQuad picture = null!;
    MinimapView view;
    /// <summary>Under the view when it was last drawn. It may be painted only after the player has arrived.</summary>
    Texture? ground;
    int zoomIdx;
    double markersAt, dayAt;
    (bool, float, float) roomTold = (false, ToolRailRight, 0);

    public static QelMinimap? Instance { get => field.Live(); private set; }

    // For the panels that dock beside and below it.
    public static bool Shown { get; private set; }
    public static float FrameRight { get; private set; } = ToolRailRight;
    /// <summary>The height kept for the vein chip under the frame.</summary>
    public static float SideStack { get; private set; }
    /// <summary>Raised when one of the three is another.</summary>
    public static event Action? RoomChanged;
    /// <summary>The heading that points up, in degrees.</summary>
    public static float ViewYaw { get; private set; }

    /// <summary>The player's switch, which is off until they first turn it on.</summary>
    public bool userOn { get; private set; }
    /// <summary>Metres from edge to edge.</summary>
    public float compactWorldSpan => zoomSpans[zoomIdx];

    static OndaraMapCoords? Coords => MapChart.Current?.Coords;

    public static void Toggle()
    {
        if (Instance is not { } minimap) return;
        minimap.userOn = !minimap.userOn;
        Preferences.Set(OnKey, minimap.userOn ? 1 : 0);
    }

    /// <param name="dir">1 shows more of the world, -1 less.</param>
    public void Zoom(int dir)
    {
        var step = Math.Clamp(zoomIdx + dir, 0, zoomSpans.Length - 1);
        if (step == zoomIdx) return;
        Preferences.Set(ZoomKey, zoomIdx = step);
        markersAt = 0;
    }

    protected override void OnCreated()
    {
        Enabled = (Instance ??= this) == this;
        userOn = Preferences.GetInt(OnKey) == 1;
        zoomIdx = Math.Clamp(Preferences.GetInt(ZoomKey, 1), 0, zoomSpans.Length - 1);
    }

    protected override void Listen(Wiring wiring) => wiring.AtEnd(() =>
    {
        Show(false);
        TellNeighbours();
    });

    protected override void OnDestroyed() => built.Dispose();

    protected override void OnLateFrame()
    {
        ShowOrHide();
        TellNeighbours();
    }

    void ShowOrHide()
    {
        var isWanted = userOn && QelHudSystem.Instance is { IsDisplayed: true };
        if (!isWanted || QelSafeClient.Player is not { } player || Coords is not { } coords)
        {
            Show(false);
            return;
        }
        if (root is null) Build();
        Show(true);
        Follow(player, coords);
        if (Clock.UnscaledTime < dayAt) return;
        dayAt = Clock.UnscaledTime + BadgeEvery;
        var sky = Scenes.FindComponent<OndaraDayNightCycle>(inactive: true);
        var badge = root!.Need("mm_badge");
        // No sun stands over a cave.
        badge.Displayed = sky is not null;
        badge.Classes.Set("mm__badge--night", sky is { IsDaytime: false });
        Anchor(root);
    }

    void Show(bool on)
    {
        if (Instance != this && Instance is not null) return;
        Shown = on;
        root?.Displayed = on;
        if (!on) SideStack = 0;
    }

    void TellNeighbours()
    {
        var room = (Shown, FrameRight, SideStack);
        if (room == roomTold) return;
        roomTold = room;
        RoomChanged?.Invoke();
    }

    void Build()
    {
        root = WindowPanel.Show(Object, "maps/minimap", "Minimap", Order).Root!.Need("QEL_Minimap");
        viewport = root.Need("mm_view");
        picture = root.Need<MapQuad>("mm_map");
        rose = root.Need("mm_rose");
        pip = root.Need("mm_pip");
        head = root.Need("mm_head");
        fan = root.Need("mm_fan");
        BuildMarks(root);
        veins = new(root, built, RefreshSoon);
        WirePointer(root.Need<Button>("mm_frame"));
    }

    void RefreshSoon() => markersAt = 0;

    void Follow(SelvanePlayer player, OndaraMapCoords coords)
    {
        var here = player.Position;
        var heading = Maths.Repeat(player.Orientation.Angles.Y, 360);
        var before = view;
        var radius = (viewport.Place.Width > 8 ? viewport.Place.Width : FrameInner) / 2;
        ViewYaw = rotateWithHeading ? heading : 0;
        view = new(MinimapView.ClampedWindowCentre(here, coords, compactWorldSpan), compactWorldSpan, ViewYaw, radius);

        foreach (var part in (ReadOnlySpan<Element>)[pip, head, fan])
            (part.Style.Translate, part.Style.Rotate) = (view.DiscPoint(here), heading - ViewYaw);
        var (sin, cos) = MathF.SinCos(ViewYaw * Maths.Radians);
        rose.Style.Translate = new Vector2(-sin, -cos) * (radius - RoseInset);

        var isDue = Clock.UnscaledTime >= markersAt;
        if (isDue)
        {
            markersAt = Clock.UnscaledTime + MarksEvery;
            SideStack = veins!.Refresh(view, here);
            RefreshMarks(here);
        }
        // Picture and marks move in the same frame, or the marks would swim while the player turns.
        if (view != before || ground != coords.mapImage) picture.Show(coords, view);
        ground = coords.mapImage;
        if (view != before || isDue) PlaceMarks();
    }

    /// <summary>Keeps it clear of a notch that the HUD's own margin does not cover.</summary>
    static void Anchor(Element root) =>
        root.Style.Right = FrameRight = ToolRailRight + MathF.Max(0, root.Panel!.SafeInsets.Right - HudMarginRight);
}

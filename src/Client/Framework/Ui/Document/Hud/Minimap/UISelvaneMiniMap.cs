using Qel;

namespace Selvane;

/// <summary>The map in the upper right corner, which turns with the player. Its key opens it wide, north up.</summary>
public sealed partial class UISelvaneMiniMap : ListeningComponent
{
    public enum MapType
    {
        /// <summary>Follows the player.</summary>
        Local,
        /// <summary>Shows the whole map, on which the player walks about.</summary>
        Global,
    }

    const string ZoomKey = "MinimapCameraHeight";
    /// <summary>From the corner of the screen, as the style sheet has it.</summary>
    const float Margin = 40;

    public MapType m_MapType;
    /// <summary>Whether what lies ahead of the player is up.</summary>
    public bool DynamicRotation = true;
    /// <summary>In the corner, the map is round.</summary>
    public bool useCompassRotation;
    /// <summary>Metres from the middle to the edge: the step, and how far it goes.</summary>
    public float scrollSensitivity = 3, MinZoom = 5, MaxZoom = 80;
    /// <summary>The side of the map, in layout units.</summary>
    public float MiniMapSize = 420, FullMapSize = 1200;
    /// <summary>Shares of the way that is left, a second.</summary>
    public float LerpHeight = 8, LerpRotation = 8, LerpTransition = 7, LerpFollowing = 10;

    Document document = null!;
    Element MMUIRoot = null!, PlayerIcon = null!, PlayerCamera = null!;
    MapQuad mapImage = null!;
    Button goToTarget = null!;
    /// <summary>How far it has opened, from 0 to 1.</summary>
    float opened;
    Vector2 lastScreen;
    float height, zoomBefore;
    MinimapView? shown;

    /// <summary>Metres from the middle to the edge, once it is there.</summary>
    public float DefaultHeight { get; private set; } = 30;
    public bool isFullScreen { get; private set; }
    public bool IsRound => useCompassRotation && !isFullScreen;
    public MinimapView View => shown ?? default;
    /// <summary>Where marks lie.</summary>
    public Element Marks { get; private set; } = null!;

    static SceneObject? Target => QelSafeClient.Player?.SceneObject.Live();

    public void ToggleSize()
    {
        isFullScreen = !isFullScreen;
        // Nothing that was done on the large map is kept.
        if (m_MapType == MapType.Local) DefaultHeight = isFullScreen ? MaxZoom : Preferences.GetFloat(ZoomKey, zoomBefore);
        document.Order = isFullScreen ? DocumentUi.LargeMap : DocumentUi.MiniMap;
        goToTarget.Displayed = isFullScreen;
        GoToTarget();
    }

    public void ChangeHeightPlus() => ChangeHeight(-scrollSensitivity);
    public void ChangeHeightMinus() => ChangeHeight(scrollSensitivity);

    void ChangeHeight(float by)
    {
        if (m_MapType == MapType.Global) return;
        DefaultHeight = Math.Clamp(DefaultHeight + by, MinZoom, MaxZoom);
        if (!isFullScreen) Preferences.Set(ZoomKey, zoomBefore = DefaultHeight);
    }

    protected override void Listen(Wiring wiring)
    {
        document = Get<Document>()!;
        var root = document.Root!;
        MMUIRoot = root.Need("MiniMap-Background");
        mapImage = root.Need<MapQuad>("MiniMap-Image");
        Marks = root.Need("Masked-Icons");
        PlayerIcon = root.Need("PlayerIcon");
        PlayerCamera = root.Need("fokus");
        goToTarget = root.Need<Button>("GoToTarget");
        wiring.Click(root.Need<Button>("Plus"), ChangeHeightPlus);
        wiring.Click(root.Need<Button>("Minus"), ChangeHeightMinus);
        wiring.Click(goToTarget, GoToTarget);
        grid = root.Need<MapGrid>("Area-Grid");
        WireGround(wiring);
        WireDragging(wiring);
        WirePointers(wiring);
        // Like a window, which it is while it is open.
        wiring.Escape(DocumentUi.LargeMap, () =>
        {
            if (!isFullScreen) return false;
            ToggleSize();
            return true;
        });
        height = DefaultHeight = zoomBefore = Preferences.GetFloat(ZoomKey, DefaultHeight);
        goToTarget.Displayed = false;
        SelvaneSettings.Instance?.UiMiniMap = this;
    }

    protected override void OnFrame()
    {
        if (!ClientAPI.UIHasFocus() && SelvaneInputSystemManager.Instance.MapWasPressed) ToggleSize();
    }

    // After everybody has moved.
    protected override void OnLateFrame()
    {
        if (Target is not { } player) return;
        MMUIRoot.Classes.Set("fh-map--round", IsRound);
        Resize();
        EaseBack();
        var view = NextView(player);
        ShowGround(view, player.Position.Y);
        shown = view;
        PlacePlayer(player, view);
        UISelvaneMiniMapItem.PlaceAll(view, IsRound);
    }

    MinimapView NextView(SceneObject player)
    {
        var radius = MathF.Max(MMUIRoot.Box.Width / 2, 1);
        if (m_MapType == MapType.Global && MapChart.Current?.Coords is { } coords)
            return new(coords.worldOrigin + new Vector3(1, 0, 1) * (coords.worldSize / 2), coords.worldSize, 0, radius);
        height = Ease(height, DefaultHeight, LerpHeight);
        var goal = player.Position with { Y = 0 } + DragOffset;
        var yaw = DynamicRotation && !isFullScreen ? player.Angles.Y : 0;
        if (shown is not { } last) return new(goal, 2 * height, yaw, radius);
        var way = goal - last.Centre;
        // It stands still when the player does, and jumps when the player does.
        var centre = way.Length is < 0.02f or > 100 ? goal : last.Centre + way * Maths.Clamp01(Clock.Step * LerpFollowing);
        var turn = Maths.Repeat(yaw - last.Yaw + 180, 360) - 180;
        return new(centre, 2 * height, MathF.Abs(turn) < 0.1f ? yaw : last.Yaw + turn * Maths.Clamp01(Clock.Step * LerpRotation), radius);
    }

    void PlacePlayer(SceneObject player, MinimapView view)
    {
        PlayerIcon.Style.Translate = PlayerCamera.Style.Translate = view.DiscPoint(player.Position);
        PlayerIcon.Style.Rotate = player.Angles.Y - view.Yaw;
        if (Camera.Main is { } eye) PlayerCamera.Style.Rotate = eye.Object.Angles.Y - view.Yaw;
    }

    /// <summary>Opens towards the middle of the screen.</summary>
    void Resize()
    {
        var goal = isFullScreen ? 1 : 0;
        var screen = MMUIRoot.Parent!.Box.Size;
        // The window may get another size meanwhile.
        if (opened == goal && screen == lastScreen) return;
        opened = Ease(opened, goal, LerpTransition);
        lastScreen = screen;
        var side = Maths.Lerp(MiniMapSize, MathF.Min(FullMapSize, screen.Y - 2 * Margin), opened);
        MMUIRoot.Style.Width = MMUIRoot.Style.Height = side;
        MMUIRoot.Style.Translate = new Vector2(-(screen.X - side) / 2 + Margin, (screen.Y - side) / 2 - Margin) * opened;
    }

    static float Ease(float from, float to, float rate)
    {
        var next = from + (to - from) * Maths.Clamp01(Clock.Step * rate);
        return MathF.Abs(to - next) < 0.002f * MathF.Max(1, MathF.Abs(to)) ? to : next;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/minimap", DocumentUi.MiniMap);
        owner.Add<UISelvaneMiniMap>();
        owner.Add<UISelvaneMiniMapCompass>();
    }
}

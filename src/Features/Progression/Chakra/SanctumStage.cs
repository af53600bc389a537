namespace Qel;

/// <summary>The sanctum between the panes: the rig's live picture of the seated player, and the places of all that surrounds it.</summary>
sealed class SanctumStage
{
    const string GroundPainting = "mudha";
    const float StageFillFraction = 0.878f, StageWidthLimit = 0.88f, StageFadeSeconds = 0.18f;
    const float RingRadiusShare = 0.93f, MandalaNominalPx = 560, PoolMandalaFactor = 1.25f;

    readonly Element root, stageView;
    readonly NamedParts parts;
    /// <summary>Ends with the opening.</summary>
    Wiring staging = null!;
    double opened;
    int stageFraming = -1;

    /// <param name="root">The whole window, in whose coordinates it lies.</param>
    public SanctumStage(Wiring wiring, Element root, QelSanctumStageRig rig)
    {
        this.root = root;
        parts = new(root);
        Rig = rig;
        Layer = parts["StageLayer"];
        stageView = parts["StageView"];
        wiring.On<GeometryChange>(parts["ck_stagecol"], _ => LayoutStage());
    }

    /// <summary>The figure, or the room for it, has another size.</summary>
    public event Action? LaidOut;

    public QelSanctumStageRig Rig { get; }
    public Element Layer { get; }
    public SanctumFrame Frame { get; private set; }
    /// <summary>Between the panes, in the window's coordinates.</summary>
    public Rect Column => AtRest(parts["ck_stagecol"]);

    public static void Seat(QelSanctumStageRig rig)
    {
        rig.devaSit = Pose("Sit");
        rig.devaSitDown = Pose("SitDown");
        rig.devaStandup = Pose("StandUp");
        rig.playSitDownTransition = true;
        rig.sitDownSpeed = 3.1f;
        rig.groundRowFromBottom = SanctumFrame.GroundRow;
        rig.pixelFit = true;
        rig.figureScaleMultiplier = 1;
        rig.figureFillFraction = StageFillFraction;
        rig.figureWidthLimit = StageWidthLimit;

        static Clip? Pose(string name) => Resources.Load<Clip>($"Clips/{name}");
    }

    public void Open(Wiring wiring)
    {
        staging = wiring;
        RestTheWorld(wiring);
        parts.Show("ck_veil", QelWindowGround.Paint(parts["ck_paint"], GroundPainting));
        Rig.displayRowsHint = EstimateStageRows();
        SeatFigure();
        wiring.AtEnd(CloseStage);
        stageView.Style.Opacity = 0;
        opened = Clock.UnscaledTime;
        LayoutStage();
    }

    void SeatFigure()
    {
        Rig.Open();
        stageView.Style.BackgroundImage = Rig.Texture;
    }

    /// <summary>The figure sits already, and only changes its clothes.</summary>
    void DressAnew()
    {
        Rig.playSitDownTransition = false;
        SeatFigure();
        Rig.playSitDownTransition = true;
    }

    /// <summary>The stage needs the time that the hidden world would take.</summary>
    static void RestTheWorld(Wiring wiring)
    {
        if (Camera.Main is not { } camera) return;
        camera.RestsWhenHidden = true;
        wiring.AtEnd(() => camera.RestsWhenHidden = false);
    }

    /// <summary>In each frame, as the figure comes in and its body may change.</summary>
    public void Step()
    {
        if (Rig.IsOutdated) DressAnew();
        Rig.StandsIn = root.IsShown;
        stageView.Style.Opacity = Maths.Clamp01((float)(Clock.UnscaledTime - opened) / StageFadeSeconds);
        if (stageFraming != Rig.FramingStamp) LayoutStage();
        Rig.IsInView = !stageView.IsCovered;
    }

    void CloseStage()
    {
        stageView.Style.BackgroundImage = null;
        Rig.Live()?.Close();
    }

    /// <summary>Does something after so many milliseconds, unless the window is closed before.</summary>
    public void WhileOpen(float afterMs, Action act) => staging.Once(Layer, act, afterMs);

    /// <summary>The rows of the screen that the rig's picture will cover, also before the first layout.</summary>
    int EstimateStageRows()
    {
        const float HeadAndFoot = 306;
        var pixelsPerUnit = root.Panel!.PixelsPerUnit;
        var height = Frame.Column.Y > 20 ? Frame.Column.Y : Screen.Height / pixelsPerUnit - HeadAndFoot;
        return (int)MathF.Round(new SanctumFrame(new(float.MaxValue, height), TopRow: 0).View.Height * pixelsPerUnit);
    }

    void LayoutStage()
    {
        if (Column is not { Width: > 20, Height: > 20 } column) return;
        stageFraming = Rig.FramingStamp;
        Frame = new(column.Size, Rig.boneFit ? Rig.BodyTopRow : Rig.FitTopRow);
        Layer.PlaceAt(column);
        stageView.PlaceAt(Frame.View);

        var figure = Frame.FigureHeight;
        var glow = MathF.Max(1.25f * MathF.Max(column.Width, column.Height), 3.1f * figure);
        var halo = MathF.Min(1.12f * figure, 1.04f * column.Width);
        parts["ck_glow"].PlaceAt(Frame.Around(0.5f, glow, 0.86f * glow));
        parts["ck_halo"].PlaceAt(Frame.Around(0.6f, halo, halo));
        parts["ck_ring"].PlaceAt(Frame.Around(0.6f, RingRadiusShare * halo, RingRadiusShare * halo));
        parts["ck_aura"].PlaceAt(Frame.Around(0.5f, figure, figure));
        parts["Surge"].PlaceAt(Frame.Around(0.5f, 1.45f * figure, 1.45f * figure));

        var floor = MandalaNominalPx * Frame.Scale * new Vector2(1, Rig.FloorEllipseRatio);
        parts["ck_mandala"].PlaceAt(Frame.Around(0, floor.X, floor.Y));
        parts["FloorPool"].PlaceAt(Frame.Around(0, PoolMandalaFactor * floor.X, PoolMandalaFactor * floor.Y));
        LaidOut?.Invoke();
    }

    /// <summary>The place where the figure wears a foundation's piece, in the panel's coordinates.</summary>
    public Vector2? SlotAnchorWorld(int slot) =>
        Rig.TryProjectSlot(QelFoundationClient.SlotNames[slot], out var point) ? Layer.ToPanel(Frame.OnStage(point)) : null;

    /// <summary>An element's place in the window once the entrance, which moves and scales it, is over.</summary>
    public Rect AtRest(Element element)
    {
        var area = element.Place;
        for (var above = element.Parent; above is not null && above != root; above = above.Parent) area = area.Moved(above.Place.Position);
        return area;
    }
}

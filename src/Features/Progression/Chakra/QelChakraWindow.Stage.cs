/*
 * Places the rig's picture and the lights in the middle column and keeps them moving while the
 * window is open. BuildStageLayer must run before OpenStage, which starts the rig, hangs its
 * texture on stageView and starts DriveSanctum. LayoutStage derives one SanctumFrame from the
 * column and the rig's figure and places each layer by it. DriveSanctum then fades the picture in,
 * repeats the layout when the rig's framing changes, and plays the flare for as long as flareTime
 * is not negative.
 */
namespace Qel;

// The sanctum between the panes: the rig's live picture of the seated player, and the layers of light around it.
public sealed partial class QelChakraWindow
{
    const string GroundPainting = "mudha";
    const float StageFillFraction = 0.878f, StageWidthLimit = 0.88f, StageFadeSeconds = 0.18f;
    const float RingRadiusShare = 0.93f, MandalaNominalPx = 560, PoolMandalaFactor = 1.25f;
    const float HaloDegreesPerSecond = 1.6f, HaloEveryMs = 50, PoolEveryMs = 66;
    const float FlareAttack = 0.09f, FlareDecay = 1, FlareAlphaGain = 2.5f, RestingGain = 0.55f;

    QelSanctumStageRig stageRig = null!;
    Element stageLayer = null!, stageView = null!, haloEl = null!, auraEl = null!;
    SanctumFloorPool floorPool = null!;
    /// <summary>
    /// Written by LayoutStage. Until the column has been measured its size is zero, which
    /// EstimateStageRows takes as "no layout yet".
    /// </summary>
    SanctumFrame frame;
    /// <summary>What lasts for one opening.</summary>
    Wiring staging = null!;
    /// <summary>
    /// The rig's FramingStamp at the last layout that succeeded. DriveSanctum compares it in each
    /// frame.
    /// </summary>
    int stageFraming = -1;
    float haloAngle;
    /// <summary>Seconds into the flare of an awakening; below 0 there is none.</summary>
    float flareTime = -1;

    void BuildStageLayer(Wiring wiring)
    {
        stageRig = Get<QelSanctumStageRig>() ?? Add<QelSanctumStageRig>(Seat);
        stageLayer = Need("StageLayer");
        stageView = Need("StageView");
        haloEl = Need("ck_halo");
        auraEl = Need("ck_aura");
        floorPool = Need<SanctumFloorPool>("FloorPool");
        BuildSanctumExtras(wiring);
        wiring.On<GeometryChange>(Need("ck_stagecol"), _ => LayoutStage());
    }

    /// <summary>
    /// Runs only when the rig is added; one that is found already there keeps its settings.
    /// </summary>
    static void Seat(QelSanctumStageRig rig)
    {
        rig.devaSit = Pose("Sit");
        rig.devaSitDown = Pose("SitDown");
        rig.devaStandup = Pose("StandUp");
        rig.playSitDownTransition = true;
        rig.sitDownSpeed = 3.1f;
        // The same row that SanctumFrame reckons with, so that the figure's seat and the floor
        // lights meet at one height.
        rig.groundRowFromBottom = SanctumFrame.GroundRow;
        rig.pixelFit = true;
        rig.figureScaleMultiplier = 1;
        rig.figureFillFraction = StageFillFraction;
        rig.figureWidthLimit = StageWidthLimit;

        static Clip? Pose(string name) => Resources.Load<Clip>($"Clips/{name}");
    }

    void OpenStage(Wiring wiring)
    {
        staging = wiring;
        Need("ck_veil").Displayed = QelWindowGround.Paint(Need("ck_paint"), GroundPainting);
        // The hint is set before Open, and the texture is fetched only after it.
        stageRig.displayRowsHint = EstimateStageRows();
        stageRig.Open();
        wiring.AtEnd(CloseStage);
        stageView.Style.BackgroundImage = stageRig.Texture;
        // Clear at first; DriveSanctum raises the opacity over StageFadeSeconds.
        stageView.Style.Opacity = 0;
        LayoutStage();

        wiring.AtEnd(StartRoutine(DriveSanctum()).Stop);
        wiring.Every(stageLayer, TickEveryMs, TickSanctumExtras);
        // With calm motion the halo stands still and the pool is repainted only by ShowFlare. The
        // routine and the extras above run all the same.
        if (CalmMotion.IsOn) return;
        wiring.Every(stageLayer, HaloEveryMs, TurnHalo);
        wiring.Every(floorPool, PoolEveryMs, floorPool.Repaint);
    }

    /// <summary>
    /// Takes the picture off the view before the rig is closed, and ends a flare so that the next
    /// opening doesn't resume it.
    /// </summary>
    void CloseStage()
    {
        stageView.Style.BackgroundImage = null;
        stageRig.Live()?.Close();
        flareTime = -1;
    }

    /// <summary>Does something after so many milliseconds, unless the window is closed before.</summary>
    void WhileStaged(float afterMs, Action act) => staging.Once(stageLayer, act, afterMs);

    /// <summary>The rows of the screen that the rig's picture will cover, also before the first layout.</summary>
    int EstimateStageRows()
    {
        const float HeadAndFoot = 306;
        var pixelsPerUnit = Root.Panel!.PixelsPerUnit;
        var height = frame.Column.Y > 20 ? frame.Column.Y : Screen.Height / pixelsPerUnit - HeadAndFoot;
        // The boundless width leaves the height alone to decide the scale. TopRow may be 0 because
        // View doesn't depend on it.
        return (int)MathF.Round(new SanctumFrame(new(float.MaxValue, height), TopRow: 0).View.Height * pixelsPerUnit);
    }

    void LayoutStage()
    {
        // A column of 20 units or less in either direction is passed over. The stamp below then
        // stays old, so DriveSanctum tries again in the next frame.
        if (AtRest(Need("ck_stagecol")) is not { Width: > 20, Height: > 20 } column) return;
        stageFraming = stageRig.FramingStamp;
        frame = new(column.Size, stageRig.boneFit ? stageRig.BodyTopRow : stageRig.FitTopRow);
        // Only this layer is placed by the column itself; the frame's boxes count from the
        // column's corner.
        stageLayer.PlaceAt(column);
        stageView.PlaceAt(frame.View);

        var figure = frame.FigureHeight;
        // For a column of 600 by 800 and a figure of 300, the glow is max(1000, 930) = 1000 wide
        // and 860 high, and the halo is min(336, 624) = 336.
        var glow = MathF.Max(1.25f * MathF.Max(column.Width, column.Height), 3.1f * figure);
        var halo = MathF.Min(1.12f * figure, 1.04f * column.Width);
        Need("ck_glow").PlaceAt(frame.Around(0.5f, glow, 0.86f * glow));
        haloEl.PlaceAt(frame.Around(0.6f, halo, halo));
        ring.PlaceAt(frame.Around(0.6f, RingRadiusShare * halo, RingRadiusShare * halo));
        auraEl.PlaceAt(frame.Around(0.5f, figure, figure));
        Need("Surge").PlaceAt(frame.Around(0.5f, 1.45f * figure, 1.45f * figure));

        // At scale 1 the mandala is 560 wide and the pool 700; the rig's ratio flattens both into
        // the floor's perspective.
        var floor = MandalaNominalPx * frame.Scale * new Vector2(1, stageRig.FloorEllipseRatio);
        Need("ck_mandala").PlaceAt(frame.Around(0, floor.X, floor.Y));
        floorPool.PlaceAt(frame.Around(0, PoolMandalaFactor * floor.X, PoolMandalaFactor * floor.Y));
        PlaceSeals();
        LayoutFoundationSockets();
    }

    IEnumerable<Wait?> DriveSanctum()
    {
        // Unscaled time, so the fade and the flare don't depend on the game's time scale.
        var opened = Clock.UnscaledTime;
        ShowFlare(0);
        while (true)
        {
            yield return Wait.NextFrame;
            stageView.Style.Opacity = Maths.Clamp01((float)(Clock.UnscaledTime - opened) / StageFadeSeconds);
            // Also makes up for a first layout that found the column too small.
            if (stageFraming != stageRig.FramingStamp) LayoutStage();
            if (flareTime < 0) continue;
            flareTime += Clock.UnscaledStep;
            // Drawn before the end is tested, so the frame that passes 1.09 seconds still sets the
            // lights to the end of the curve.
            ShowFlare(Swell(flareTime, FlareAttack, FlareDecay));
            if (flareTime > FlareAttack + FlareDecay) flareTime = -1;
        }
    }

    /// <summary>
    /// Sets the pool and the aura for one moment of the flare. The gain goes from 0.55 at rest to
    /// 0.55 * 3.5 = 1.925 at the peak. The colour is asked for anew each time, so it follows the
    /// chakra that leads at that moment.
    /// </summary>
    void ShowFlare(float flare)
    {
        var tint = CurrentChakraColour();
        floorPool.Tint = tint;
        floorPool.Flare = flare;
        floorPool.Gain = RestingGain * (1 + FlareAlphaGain * flare);
        floorPool.Repaint();
        var gold = Colour.Lerp(SanctumFloorPool.GoldPale, SanctumFloorPool.Gold, 0.35f);
        auraEl.Displayed = flare > 0;
        auraEl.Style.Tint = Colour.Lerp(gold, tint, flare).WithAlpha(0.32f * flare);
    }

    /// <summary>
    /// Each call adds 0.08 degrees, a full turn in 225 seconds. The remainder keeps the angle below
    /// 360.
    /// </summary>
    void TurnHalo() => haloEl.Style.Rotate = haloAngle = (haloAngle + HaloDegreesPerSecond * HaloEveryMs / 1000) % 360;

    /// <summary>
    /// Reads the frame, so in LayoutStage it must come after the frame is set. The box spans the
    /// figure's height and is moved by the column's position, because the frame counts from the
    /// column's corner.
    /// </summary>
    void LayoutFoundationSockets()
    {
        var column = AtRest(Need("ck_stagecol"));
        foundationPage.LayoutSockets(frame.Around(0.5f, 0.6f * frame.FigureHeight, frame.FigureHeight).Moved(column.Position), column);
    }

    /// <summary>Where the figure wears a foundation's piece, in the panel's coordinates.</summary>
    Vector2? SlotAnchorWorld(int slot) =>
        stageRig.TryProjectSlot(QelFoundationClient.SlotNames[slot], out var point) ? stageLayer.ToPanel(frame.OnStage(point)) : null;
}

namespace Qel;

/// <summary>The store's one item stage, shown in the seat that was hung last: that of the look layer, or that of the skin pass.</summary>
sealed class LookTurntable(SceneObject owner)
{
    const float NearView = 32, WideView = 58;
    /// <summary>A broom is a thin line from the front, so it stays side on and only rocks.</summary>
    const float BroomSway = 32, BroomTurn = 90;
    /// <summary>A model begins half from the front, and turns its face to the viewer first.</summary>
    const float FirstTurn = 130;

    QelItemStage? lookStage;
    QelBazaarWindow.Look? lastStaged;
    Element? lookSeat, lookFace;

    /// <param name="face">Stands in until the model is drawn, and for a model that cannot be had.</param>
    public Element HangSeat(Element face)
    {
        var seat = new Element().With("bzv__seat");
        seat.On<Click>(static click => click.Stop());
        seat.On<PointerDown>(down =>
        {
            seat.Capture(down.Pointer);
            down.Stop();
        });
        seat.On<PointerMove>(move =>
        {
            if (!seat.HasCapture(move.Pointer)) return;
            lookStage?.Drag(move.Step.X);
            move.Stop();
        });
        seat.On<PointerUp>(up => seat.ReleaseCapture(up.Pointer));
        seat.On<CaptureLost>(_ => lookStage?.EndDrag());
        seat.On<GeometryChange>(_ => ReportLookViewport());
        lookSeat?.Style.BackgroundImage = null;
        lookFace?.Displayed = true;
        lookSeat = seat;
        lookFace = face;
        return seat;
    }

    /// <summary>Puts a look on the stage; one that stands there already goes on turning.</summary>
    public void StageLook(QelBazaarWindow.Look look)
    {
        if (look != lastStaged) Show(lookStage ??= MakeStage(), look);
        lastStaged = look;
        ReportLookViewport();
        PaintLookSeat();
    }

    public void Release()
    {
        lastStaged = null;
        // Disabling clears the stage, and its report of that empties the seat.
        lookStage.Live()?.Enabled = false;
        lookSeat = null;
        lookFace = null;
    }

    QelItemStage MakeStage()
    {
        var stage = owner.Add<QelItemStage>();
        stage.stageOrigin = new(800, -1400, 40);
        stage.spinSpeed = 18;
        stage.LightBoost = 1.6f;
        stage.TriesOn = true;
        stage.StandsOn = "Stages/Dais";
        stage.OutputChanged += PaintLookSeat;
        return stage;
    }

    static void Show(QelItemStage stage, QelBazaarWindow.Look look)
    {
        // The camera takes its angle when it is made, which is at the first showing after the stage was off.
        var view = look.kind == "mount" ? WideView : NearView;
        if (stage.fieldOfView != view) stage.Enabled = false;
        stage.fieldOfView = view;
        stage.Enabled = true;
        stage.PieceOnly = look.kind is "mount" or "pet" or "weapon";
        stage.WholeBody = look.kind is "costume" or "wings";
        var isBroom = look.path.Contains("Broom", StringComparison.OrdinalIgnoreCase);
        (stage.Sway, stage.SwayAround) = isBroom ? (BroomSway, BroomTurn) : (0, 0);
        // Wings beat, and would brush the words beside them; so would the light of a broom's lamp.
        stage.Closeness = isBroom ? 1.05f : look.kind == "wings" ? 1.2f : 1.4f;
        stage.Hover = isBroom ? 0.5f : look.kind == "weapon" ? 0.06f : 0;
        stage.TurnTo(FirstTurn);
        stage.Show(look.path);
    }

    void ReportLookViewport()
    {
        if (lookSeat is not { Panel: { } panel, Box: { Width: > 0, Height: > 0 } box }) return;
        lookStage?.SetViewport((int)MathF.Round(box.Width * panel.PixelsPerUnit), (int)MathF.Round(box.Height * panel.PixelsPerUnit));
    }

    void PaintLookSeat()
    {
        var output = lookStage is { Enabled: true } ? lookStage.Output : null;
        lookSeat?.Style.BackgroundImage = output;
        lookFace?.Displayed = output is null;
    }
}

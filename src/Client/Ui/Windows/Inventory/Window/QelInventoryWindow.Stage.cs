namespace Qel;

// The picture of the character, the pet or a prop: which pane shows it, how large it is drawn, and turning it by a drag.
public sealed partial class QelInventoryWindow
{
    /// <summary>Less than the stage's own, which would cut off the crest of a helmet.</summary>
    const float ArchZoom = 1;
    const float StageAfterMs = 50;

    public bool useCharacterStage = true;

    ICharacterStage? stage;
    Element mid = null!, petStage = null!;
    Texture? lastStageTex;

    /// <summary>The pointer that turns the picture, and where it was last.</summary>
    (int Pointer, float X)? spin;

    QelWardrobeStage? Wardrobe => stage as QelWardrobeStage;
    Element StageSeat => WardrobeMode ? wardrobePage.View : vendMode ? stallPage.View : IsPetTab ? petStage : mid;

    void ListenToStage(Wiring wiring)
    {
        if (useCharacterStage) stage ??= Get<QelWardrobeStage>() ?? Add<QelWardrobeStage>(made => made.zoom = ArchZoom);
        if (stage is not { } watched) return;
        watched.OutputChanged += FollowStageOutput;
        wiring.AtEnd(() => watched.OutputChanged -= FollowStageOutput);
    }

    void BuildStage(Wiring wiring)
    {
        WireSeat(wiring, mid = Need("iv_mid"));
        WireSeat(wiring, petStage = Need("iv_petstage"));
    }

    void WireSeat(Wiring wiring, Element seat)
    {
        wiring.On<GeometryChange>(seat, _ => ReportViewport());
        wiring.On<PointerDown>(seat, down =>
        {
            if (down.Button != 0) return;
            seat.Capture(down.Pointer);
            spin = (down.Pointer, down.Position.X);
            down.Stop();
        });
        wiring.On<PointerMove>(seat, move =>
        {
            if (spin is not var (pointer, x) || pointer != move.Pointer) return;
            stage?.Spin(move.Position.X - x);
            spin = (pointer, move.Position.X);
        });
        wiring.On<PointerUp>(seat, up => seat.ReleaseCapture(up.Pointer));
        wiring.On<CaptureLost>(seat, lost => spin = spin?.Pointer == lost.Pointer ? null : spin);
    }

    void FollowStageAndWeapons()
    {
        Wardrobe?.IsInView = (!commerce || WardrobeMode) && !StageSeat.IsCovered;
        if (stage?.Output != lastStageTex) FollowStageOutput();
        if (WeaponSetIndex != wsetShown) PaintWeaponSetLine();
    }

    void FollowStageOutput()
    {
        lastStageTex = stage?.Output;
        if (IsBuilt) ApplyStageTexture();
    }

    /// <summary>So that the picture is drawn with as many pixels as its pane has.</summary>
    void ReportViewport()
    {
        if (Wardrobe is not { } wardrobe || StageSeat is not { Panel: { } panel } seat) return;
        var pixels = seat.Box.Size * panel.PixelsPerUnit;
        if (pixels is { X: > 0, Y: > 0 }) wardrobe.SetViewport((int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
    }

    void ApplyStageTexture()
    {
        ShowIn(wardrobePage?.View, WardrobeMode ? lastStageTex : null);
        ShowIn(stallPage.View, vendMode ? lastStageTex : null);
        var picture = vendMode || WardrobeMode ? null : lastStageTex;
        var showsPet = IsPetTab && picture is not null && Wardrobe is null or { HasPetModel: true };
        ShowIn(mid, IsPetTab ? null : picture);
        Need("iv_preview_t").Displayed = picture is null;
        ShowIn(petStage, showsPet ? picture : null);
        petStage.Classes.Set("pet__stage--live", showsPet);
        Need("iv_petstage_t").Displayed = !showsPet;
    }

    /// <summary>What comes into an empty pane fades in.</summary>
    static void ShowIn(Element? pane, Texture? picture)
    {
        if (pane is null) return;
        if (picture is not null && pane.Style.BackgroundImage is null) pane.PlayIn("iv__staged");
        pane.Style.BackgroundImage = picture;
    }
}

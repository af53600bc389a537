using Selvane;
using static Qel.SkinFacts;

namespace Qel;

/// <summary>The picture of the character, the pet or a thing: which pane shows it, how large it is drawn, and turning it by a drag.</summary>
sealed class FigurePane
{
    readonly ICharacterStage? stage;
    readonly InventoryFace face;
    readonly NamedParts parts;
    readonly Element mid, petStage, stall;
    readonly Element? wardrobe;
    Texture? lastStageTex;

    /// <summary>The template of the skin that stands on the stage in the character's place; 0 for none.</summary>
    int skinOnStage;

    /// <summary>The pointer that turns the picture, and where it was last.</summary>
    (int Pointer, float X)? spin;

    /// <param name="stall">The pane of the stall page.</param>
    /// <param name="wardrobe">The pane of the wardrobe, where there is one.</param>
    public FigurePane(Wiring wiring, Element root, ICharacterStage? stage, InventoryFace face, Element stall, Element? wardrobe)
    {
        this.stage = stage;
        this.face = face;
        this.stall = stall;
        this.wardrobe = wardrobe;
        parts = new(root);
        WireSeat(wiring, mid = parts["iv_mid"]);
        WireSeat(wiring, petStage = parts["iv_petstage"]);
        if (stage is null) return;
        stage.OutputChanged += FollowStageOutput;
        wiring.AtEnd(() => stage.OutputChanged -= FollowStageOutput);
    }

    QelWardrobeStage? Wardrobe => stage as QelWardrobeStage;
    Element StageSeat => face.IsWardrobe ? wardrobe! : face.IsVend ? stall : face.IsPetTab ? petStage : mid;

    /// <summary>Lets the picture be turned there.</summary>
    public void WireSeat(Wiring wiring, Element seat)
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

    /// <summary>Asleep it draws nothing.</summary>
    public void SetActive(bool on) => stage?.SetActive(on);

    /// <summary>The character has put on something else.</summary>
    public void Refresh() => Wardrobe?.Refresh();

    /// <summary>Lets the figure rest while nobody can see it, and notices a new picture of which the stage has not told.</summary>
    public void Watch()
    {
        Wardrobe?.IsInView = (!face.IsNarrow || face.IsWardrobe) && !StageSeat.IsCovered;
        if (stage?.Output != lastStageTex) FollowStageOutput();
    }

    public void Focus() => stage?.Focus(face.StageSubject);

    public void Paint()
    {
        ReportViewport();
        ApplyStageTexture();
    }

    public void ShowSkinOnStage(InvItem? item)
    {
        if (stage is not IPropStage props || SkinOf(item) is not { } skin || ModelFor(skin.displayPath) is not { } model)
        {
            ClearSkinStage();
            return;
        }
        stage.Focus(InvStageSubject.Prop);
        if (skinOnStage == skin.templateId) return;
        skinOnStage = skin.templateId;
        props.ShowProp(model, null);
    }

    static Template? ModelFor(string displayPath) => Inventory.LoadEquipmentDisplay(displayPath)?.Find(display => display.model is not null)?.model;

    public void ClearSkinStage()
    {
        if (skinOnStage == 0) return;
        skinOnStage = 0;
        Focus();
    }

    void FollowStageOutput()
    {
        lastStageTex = stage?.Output;
        ApplyStageTexture();
    }

    /// <summary>Tells the stage the pane's size, so that the picture is drawn with as many pixels.</summary>
    void ReportViewport()
    {
        if (Wardrobe is not { } figure || StageSeat is not { Panel: { } panel } seat) return;
        var pixels = seat.Box.Size * panel.PixelsPerUnit;
        if (pixels is { X: > 0, Y: > 0 }) figure.SetViewport((int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
    }

    void ApplyStageTexture()
    {
        ShowIn(wardrobe, face.IsWardrobe ? lastStageTex : null);
        ShowIn(stall, face.IsVend ? lastStageTex : null);
        var picture = face.IsVend || face.IsWardrobe ? null : lastStageTex;
        var showsPet = face.IsPetTab && picture is not null && Wardrobe is null or { HasPetModel: true };
        ShowIn(mid, face.IsPetTab ? null : picture);
        parts.Show("iv_preview_t", picture is null);
        ShowIn(petStage, showsPet ? picture : null);
        petStage.Classes.Set("pet__stage--live", showsPet);
        parts.Show("iv_petstage_t", !showsPet);
    }

    /// <summary>Fades a picture into an empty pane.</summary>
    static void ShowIn(Element? pane, Texture? picture)
    {
        if (pane is null) return;
        if (picture is not null && pane.Style.BackgroundImage is null) pane.PlayIn("iv__staged");
        pane.Style.BackgroundImage = picture;
    }
}

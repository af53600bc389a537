using Selvane;

namespace Qel;

/// <summary>
/// The player's own body, live, in a picture of the canvas inventory. The stage is that of the game's own bags: it keeps the body while the
/// same character is played, and draws nothing while the picture is hidden.
/// </summary>
public sealed class VelmoorOptimizedCharacterPreview : ListeningComponent
{
    public CanvasPicture output = null!;

    QelWardrobeStage? stage;
    bool requestedVisible, petFocus;

    public void SetVisible(bool visible)
    {
        if (visible == requestedVisible) return;
        requestedVisible = visible;
        stage ??= Add<QelWardrobeStage>();
        Fit();
        stage.SetActive(visible);
    }

    /// <summary>Shows the pet in place of the player, if there is one.</summary>
    public void SetPetFocus(bool on) => petFocus = on;

    /// <param name="pixels">How far it is dragged to the right.</param>
    public void RotatePreview(float pixels) => stage?.Spin(pixels);

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.EQUIPPED_UPDATE, () => stage?.Refresh());

    protected override void OnLateFrame()
    {
        if (requestedVisible)
        {
            Fit();
            stage!.Focus(petFocus && stage.HasPetModel ? InvStageSubject.Pet : InvStageSubject.Character);
        }
        var shown = requestedVisible ? stage?.Output : null;
        output.Picture = shown;
        output.Enabled = shown is not null;
    }

    protected override void OnDisabled()
    {
        SetVisible(false);
        base.OnDisabled();
    }

    void Fit()
    {
        var area = output.Box.OnScreen;
        stage!.SetViewport((int)area.Width, (int)area.Height);
    }
}

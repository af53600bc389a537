namespace Selvane;

/// <summary>The piece that is being worked at: its picture and health. Something dropped on it is built in.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasBuildObjectTarget : ListeningComponent, IDropTarget
{
    public CanvasLabel nameText = null!;
    public CanvasPicture portrait = null!;
    public CanvasSlider healthBar = null!;

    public bool showing { get; private set; }

    public void Show() => Get<CanvasGroup>()!.Shown = showing = true;
    public void Hide() => Get<CanvasGroup>()!.Shown = showing = false;

    public void UpdateClaimObject()
    {
        if (ClaimDesk.Piece is not { } piece || WorldBuilder.Instance?.GetBuildObjectTemplate(piece) is not { } template) return;
        nameText.Text = ClaimDesk.PieceName;
        portrait.Picture = template.Icon ?? Picture.None;
        healthBar.SetSilently(piece.maxHealth > 0 ? (float)piece.health / piece.maxHealth : 0);
    }

    public void OnDrop(CanvasPointer eventData) => PieceImprovement.Drop(eventData);

    protected override void Listen(Wiring wiring)
    {
        Hide();
        wiring.Event(EVENTS.CLAIM_OBJECT_SELECTED, Follow);
        wiring.Event(EVENTS.CLAIM_OBJECT_UPDATED, Follow);
    }

    // The player lets go of a piece by walking away, too.
    protected override void OnFrame()
    {
        if (showing && ClaimDesk.Piece is null) Hide();
    }

    void Follow()
    {
        if (ClaimDesk.Piece is null) Hide();
        else if (!showing) Show();
        UpdateClaimObject();
    }
}

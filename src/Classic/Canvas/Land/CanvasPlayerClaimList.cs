namespace Selvane;

/// <summary>The player's land, wherever it lies, and its tax.</summary>
public sealed class CanvasPlayerClaimList : CanvasWindowBase
{
    public SceneObject grid = null!, noClaims = null!;
    public CanvasClaimListEntry claimPrefab = null!;

    /// <summary>It opens when there is news of the player's land, and closes when there is none left.</summary>
    public bool autoShowHide;

    readonly List<CanvasClaimListEntry> claims = [];

    public void UpdateDisplay()
    {
        var own = WorldBuilder.Instance?.PlayerClaims ?? [];
        claims.Fit(grid, claimPrefab, own.Count);
        foreach (var (place, claim) in own.Index()) claims[place].UpdateDisplay(claim);
        noClaims.Active = own.Count == 0;
        if (own.Count == 0 && autoShowHide) Hide();
    }

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.CLAIM_LIST_UPDATE, () =>
    {
        if (autoShowHide && !IsOpen) Show();
        else UpdateDisplay();
    });

    protected override void Shown() => UpdateDisplay();
}

namespace Selvane;

/// <summary>
/// The model behind a window for land: the claim on which the player stands, and what can be done there: build, trade the claim, share it.
/// </summary>
public sealed partial class ClaimDesk(IClaimWindow window)
{
    public const string Nothing = "-";

    public ClaimPage Page { get; private set; }

    /// <summary>Once opened, the list of limits comes back with the list of buildings.</summary>
    public bool ShowsLimits { get; private set; }

    static WorldBuilder Builder => WorldBuilder.Instance!;
    public static Claim? Claim => WorldBuilder.Instance?.activeClaim;

    /// <summary>The pieces that can be built, for a player who may do anything here.</summary>
    static ClaimPage FirstPage => Claim is { IsOpenToPlayer: true } ? ClaimPage.Objects : ClaimPage.None;

    public void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CLAIM_CHANGED, ClaimChanged);
        wiring.Event(EVENTS.CLAIM_OBJECT_SELECTED, PieceSelected);
        wiring.Event(EVENTS.CLAIM_OBJECT_UPDATED, PieceUpdated);
        // The bags tell how much there is of each material.
        wiring.Events([EVENTS.BUILDER_UPDATE, EVENTS.INVENTORY_UPDATE], Repaint);
        wiring.Event(EVENTS.CLAIM_UPGRADE_SHOW, news =>
        {
            if (!window.IsOpen || Claim is not { } claim || Selvane.UpgradeOffer.Read(news.eventArgs, claim) is not { } offer) return;
            Upgrade = offer;
            Turn(ClaimPage.Upgrade);
        });
    }

    /// <summary>The window has opened.</summary>
    public void Open()
    {
        Builder.ShowClaims = true;
        Builder.buildingState = WorldBuildingState.Standard;
        Page = ClaimPage.None;
        Refresh();
    }

    /// <summary>The window has closed: whatever hung on the pointer goes back to where it was.</summary>
    public void Close()
    {
        if (WorldBuilder.Instance is not { } builder) return;
        builder.ShowClaims = false;
        builder.SelectedObject = null;
        builder.ForgetRemovedSelection();
        builder.buildingState = WorldBuildingState.None;
        Page = ClaimPage.None;
        builder.itemsPlacedToUpgrade.Clear();
        window.ReturnMaterials();
    }

    public void Turn(ClaimPage page)
    {
        Page = page;
        window.Paint();
    }

    public void ShowLimits()
    {
        ShowsLimits = !ShowsLimits;
        window.Paint();
    }

    /// <summary>"3/10" and the term of what may stand so often, for each kind that has a limit.</summary>
    public static IEnumerable<(string Count, string Name)> Limits => Claim is not { } claim ? []
        : claim.limits.Select(limit => ($"{claim.limitsCount.GetValueOrDefault(limit.Key)}/{limit.Value}", Builder.GetBuildingCategory(limit.Key)));

    /// <summary>Begins anew with the summary, unless the player is just sharing the claim.</summary>
    void Refresh()
    {
        if (Page != ClaimPage.Permissions || Claim is null) Page = FirstPage;
        if (Page == ClaimPage.Objects && Builder.buildingState == WorldBuildingState.None) Builder.buildingState = WorldBuildingState.Standard;
        window.Paint();
    }

    void ClaimChanged()
    {
        if (!window.IsOpen) return;
        if (Claim is null)
        {
            window.Hide();
            return;
        }
        Refresh();
        Builder.buildingState = WorldBuildingState.EditItem;
    }

    void Repaint()
    {
        if (window.IsOpen) window.Paint();
    }
}

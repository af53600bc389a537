/*
 * Lists the player's claims with their tax, from the list that WorldBuilder keeps. A claim event
 * refreshes the list, or opens the window first if autoShowHide is set. Rows are made once by
 * MakeRow and bound to claims as needed, while a timer moves the tax clocks of the rows on every
 * second.
 */
using Qel;

namespace Selvane;

/// <summary>The player's land, wherever it lies, and its tax.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneClaimPanel() : UISelvaneWindowBase("framework/claims")
{
    const float RowHeight = 150;
    const long CountEveryMs = 1000;

    /// <summary>It opens when there is news of the player's land, and closes when there is none left.</summary>
    public bool autoShowHide;

    /// <summary>
    /// These are the rows that were made, not the claims; the timer needs them to reach each clock.
    /// </summary>
    readonly List<UISelvaneClaimPanelListEntry> claims = [];

    public override string MenuBarButton => "toolbar-claimlist";

    static List<ClaimListEntry> Own => WorldBuilder.Instance?.PlayerClaims ?? [];

    public void UpdateDisplay()
    {
        Need<ListView>("list").Items = Own.ToArray();
        Need("no-claims").Displayed = Own.Count == 0;
        // Show comes through here as well, so with autoShowHide set an empty panel closes again at
        // once.
        if (Own.Count == 0 && autoShowHide) Hide();
    }

    public override void Show()
    {
        base.Show();
        UpdateDisplay();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        claims.Clear();
        var grid = window.Need<ListView>("list");
        grid.RowHeight = RowHeight;
        grid.MakeRow = MakeRow;
        // Taken from the array that the grid was given, so that the index fits what is shown even
        // if WorldBuilder's list has changed since.
        grid.BindRow = (row, index) => ((UISelvaneClaimPanelListEntry)row.UserData!).SetData((ClaimListEntry)grid.Items[index]!);
        Wiring.Every(window, CountEveryMs, () =>
        {
            if (IsVisible) claims.ForEach(static claim => claim.Count());
        });
        Wiring.Event(EVENTS.CLAIM_LIST_UPDATE, () =>
        {
            if (autoShowHide && !IsVisible) Show();
            else UpdateDisplay();
        });
        return true;
    }

    Element MakeRow()
    {
        var row = Layout.Need("framework/claim-row").CreateOne();
        var entry = new UISelvaneClaimPanelListEntry(row);
        row.UserData = entry;
        claims.Add(entry);
        return row;
    }
}

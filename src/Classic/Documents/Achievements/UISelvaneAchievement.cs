/*
 * Lists the achievements that SelvaneAchievements holds, with a UISelvaneAchievementSlot behind
 * each row. Opening the window asks for their status and at once draws what is already there;
 * ACHIEVEMENT_UPDATE draws it again, and so does a change of the player's title while the window
 * is open. registerUI has to set the grid before UpdateDetails can fill it.
 */
using Qel;

namespace Selvane;

/// <summary>The player's achievements. A click wears the name of one, and another takes it off.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneAchievement() : UISelvaneWindowBase("framework/achievements")
{
    const float RowHeight = 116;

    /// <summary>
    /// Holds the subscription to the player's title from Show to Hide. Show disposes it first, so
    /// that opening twice does not subscribe twice.
    /// </summary>
    readonly Wiring watching = new();
    ListView grid = null!;

    public override string MenuBarButton => "toolbar-achievements";

    public override void Show()
    {
        base.Show();
        watching.Dispose();
        if (QelSafeClient.Player is { } player) watching.Properties(player, ["title"], UpdateDetails);
        SelvaneAchievements.Instance!.GetAchievementStatus();
        UpdateDetails();
    }

    public override void Hide()
    {
        base.Hide();
        watching.Dispose();
    }

    public void UpdateDetails() => grid.Items = SelvaneAchievements.Instance?.achivments.ToArray() ?? [];

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        grid = window.Need<ListView>("list");
        grid.Selection = ListSelection.None;
        grid.RowHeight = RowHeight;
        grid.MakeRow = static () => new UISelvaneAchievementSlot(Layout.Need("framework/achievement-row").CreateOne()).root;
        // The slot's constructor left the slot in the row's UserData, which is why the cast finds
        // it here.
        grid.BindRow = (row, index) => ((UISelvaneAchievementSlot)row.UserData!).SetData((SelvaneAchievement)grid.Items[index]!);
        Wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, UpdateDetails);
        Wiring.AtEnd(watching.Dispose);
        return true;
    }
}

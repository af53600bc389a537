/*
 * Shows the points gathered towards the next level and a grid that compares two levels bonus by
 * bonus. The first wiring happens in registerUI; after that Show, the update events and the two
 * turn buttons all lead to UpdateData, which refills the window. VipComparison holds the pair of
 * levels, and Compare reads it for each row, so the pair must be settled before the grid is shown.
 * Only the time left is written by OnFrame.
 */
using Qel;
using static Diya.Translations;

namespace Selvane;

/// <summary>The player's patronage, how far the next level is, and two of the levels side by side.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneVipWindow() : UISelvaneWindowBase("framework/vip")
{
    /// <summary>The event that opens it.</summary>
    public const string Opens = "VIP_SHOW";

    readonly VipComparison levels = new();
    NamedParts parts = null!;
    KeyedList<string, string> grid = null!;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        parts = new(window);
        grid = new(window.Need("vip-grid"), "framework/vip-row", static bonus => bonus, Compare) { SelectedClass = null };
        Wiring.Click(parts["next-button"], () => Turn(1));
        Wiring.Click(parts["prev-button"], () => Turn(-1));
        Wiring.Event(Opens, Show);
        Wiring.Arrived(static () => SelvaneVip.Instance!.GetAllVips());
        Wiring.Events([EVENTS.VIPS_UPDATE, EVENTS.VIP_UPDATE], UpdateData);
        return true;
    }

    public override void Show()
    {
        base.Show();
        SelvaneVip.Instance!.GetAllVips();
        // Fills the window from what SelvaneVip holds now; it must follow the base call, as
        // UpdateData returns early while the window is not visible.
        UpdateData();
    }

    public override void UpdateData()
    {
        if (!IsVisible || SelvaneVip.Instance is not { } vip) return;
        parts.Set("vip-name", Say(vip.GetName));
        var isOnTheWay = vip.GetMaxPoints > 0;
        foreach (var part in (string[])["progress", "vip-status"]) parts[part].Style.Visibility = isOnTheWay ? Visibility.Visible : Visibility.Hidden;
        var progress = parts.Get<UIProgressBar>("progress");
        progress.Low = 0;
        // At least 1, so the range is not empty when the maximum is 0 and the bar is hidden.
        progress.High = Math.Max(1, vip.GetMaxPoints);
        progress.Value = vip.GetPoints;
        parts.Set("vip-status", $"{vip.GetPoints} / {vip.GetMaxPoints}");

        levels.Fit();
        WriteTitle("vip-title-a", levels.Left);
        WriteTitle("vip-title-b", levels.Right);
        parts["prev-button"].Enabled = levels.HasPrevious;
        parts["next-button"].Enabled = levels.HasNext;
        grid.Show(vip.GetBonuseNames);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsVisible) return;
        parts.Set("vip-time", VipTerms.TimeLeft(out var isOver));
        parts.Mark("vip-time", "vip-expired", isOver);
    }

    void Turn(int by)
    {
        levels.Turn(by);
        UpdateData();
    }

    void Compare(Element row, string bonus)
    {
        row.Need<Label>("vip-name").Text = Say(bonus);
        row.Need<Label>("vip-bonus-a").Text = VipTerms.Grants(levels.Left, bonus);
        row.Need<Label>("vip-bonus-b").Text = VipTerms.Grants(levels.Right, bonus);
    }

    /// <summary>Past the last level there is nothing to name.</summary>
    void WriteTitle(string label, Vip? level)
    {
        parts.Set(label, level is null ? "" : Say(level.name));
        // A missing level gives null, which cannot equal the player's level, since UpdateData has
        // already returned if there is no SelvaneVip.
        parts.Mark(label, "vip-own-level", level?.level == SelvaneVip.Instance?.GetLevel);
    }
}

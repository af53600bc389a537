using System.Globalization;

namespace Selvane;

/// <summary>A task of the day, and how far it is done.</summary>
public sealed class DailyMissionRow : CanvasPart
{
    public CanvasLabel what = null!, reward = null!, amount = null!, claimText = null!;
    public CanvasSlider progress = null!;
    public CanvasButton claim = null!;
    /// <summary>The filling of the bar while there is something left to do, and after that.</summary>
    public Picture? begun, finished;

    public void Show(string what, string reward, int done, int target, bool isClaimed)
    {
        this.what.Text = what;
        this.reward.Text = $"Reward:  {reward}";
        amount.Text = isClaimed ? "CLAIMED" : string.Create(CultureInfo.InvariantCulture, $"{done:n0} / {target:n0}");
        claimText.Text = isClaimed ? "CLAIMED" : done < target ? "IN PROGRESS" : "CLAIM";
        // The beginning is seen as well.
        progress.SetSilently(isClaimed ? 1 : Math.Max(0.02f, (float)done / target));
        progress.Fill?.Get<CanvasPicture>()?.Picture = isClaimed || done >= target ? finished : begun;
    }
}

/// <summary>A day of the month's presents.</summary>
public sealed class DailyDay : CanvasPart
{
    public CanvasLabel number = null!;
    public SceneObject claimedMark = null!, todayMark = null!;

    public void Show(int day, bool isClaimed, bool isToday)
    {
        number.Text = $"{day}";
        claimedMark.Active = isClaimed;
        todayMark.Active = isToday;
    }
}

/// <summary>How much waits to be taken; hidden when nothing does.</summary>
public sealed class QelTodayBadge : CanvasPart
{
    public SceneObject badgeRoot = null!;
    public CanvasLabel countLabel = null!;

    protected override void OnEnabled()
    {
        QelDailyPanel.BadgeChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => QelDailyPanel.BadgeChanged -= Refresh;

    void Refresh()
    {
        badgeRoot.Active = QelDailyPanel.UnclaimedCount > 0;
        countLabel.Text = QelDailyPanel.UnclaimedCount < 10 ? $"{QelDailyPanel.UnclaimedCount}" : "9+";
    }
}

/*
 * Shows the player's points and time left above a comparison of two levels, Left and Right, which
 * VipComparison holds. UpdateDisplay writes all of it anew when the window is shown, after a VIP
 * event and after each turn of the pages. WriteTimeLeft also runs by itself every second, so that
 * the time goes on between those.
 */
using static Diya.Translations;

namespace Selvane;

/// <summary>The player's patronage, how far the next level is, and what the levels grant.</summary>
public sealed class CanvasVipWindow : CanvasWindowBase
{
    readonly VipComparison levels = new();
    readonly List<CanvasVipSlot> list = [];

    public CanvasLabel? VipName, VipTime, VipStatus, TitleVipA, TitleVipB;
    public CanvasSlider? VipProgress;
    public SceneObject? prevButton, nextButton;
    public Colour expiredTimeColor = new(1, 0, 0), currentLevelTitleColor = new(0, 1, 0), defaultTitleColor = Colour.White;
    public CanvasVipSlot prefab = null!;
    public SceneObject grid = null!;

    Colour defaultTimeColor;

    public IEnumerable<CanvasVipSlot> Rows => list.Where(static row => row.Object.Active);

    public void Next() => Turn(1);
    public void Prev() => Turn(-1);

    public void UpdateDisplay()
    {
        if (SelvaneVip.Instance is not { } vip) return;
        VipName?.Text = Say(vip.GetName);
        // Without a maximum there is no next level to fill up to, so the bar and its figures are
        // hidden, and the division below is skipped.
        var isOnTheWay = vip.GetMaxPoints > 0;
        VipProgress?.Object.Active = isOnTheWay;
        VipStatus?.Enabled = isOnTheWay;
        // The cast makes the division give a fraction: 250 of 1000 points is 0.25. The clamp holds
        // 1200 of 1000 at 1.
        if (isOnTheWay) VipProgress?.SetSilently(Math.Clamp((float)vip.GetPoints / vip.GetMaxPoints, 0, 1));
        VipStatus?.Text = $"{vip.GetPoints} / {vip.GetMaxPoints}";

        WriteTimeLeft();
        // Called before the pair and the arrows are read, so that titles, arrows and bonus rows
        // all show the same state.
        levels.Fit();
        WriteTitle(TitleVipA, levels.Left);
        WriteTitle(TitleVipB, levels.Right);
        prevButton?.Active = levels.HasPrevious;
        nextButton?.Active = levels.HasNext;
        var bonuses = vip.GetBonuseNames;
        list.Fit(grid, prefab, bonuses.Count);
        foreach (var (row, bonus) in bonuses.Index())
            list[row].UpdateDetaile(Say(bonus), VipTerms.Grants(levels.Left, bonus), VipTerms.Grants(levels.Right, bonus));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Taken before WriteTimeLeft can put the expired colour on the label, as this is the
        // colour it returns to.
        defaultTimeColor = VipTime?.Colour ?? Colour.White;
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.VIPS_UPDATE, EVENTS.VIP_UPDATE], UpdateDisplay);
        wiring.Arrived(() => SelvaneVip.Instance!.GetAllVips());
    }

    protected override void Shown()
    {
        SelvaneSocial.Instance!.SendGetFriends();
        UpdateDisplay();
    }

    protected override void OnStarted() => Every(seconds: 1, WriteTimeLeft);

    void WriteTimeLeft()
    {
        // The timer also ticks while the window is closed.
        if (!IsOpen || VipTime is null) return;
        VipTime.Text = VipTerms.TimeLeft(out var isOver);
        VipTime.Colour = isOver ? expiredTimeColor : defaultTimeColor;
    }

    void Turn(int by)
    {
        levels.Turn(by);
        UpdateDisplay();
    }

    /// <summary>Past the last level there is nothing to name.</summary>
    void WriteTitle(CanvasLabel? title, Vip? level)
    {
        title?.Text = level is null ? "" : Say(level.name);
        // Past the last level the left side is null, which does not equal the player's level, so
        // the title takes the default colour.
        title?.Colour = level?.level == SelvaneVip.Instance?.GetLevel ? currentLevelTitleColor : defaultTitleColor;
    }
}

/*
 * Ties one row of the achievements list to the achievement that it shows at the moment. The
 * constructor finds the labels and the bar, wires the pointer and leaves the slot in the row's
 * UserData, from where the window's BindRow takes it to call SetData. Hovering and clicking then
 * act on the achievement that SetData stored last.
 */
namespace Selvane;

/// <summary>An achievement and how far the player is. Under the pointer it tells what it asks for.</summary>
public sealed class UISelvaneAchievementSlot
{
    readonly Label m_name, m_status;
    readonly UIProgressBar m_progress;

    /// <summary>
    /// Null until the first SetData; till then a click does nothing and no tooltip opens.
    /// </summary>
    SelvaneAchievement? achievement;

    public UISelvaneAchievementSlot(Element row)
    {
        root = row;
        row.UserData = this;
        m_name = row.Need<Label>("name");
        m_status = row.Need<Label>("status");
        m_progress = row.Need<UIProgressBar>("progress");
        row.On<Click>(_ => Click());
        row.On<PointerEnter>(_ => MouseEntered = true);
        row.On<PointerLeave>(_ => MouseEntered = false);
    }

    public Element root { get; }

    public bool MouseEntered
    {
        get;
        set
        {
            field = value;
            if (!value) UISelvaneTooltip.Instance?.Hide();
            else if (achievement is { } told) UISelvaneTooltip.Instance?.Show(root, WornTitle.Describe(told));
        }
    }

    public void SetData(SelvaneAchievement shown)
    {
        achievement = shown;
        var isWorn = WornTitle.IsWorn(shown);
        m_name.Text = Translations.Say(shown.name);
        // An active achievement gets one of these two classes, depending on whether its title is
        // worn, and an inactive one gets neither. Both are set each time, so that a reused row
        // keeps nothing of its last achievement.
        m_name.Classes.Set("achievement-active", shown.active && !isWorn);
        m_name.Classes.Set("achievement-active-title", shown.active && isWorn);
        m_status.Text = $"{shown.value}/{shown.max}";
        m_progress.Low = 0;
        m_progress.High = shown.max;
        m_progress.Value = shown.value;
    }

    public void Click()
    {
        if (achievement is { } worn) WornTitle.Toggle(worn);
    }
}

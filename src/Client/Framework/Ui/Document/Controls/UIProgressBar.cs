namespace Selvane;

/// <summary>A bar whose parts have classes that its layout chooses, with "25/100" written over it.</summary>
public class UIProgressBar : ProgressBar
{
    /// <summary>The value that the layout gives leaves the title as it is.</summary>
    bool isLoaded;

    public UIProgressBar()
    {
        On<PointerEnter>(_ => MiniTooltips.Show(this, Tooltip));
        On<PointerLeave>(_ => UISelvaneMiniTooltip.Instance?.Hide());
    }

    /// <summary>Shown at once beside the pointer, in place of the engine's hint.</summary>
    public new string Tooltip { get; set; } = "";

    /// <summary>The title shows it as it is, also outside the bounds.</summary>
    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            if (!isLoaded) return;
            if (showLabel) Title = $"{value}/{High}";
            ShowTitle();
        }
    }

    public bool showLabel { get; set; } = true;
    public string containerClass { get; set; } = "UIProgressBar__container";
    public string backgroundClass { get; set; } = "UIProgressBar__background";
    public string progressBarClass { get; set; } = "UIProgressBar__progressBar";
    public string titleContainerClass { get; set; } = "UIProgressBar-title__container";
    public string titleClass { get; set; } = "UIProgressBar__title";

    protected override void OnLoaded()
    {
        isLoaded = true;
        Container.Classes.Add(containerClass);
        Background.Classes.Add(backgroundClass);
        Fill.Classes.Add(progressBarClass);
        TitleContainer.Classes.Add(titleContainerClass);
        TitleLabel.Classes.Add(titleClass);
        UITools.RemoveEngineClassStyle(this);
        ShowTitle();
    }

    void ShowTitle() => TitleLabel.Style.Visibility = showLabel ? Visibility.Visible : Visibility.Hidden;
}

namespace Diya;

/// <summary>How far something has come between a low and a high value, with a title over it.</summary>
public class ProgressBar : Control<float>
{
    public const string ClassName = "progress-bar";
    float low, high = 100;

    public ProgressBar() : base(0)
    {
        Classes.Add(ClassName);
        // Callers reach these parts by their place in the tree: container, background, then fill and title container.
        TitleContainer.Add(TitleLabel);
        Background.Add(Fill);
        Background.Add(TitleContainer);
        Container.Add(Background);
        Add(Container);
        ShowValue();
    }

    public Element Container { get; } = Part(new Element(), "progress-bar__container", ignoresPointer: false);
    public Element Background { get; } = Part(new Element(), "progress-bar__background", ignoresPointer: false);
    public Element Fill { get; } = Part(new Element(), "progress-bar__fill");
    public Element TitleContainer { get; } = Part(new Element(), "progress-bar__title-container");
    public Label TitleLabel { get; } = Part(new Label(), "progress-bar__title");

    public string Title
    {
        get => TitleLabel.Text;
        set => TitleLabel.Text = value;
    }

    public float Low
    {
        get => low;
        set
        {
            low = value;
            ShowValue();
        }
    }

    public float High
    {
        get => high;
        set
        {
            high = value;
            ShowValue();
        }
    }

    /// <summary>The filled share, 0 to 1. The value itself may lie outside the bounds.</summary>
    public float Share => high > low ? Maths.Clamp01((Value - low) / (high - low)) : 0;

    protected override void ShowValue() => Fill.Style.Width = Length.Percent(Share * 100);
}

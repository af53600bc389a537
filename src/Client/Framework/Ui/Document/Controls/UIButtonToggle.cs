namespace Selvane;

/// <summary>A button that is on or off, and changes with each press. Colours that are left transparent are the style sheet's business.</summary>
public class UIButtonToggle : Button
{
    public UIButtonToggle() => Clicked += () => IsOn = !IsOn;

    /// <summary>The class that it has while it is on.</summary>
    public string SelectedClassName { get; set; } = "k-tab--on";

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    public Colour BackgroundColorNormal { get; set; }
    public Colour TextColorNormal { get; set; }
    public Colour BackgroundColorChecked { get; set; }
    public Colour TextColorChecked { get; set; }

    // Its colours may stand behind "is-on" in a layout.
    protected override void OnLoaded() => ShowState();

    void ShowState()
    {
        Classes.Set(SelectedClassName, IsOn);
        Style.Colour = Given(IsOn ? TextColorChecked : TextColorNormal);
        Style.BackgroundColour = Given(IsOn ? BackgroundColorChecked : BackgroundColorNormal);
    }

    static Colour? Given(Colour colour) => colour.A > 0 ? colour : null;
}

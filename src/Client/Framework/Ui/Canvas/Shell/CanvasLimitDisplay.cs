namespace Selvane;

/// <summary>A row of a list of limits, such as "Towers: 2 / 4".</summary>
public sealed class CanvasLimitDisplay : CanvasPart
{
    public CanvasLabel? nameText, valueText;

    /// <param name="name">A term.</param>
    public void Display(string value, string name)
    {
        valueText?.Text = value;
        nameText?.Text = Translations.Say(name);
    }
}

namespace Selvane;

/// <summary>One faction: its stance, the next ones on both sides, and how far the player is within it.</summary>
public sealed class CanvasFactionStancesSlot : CanvasPart
{
    public new CanvasLabel? Name;
    public CanvasLabel? Stance, StanceNext, StancePrev;
    public CanvasSlider? slider;

    public void UpdateDisplay(FactionStance stance)
    {
        Name?.Text = Translations.Say(stance.Faction);
        Stance?.Text = Translations.Say(stance.Stance);
        StanceNext?.Text = stance.Above == "" ? "" : Translations.Say(stance.Above);
        StancePrev?.Text = stance.Below == "" ? "" : Translations.Say(stance.Below);
        if (slider is null) return;
        // In this order the value is never cut by the ends of the last band.
        (slider.Low, slider.High) = (Math.Min(slider.Low, stance.From), Math.Max(slider.High, stance.To));
        slider.SetSilently(stance.Reputation);
        (slider.Low, slider.High) = (stance.From, stance.To);
    }
}

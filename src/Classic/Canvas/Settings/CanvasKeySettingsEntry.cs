/*
 * Paints the row of one action; CanvasControls must set action before it calls Show, which reads
 * the captions and keys from it.
 */
namespace Selvane;

/// <summary>An action with its two keys.</summary>
public sealed class CanvasKeySettingsEntry : CanvasPart
{
    public CanvasLabel? RichLabel, buttonRichText, altButtonRichText;
    public CanvasButton? button, altButton;

    public ListedAction action;

    public void Show(bool canBePicked)
    {
        RichLabel?.Text = Translations.Say(action.Name);
        buttonRichText?.Text = action.Caption;
        altButtonRichText?.Text = action.AltCaption;
        // Keys that cannot be changed stay locked even when no capture is running.
        button?.Interactable = canBePicked && action.Keys.canChange;
        altButton?.Interactable = canBePicked && action.Keys.canChange;
    }
}

namespace Selvane;

/// <summary>An action with its two keys.</summary>
public sealed class CanvasKeySettingsEntry : CanvasPart
{
    public CanvasLabel? RichLabel, buttonRichText, altButtonRichText;
    public CanvasButton? button, altButton;

    /// <summary>The name of the action.</summary>
    public string action = "";
    public SelvaneKeyDefinition def = new();

    public void Show(bool canBePicked)
    {
        RichLabel?.Text = Translations.Say(action);
        buttonRichText?.Text = KeyCapture.Caption(def.key, def.useKeyControl, def.useKeyShift, def.useKeyAlt);
        altButtonRichText?.Text = KeyCapture.Caption(def.altKey, def.useAltKeyControl, def.useAltKeyShift, def.useAltKeyAlt);
        button?.Interactable = canBePicked && def.canChange;
        altButton?.Interactable = canBePicked && def.canChange;
    }
}

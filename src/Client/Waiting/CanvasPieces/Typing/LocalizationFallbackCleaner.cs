namespace Selvane;

/// <summary>Takes off the key that a missing translation shows before its term.</summary>
public sealed class LocalizationFallbackCleaner : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasLabel? textField;
    public string fallbackPrefix = "Items/";

    protected override void OnCreated() => textField ??= Get<CanvasLabel>();

    protected override void OnFrame()
    {
        if (textField.Live() is not { } label || !label.Text.StartsWith(fallbackPrefix, StringComparison.Ordinal)) return;
        label.Text = label.Text[fallbackPrefix.Length..];
        Enabled = false;
    }
}

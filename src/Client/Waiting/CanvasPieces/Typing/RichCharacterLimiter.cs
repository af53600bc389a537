namespace Selvane;

/// <summary>Limits the length of the field beside it, also for texts that code puts there.</summary>
public sealed class RichCharacterLimiter : Component
{
    public int characterLimit = 100;

    CanvasField? inputField;

    protected override void OnCreated()
    {
        inputField = Get<CanvasField>();
        inputField?.Limit = characterLimit;
        inputField?.Changed += HandleTextChange;
    }

    protected override void OnDestroyed() => inputField?.Changed -= HandleTextChange;

    void HandleTextChange(string text)
    {
        if (text.Length > characterLimit) inputField!.Text = text[..characterLimit];
    }
}

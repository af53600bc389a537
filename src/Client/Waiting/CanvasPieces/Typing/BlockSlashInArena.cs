namespace Selvane;

/// <summary>Lets nobody type a slash, and so no command, while in an arena.</summary>
public sealed class BlockSlashInArena : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasField? inputField;
    public bool inArena = true;

    protected override void OnStarted()
    {
        inputField ??= Get<CanvasField>();
        inputField?.Changed += OnInputChanged;
    }

    protected override void OnDestroyed() => inputField?.Changed -= OnInputChanged;

    void OnInputChanged(string value)
    {
        if (!inArena || !value.Contains('/')) return;
        var before = value[..Math.Min(inputField!.CaretPosition, value.Length)].Replace("/", "");
        inputField.Text = value.Replace("/", "");
        inputField.CaretPosition = before.Length;
    }
}

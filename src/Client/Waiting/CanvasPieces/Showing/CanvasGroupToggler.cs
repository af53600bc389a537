namespace Selvane;

/// <summary>Shows and hides a panel by its group, for buttons and by a key of its own.</summary>
public sealed class CanvasGroupToggler : Component
{
    public enum ShortcutMode { Toggle, ShowOnly, HideOnly }

    /// <summary>The one beside it, when not set.</summary>
    public CanvasGroup? canvasGroup;
    public bool forceHiddenOnStart = true;

    public bool enableKeyboardShortcut = true;
    /// <summary>Without one it listens to no key.</summary>
    public Key primaryKey;
    /// <summary>Held together with the key. Others may be held, too.</summary>
    public bool requireCtrl, requireAlt, requireShift;
    public ShortcutMode shortcutMode;
    public bool disableWhileTyping = true;

    public event Action? OnShown, OnHidden;

    bool ShortcutFired => enableKeyboardShortcut && primaryKey != Key.None && Input.WasPressed(primaryKey) && (Input.Modifiers & Required) == Required
        && !(disableWhileTyping && ClientAPI.UIHasFocus());

    Modifiers Required => (requireCtrl ? Modifiers.Control : 0) | (requireAlt ? Modifiers.Alt : 0) | (requireShift ? Modifiers.Shift : 0);

    public void Show() => Apply(true);
    public void Hide() => Apply(false);
    public void Toggle() => Apply(canvasGroup.Live() is not { Opacity: > 0.5f });

    public void Apply(bool visible)
    {
        if (canvasGroup.Live() is not { } group) return;
        group.Shown = visible;
        group.Interactable = true;
        Guarded.Raise(visible ? OnShown : OnHidden);
    }

    /// <summary>Without a word to anybody.</summary>
    public void HideImmediate() => canvasGroup.Live()?.Shown = false;

    protected override void OnCreated()
    {
        canvasGroup ??= Get<CanvasGroup>();
        if (forceHiddenOnStart) HideImmediate();
    }

    protected override void OnFrame()
    {
        if (!ShortcutFired) return;
        if (shortcutMode == ShortcutMode.Toggle) Toggle();
        else Apply(shortcutMode == ShortcutMode.ShowOnly);
    }
}

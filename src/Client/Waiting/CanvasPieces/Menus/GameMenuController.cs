namespace Selvane;

/// <summary>Fades a menu in and out. While it fades out it can still be used.</summary>
public sealed class GameMenuController : Component
{
    public CanvasGroup? menuGroup;
    /// <summary>In seconds, also while the game pauses.</summary>
    public float duration = 0.2f;

    Routine? fade;

    public bool isOpen { get; private set; }

    public void ToggleMenu()
    {
        fade?.Stop();
        isOpen = !isOpen;
        fade = StartRoutine(Fade(isOpen));
    }

    public void SetImmediate(bool open)
    {
        fade?.Stop();
        isOpen = open;
        Set(open ? 1 : 0, open);
    }

    protected override void OnCreated() => SetImmediate(false);

    /// <summary>A fade that was cut short is over when the menu comes back.</summary>
    protected override void OnDisabled() => SetImmediate(isOpen);

    IEnumerable<Wait?> Fade(bool open)
    {
        var start = menuGroup.Live()?.Opacity ?? 0;
        for (var t = 0f; t < 1;)
        {
            t += duration > 0 ? Clock.UnscaledStep / duration : 1;
            Set(Maths.SmoothStep(start, open ? 1 : 0, t), true);
            yield return null;
        }
        Set(open ? 1 : 0, open);
    }

    void Set(float opacity, bool usable)
    {
        if (menuGroup.Live() is { } group)
        {
            group.Opacity = opacity;
            group.BlocksPointer = usable;
            group.Interactable = usable;
        }
    }
}

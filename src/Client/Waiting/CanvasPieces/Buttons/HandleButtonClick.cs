/*
 * A click runs ThrottledClick, which disables and tints the button and starts a routine that
 * undoes both once the cooldown is over.
 */
namespace Selvane;

/// <summary>Lets its button rest after each click, greyed out, so that nobody sends a request twice.</summary>
public sealed class HandleButtonClick : Component
{
    static readonly Colour resting = new(0.5f, 0.5f, 0.5f);

    public ButtonCooldownSettings cooldownSettings = ButtonCooldownSettings.Load();

    CanvasButton? button;
    Colour originalColor;
    Routine? cooldown;

    public void ThrottledClick()
    {
        // A cooldown of 0 or less means no rest, and a call during a rest does not prolong it.
        if (cooldown is { IsRunning: true } || cooldownSettings.clickCooldown <= 0) return;
        Rest(true);
        cooldown = After(cooldownSettings.clickCooldown, () => Rest(false));
    }

    protected override void OnCreated()
    {
        button = Get<CanvasButton>();
        if (button is null)
        {
            Log.Warning($"No Button component found on {Name}", this);
            return;
        }
        originalColor = button.Target?.Colour ?? Colour.White;
        button.Clicked += ThrottledClick;
    }

    protected override void OnDisabled()
    {
        // Stopping the routine also drops its Rest(false), so that is called here; otherwise the
        // button would come back grey and disabled.
        cooldown?.Stop();
        Rest(false);
    }

    protected override void OnDestroyed() => button?.Clicked -= ThrottledClick;

    void Rest(bool rests)
    {
        button.Live()?.Interactable = !rests;
        button.Live()?.Target?.Colour = rests ? resting : originalColor;
    }
}

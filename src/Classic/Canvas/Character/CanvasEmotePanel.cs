/*
 * Connects six optional buttons to an EmotePerformer. Clicks fire an emote, casting events are
 * passed on to the performer, and each frame advances it before deciding which buttons can be
 * pressed.
 */
using Qel;

namespace Selvane;

/// <summary>Six buttons: to sit and stand, and for gestures.</summary>
public sealed class CanvasEmotePanel : ListeningComponent
{
    readonly EmotePerformer performer = new();

    /// <summary>
    /// Read once, when Buttons is first used, and kept from then on; a button assigned later gets
    /// neither clicks nor updates.
    /// </summary>
    public CanvasButton? sitDownButton, standUpButton, danceButton, provokeButton, bowButton, chargeButton;

    public bool IsSitting => performer.Sitting;

    (CanvasButton? Button, QelEmote Emote)[] Buttons => field ??=
    [
        (sitDownButton, QelEmote.Sit), (standUpButton, QelEmote.Stand), (danceButton, Gesture("dance")),
        (provokeButton, Gesture("provoke")), (bowButton, Gesture("bow")), (chargeButton, Gesture("charge")),
    ];

    protected override void OnStarted()
    {
        foreach (var (button, emote) in Buttons) button?.Clicked += () => performer.Fire(emote);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event("CASTING_STARTED", cast => performer.OnCastingEvent(started: true, cast.eventArgs));
        wiring.Event("CASTING_CANCELLED", cast => performer.OnCastingEvent(started: false, cast.eventArgs));
        wiring.AtEnd(performer.Release);
    }

    protected override void OnFrame()
    {
        // Ticks first, so that the buttons below reflect this frame's state.
        performer.Tick();
        // The chat takes the same corner while somebody writes.
        Get<CanvasGroup>()?.Shown = !QelChatDock.IsOpen;
        // While StandsUp is true all the buttons are disabled, whatever Can says.
        foreach (var (button, emote) in Buttons) button?.Interactable = !performer.StandsUp && performer.Can(emote);
    }

    /// <summary>
    /// First throws if no emote has the key, so each key used above must exist in QelEmote.Emotes.
    /// </summary>
    static QelEmote Gesture(string key) => QelEmote.Emotes.First(emote => emote.Key == key);
}

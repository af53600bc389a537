using Qel;

namespace Selvane;

/// <summary>Six buttons: to sit and stand, and for gestures. Whoever is hurt or uses a skill gets up.</summary>
public sealed class CanvasEmotePanel : ListeningComponent
{
    readonly EmotePerformer performer = new();

    public CanvasButton? sitDownButton, standUpButton, danceButton, provokeButton, bowButton, chargeButton;

    double? lastSkillUsedAt;
    int lastKnownHealth;

    public bool IsSitting => performer.Sitting;
    public bool IsEmoting => performer.Playing || IsSitting;

    (CanvasButton? Button, QelEmote Emote)[] Buttons => field ??=
    [
        (sitDownButton, QelEmote.Sit), (standUpButton, QelEmote.Stand), (danceButton, Gesture("dance")),
        (provokeButton, Gesture("provoke")), (bowButton, Gesture("bow")), (chargeButton, Gesture("charge")),
    ];

    static int Health => QelSafeClient.Stat(QelSafeClient.Player, SelvaneCombat.Instance?.HealthStat ?? "health");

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
        performer.Tick();
        var (usedAt, health) = (Abilities.PlayerLastAbilityCastTime, Health);
        if (usedAt > lastSkillUsedAt || health > 0 && health < lastKnownHealth) performer.Interrupt();
        (lastSkillUsedAt, lastKnownHealth) = (usedAt, health);
        foreach (var (button, emote) in Buttons) button?.Interactable = performer.Can(emote);
    }

    static QelEmote Gesture(string key) => QelEmote.Emotes.First(emote => emote.Key == key);
}

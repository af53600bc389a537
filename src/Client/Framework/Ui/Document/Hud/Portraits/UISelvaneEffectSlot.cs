using Qel;

namespace Selvane;

/// <summary>Something that lasts on somebody: its picture, its stacks, and the time that is left as a number and a sweep.</summary>
public class UISelvaneEffectSlot : Element
{
    const float TickMs = 200;

    Element? uiIcon;
    UIFillerElement? uiCooldown;
    Label? uiStackLabel, uiCountdownLabel;
    SelvaneEffect? effect;
    int effectPos;
    ScheduledJob? explanation;

    public bool showTooltip { get; set; } = true;
    /// <summary>Seconds for which the pointer rests on it before it explains itself.</summary>
    public float tooltipDelay { get; set; }
    /// <summary>Only what lasts on the player can be taken away, by a click.</summary>
    public bool IsOnPlayer { get; set; }

    public void SetEffect(SelvaneEffect effect, int pos)
    {
        this.effect = effect;
        effectPos = pos;
        if (uiIcon is not null) LateIcon.Show(uiIcon, () => effect.Icon);
        uiStackLabel?.Text = effect.stackSize > 1 ? $"{effect.stackSize}" : "";
        ShowTime();
    }

    public void RemoveEffect()
    {
        if (!IsOnPlayer || effect is null) return;
        // The next effect moves up into the slot.
        Router.CountOnce();
        Abilities.Instance!.RemoveBuff(effect, effectPos);
    }

    protected override void OnLoaded()
    {
        uiIcon = Find("Icon");
        uiCooldown = Find<UIFillerElement>("Cooldown");
        uiStackLabel = Find<Label>("Stack-label");
        uiCountdownLabel = Find<Label>("Countdown-label");
        Schedule.Every(TickMs, ShowTime);
        On<Click>(_ => RemoveEffect());
        On<PointerEnter>(_ => explanation = Schedule.Once(ShowTooltip, tooltipDelay * 1000));
        On<PointerLeave>(_ =>
        {
            explanation?.Pause();
            HideTooltip();
        });
    }

    /// <summary>One without an end shows neither number nor sweep.</summary>
    void ShowTime()
    {
        var left = effect is { passive: false, length: > 0 } ? effect.expiration - Clock.Time : 0;
        uiCountdownLabel?.Text = left > 0 ? CanvasSelvaneActivatable.CooldownCaption(Math.Floor(left)) : "";
        uiCooldown?.Value = left > 0 ? (float)left / effect!.length : 0;
    }

    void ShowTooltip()
    {
        if (!showTooltip || effect is not { } shown) return;
        UISelvaneTooltip.Instance?.Show(this, new TooltipText
        {
            Title = Say(shown.name), Description = Say(shown.tooltip), Colour = SelvaneSettings.Instance?.effectQualityColor, Icon = () => shown.Icon,
        });

        static string Say(string text) => Translations.Find($"Effects/{text}") ?? text;
    }

    void HideTooltip()
    {
        if (showTooltip) UISelvaneTooltip.Instance?.Hide();
    }
}

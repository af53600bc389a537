namespace Selvane;

/// <summary>The effects on the player. Each icon stands for the one of its place.</summary>
public sealed class CanvasEffectsPanel : ListeningComponent
{
    public List<CanvasEffect> effectButtons = [];

    /// <summary>Shows those that are not active, too.</summary>
    public bool passiveEffect;

    public void UpdateEffectButtons() => Show(effectButtons, Abilities.Instance?.PlayerEffects ?? [], alsoInactive: passiveEffect);

    internal static void Show(List<CanvasEffect> icons, IReadOnlyList<SelvaneEffect> effects, bool alsoInactive)
    {
        foreach (var (place, icon) in icons.Index())
        {
            var effect = effects.ElementAtOrDefault(place);
            icon.Object.Active = effect is not null && (alsoInactive || effect.active);
            if (icon.Object.Active) icon.SetEffect(effect, place);
        }
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.EFFECT_UPDATE, EVENTS.EFFECT_ICON_UPDATE], UpdateEffectButtons);
        UpdateEffectButtons();
    }
}

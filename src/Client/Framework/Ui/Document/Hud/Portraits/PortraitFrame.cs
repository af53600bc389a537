/*
 * Wraps the element tree of one portrait, so that its owner can push a name, a picture, stats and
 * effects into it. The constructor looks the parts up once, and the Show methods write to those
 * that were found. Bars and effect slots start hidden and appear when there is something to show
 * in them.
 */
namespace Selvane;

/// <summary>The frame of the player, of the target or of a party member. It may lack any of its parts.</summary>
sealed class PortraitFrame
{
    readonly List<UISelvaneVitalityStatProgressBar> bars;
    readonly List<UISelvaneEffectSlot> slots;
    readonly Label? title, level;

    public PortraitFrame(Element root)
    {
        Root = root;
        title = root.Find<Label>("Title");
        level = root.Find<Label>("Level");
        Icon = root.Find("Icon");
        LeaderIcon = root.Find("leader-icon");
        Menu = root.Find("Popup-panel");
        bars = root.FindAll<UISelvaneVitalityStatProgressBar>();
        slots = root.FindAll<UISelvaneEffectSlot>();
        foreach (var bar in bars) bar.Displayed = false;
        ShowEffects([]);
    }

    public Element Root { get; }
    public Element? Icon { get; }
    public Element? LeaderIcon { get; }
    public Element? Menu { get; }

    /// <summary>Names are others' business: they show as they are.</summary>
    public void ShowName(string name, int? level, bool leads)
    {
        title?.Plain = name;
        // Hides the label's parent, so that whatever surrounds the number goes with it.
        this.level?.Parent?.Displayed = level is not null;
        this.level?.Text = $"{level}";
        LeaderIcon?.Displayed = leads;
    }

    public void ShowPortrait(Picture? picture) => Icon?.Style.BackgroundImage = picture;

    public void ShowStats(Func<string, float> stat)
    {
        // A bar named "health" asks for "health" and "health-max". One without a stat name is
        // passed over and keeps its state.
        foreach (var bar in bars)
            if (bar.vitalityStatName.Length > 0) bar.Show(stat(bar.vitalityStatName), stat(bar.vitalityStatName + "-max"));
    }

    public void ShowEffects(IReadOnlyList<SelvaneEffect> effects)
    {
        foreach (var (place, slot) in slots.Index())
        {
            // An effect neither passive nor active leaves a gap: later ones do not move up,
            // because the place is also the position that the slot hands back on removal.
            var effect = effects.ElementAtOrDefault(place) is { } one && (one.passive || one.active) ? one : null;
            slot.Displayed = effect is not null;
            if (effect is not null) slot.SetEffect(effect, place);
        }
    }
}

namespace Selvane;

// Follow-ups, which take the place of the ability before them for a moment.
public sealed partial class Actions
{
    /// <summary>Seconds for which a follow-up stays that is named again without a time.</summary>
    const float ShortestWindow = 0.2f;

    sealed class Combos
    {
        /// <summary>By follow-up: the ability that it follows, and the game time until which it stands in for that.</summary>
        public readonly Dictionary<int, (int Parent, double Until)> History = [];
        public SelvaneAction? Offer;
        public int Last = -1;
        /// <summary>The time at which the first of the shown follow-ups ends.</summary>
        public double ChangesAt = double.PositiveInfinity;
    }

    readonly PerCharacter<Combos> combos = new();

    /// <summary>The follow-up on offer; null for none.</summary>
    public SelvaneAction? ComboAction => combos.Value.Offer;

    /// <summary>Whether the offer is also shown in a slot of its own.</summary>
    public bool ComboShowCenter { get; private set; } = true;

    /// <summary>Whether the second ability follows the first, at once or over others.</summary>
    public bool CheckParentCombo(int findAbility, int abilityToCheck) => Ancestors(abilityToCheck).Contains(findAbility);

    protected override void OnFixedStep()
    {
        if (Clock.Time > combos.Value.ChangesAt) ShowCombos();
    }

    void HandleComboUpdate(ReplyReader reply)
    {
        var combo = reply.Need<int>("cId");
        var parent = reply.Need<int>("aId");
        var seconds = reply.Need<int>("time") / 1000f;
        var hasEnded = reply.Need<bool>("r");
        var showsCenter = reply.Need<bool>("scu");
        var replacesSlot = reply.Need<bool>("rs");
        var mine = combos.Value;
        ComboShowCenter = showsCenter;
        if (combo > 0 && replacesSlot)
            mine.History[combo] = (parent, Clock.Time + (seconds <= 0 && mine.History.ContainsKey(combo) ? ShortestWindow : seconds));
        if (combo > 0 && !hasEnded) (mine.Offer, mine.Last) = (OfAbility(combo), combo);
        else if (combo < 1 || combo == mine.Last) mine.Offer = null;
        ShowCombos();
    }

    /// <summary>Lays the follow-ups whose time is not over on the layout as it was received.</summary>
    void ShowCombos()
    {
        var mine = combos.Value;
        bars.Value.Shown = [.. bars.Value.Received.Select(static bar => bar.ToList())];
        mine.ChangesAt = double.PositiveInfinity;
        var found = false;
        foreach (var (combo, (parent, until)) in mine.History.Where(static entry => entry.Value.Until >= Clock.Time))
        {
            mine.ChangesAt = Math.Min(mine.ChangesAt, until);
            found = Replace(parent, combo) || found || Ancestors(parent).Any(ancestor => Replace(ancestor, combo));
        }
        SelvaneEventSystem.DispatchEvent(EVENTS.ACTION_UPDATE, "");
    }

    bool Replace(int abilityId, int combo)
    {
        var found = false;
        foreach (var bar in PlayerActions)
            for (var slot = 0; slot < bar.Count; slot++)
                if (bar[slot].actionObject is SelvaneAbility ability && ability.id == abilityId) (bar[slot], found) = (OfAbility(combo, slot), true);
        return found;
    }

    /// <summary>The nearest first, and each once, even where a chain forms a ring.</summary>
    IEnumerable<int> Ancestors(int abilityId)
    {
        HashSet<int> seen = [];
        while (combos.Value.History.TryGetValue(abilityId, out var step) && seen.Add(step.Parent)) yield return abilityId = step.Parent;
    }
}

/*
 * Goes through the slots of one action bar in their order of priority and presses an ability that
 * can be used now. Castable yields the candidates and HindranceOf gives the reason against each of
 * the others. TryCast picks one, and Press starts it and finds out whether it really went off.
 * Only a press that succeeded enters the queue of recent slots and the memory of the last ability,
 * which the next search reads.
 */
using Qel;

namespace Selvane;

// Which ability auto-play uses next.
public sealed partial class AutoPlayHandler
{
    /// <summary>Below this share of mana or energy only the cheapest ability is used.</summary>
    const float LowResource = 0.3f;
    const float RetriesAfter = 0.5f;

    readonly record struct Choice(int Slot, SelvaneAbility Ability, int Cost);

    public int autoPlayActionBar;

    /// <summary>They are passed over, so that the first slot does not take every turn.</summary>
    readonly Queue<int> recentlyUsedSlots = [];
    List<int> abilityPrioritySlots = [.. Enumerable.Range(0, 20)];
    int lastUsedAbilityId = -1;
    double lastAbilityCastTime, lastSameAbilityTime;

    /// <summary>The slots of the bar, in the order in which they are tried.</summary>
    public void SetAbilityPriority(IEnumerable<int> slots) => abilityPrioritySlots = [.. slots];

    bool TryCast(SelvanePlayer player)
    {
        var isLow = IsLow(player, "mana") || IsLow(player, "energy");
        if (isLow) Note($"Resources low - prioritizing cheap abilities");
        Choice? best = null;
        // Castable runs lazily, so with enough resources the search ends at the first usable slot
        // and later ones are not examined. When resources are low all are compared, and the
        // earlier slot wins a tie: costs of 30, 10 and 10 give the second.
        foreach (var choice in Castable(player, skipsRecent: true))
        {
            if (choice.Cost >= best?.Cost) continue;
            best = choice;
            if (!isLow) break;
            Note($"Found cheaper ability at slot {choice.Slot} (cost: {choice.Cost})");
        }
        if (best is { } chosen) return Press(chosen, isLow);
        Note($"No abilities could be cast");
        return false;
    }

    /// <summary>
    /// Recent slots count here, so this can be true when TryCast found nothing merely because of
    /// the queue.
    /// </summary>
    bool HasCastable(SelvanePlayer player)
    {
        var count = Castable(player, skipsRecent: false).Count();
        Note($"Found {count} castable abilities (ignoring queue)");
        return count > 0;
    }

    bool Press(Choice choice, bool isLow)
    {
        var (slot, ability, cost) = choice;
        Note($"✓ CASTING Slot {slot} ability {ability.id} ({ability.name}){(isLow ? $" [Low resource mode - cost: {cost}]" : "")}");
        var wasChasing = IsChasing;
        Abilities.Instance!.StartAbility(ability.id);
        // The press counts as done if the cast time is that of this moment, or if it has set off a
        // chase. A chase that was already going on proves nothing, hence the look at it
        // beforehand.
        if (Abilities.PlayerLastAbilityCastTime != Clock.Time && (wasChasing || !IsChasing))
        {
            // The time is set back so that ApCastBuffer seconds from it are over in half a second.
            // At 100 with a buffer of 2 it becomes 98.5, and 98.5 + 2 is 100.5. The queue stays as
            // it was, so the same slot can be tried again.
            lastAbilityCastTime = Clock.Time - QelTuning.ApCastBuffer + RetriesAfter;
            Note($"press of {ability.id} was not sent - retrying shortly");
            return false;
        }
        lastUsedAbilityId = ability.id;
        lastSameAbilityTime = lastAbilityCastTime = Clock.Time;
        recentlyUsedSlots.Enqueue(slot);
        // The oldest slot becomes free again once the queue is over its limit. With a limit of 3
        // and slots 1, 2 and 3 in it, pressing slot 4 releases slot 1.
        if (recentlyUsedSlots.Count > minSlotsToExplore) recentlyUsedSlots.Dequeue();
        Note($"Queue now has {recentlyUsedSlots.Count} slots");
        return true;
    }

    IEnumerable<Choice> Castable(SelvanePlayer player, bool skipsRecent)
    {
        if (Bar() is not { } bar) yield break;
        // Slot numbers beyond the end of the bar are passed over without a note, so the list of
        // priorities may be longer than the bar.
        foreach (var slot in abilityPrioritySlots.Where(slot => slot >= 0 && slot < bar.Count))
        {
            var held = bar[slot]?.actionObject;
            var hindrance = skipsRecent && recentlyUsedSlots.Contains(slot) ? $"skipped (in recently used queue)" : HindranceOf(held, player);
            if (hindrance is null && held is SelvaneAbility ability) yield return new(slot, ability, CostOf(ability, player));
            else if (skipsRecent) Note($"Slot {slot} {hindrance}");
        }
    }

    List<SelvaneAction>? Bar()
    {
        var bars = Actions.Instance?.PlayerActions;
        if (bars is not { Count: > 0 }) Note($"No action bars");
        else if (autoPlayActionBar < 0 || autoPlayActionBar >= bars.Count) Note($"Invalid action bar index {autoPlayActionBar}");
        else
        {
            Note($"Checking action bar {autoPlayActionBar} with {bars[autoPlayActionBar].Count} slots");
            return bars[autoPlayActionBar];
        }
        return null;
    }

    /// <summary>Why what a slot holds cannot be used now; null when it can.</summary>
    FormattableString? HindranceOf(Activatable? held, SelvanePlayer player)
    {
        if (held is null) return $"is empty";
        if (held is not SelvaneAbility { id: var id, targetSubType: var kind } ability) return $"is not an ability";
        if (ability.passive) return $"is passive ability";
        // The two kinds never mix: SupportOnly refuses all that is not for oneself or friends, and
        // the other modes refuse just that.
        var isSupport = kind is TargetSubType.Friendly or TargetSubType.Self;
        if (mode == AutoPlayMode.SupportOnly && !isSupport) return $"ability {id} subType={kind} not Self/Friendly — skipped in SupportOnly mode";
        if (mode != AutoPlayMode.SupportOnly && isSupport)
            return $"ability {id} subType={kind} is support — skipped in {mode} mode (use SupportOnly for buffs/heals)";
        if (id == lastUsedAbilityId && Since(lastSameAbilityTime) < QelTuning.ApSameAbilityDelay) return $"ability {id} used too recently";
        // Null when nothing cools, and then both comparisons below are false. The long cooldown is
        // tested first, as the second test would catch it too and the note would lose its reason.
        var cools = ability.GetLongestActiveCooldown()?.expiration - Clock.Time;
        if (cools > QelTuning.ApLongCd) return $"has long cooldown ({cools:F1}s > {QelTuning.ApLongCd}s) - not adding to queue";
        if (cools > 0) return $"ability {id} on cooldown ({cools:F1}s)";
        // A player who lacks the property altogether is not asked to pay.
        var mustPay = player.PropertyExists(ability.costProperty);
        if (mustPay && QelSafeClient.Stat(player, ability.costProperty) < CostOf(ability, player)) return $"ability {id} cannot afford";
        return null;
    }

    /// <summary>
    /// The fixed cost plus a share of the maximum, rounded to a whole number: a cost of 20 and 5
    /// percent of 400 make 40. A negative percentage counts as 0, and an ability without a cost
    /// property is free.
    /// </summary>
    static int CostOf(SelvaneAbility ability, SelvanePlayer player) => ability.costProperty.Length == 0
        ? 0
        : ability.cost + (int)MathF.Round(MathF.Max(0, ability.costPercentage) / 100 * QelSafeClient.Stat(player, $"{ability.costProperty}-max"));

    static bool IsLow(SelvanePlayer player, string resource) => Pools.IsBelow(player, resource, LowResource);
}

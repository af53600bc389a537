using Selvane;

namespace Qel;

/// <summary>Tells the bar how each skill stands: cooling, ready again, just critical, too dear or too far.</summary>
sealed class SlotReadiness(QelHudW7Skillbar bar)
{
    const float CritFlashSeconds = 0.6f, ReadyPulseSeconds = 0.45f;
    /// <summary>So many seconds before its end a cooldown counts as over.</summary>
    const float AsGoodAsOver = 0.05f;
    /// <summary>Metres beyond its range at which a skill does not yet show as too far.</summary>
    const float RangeSlack = 1.5f;

    readonly HashSet<Element> wasCooling = [];
    readonly Dictionary<Element, double> readyUntil = [];
    /// <summary>By ability.</summary>
    readonly Dictionary<int, double> critUntil = [];
    int? tpNow, tpMax;
    /// <summary>Null without a target other than the player.</summary>
    float? targetDist;

    public void Wire(Wiring wiring)
    {
        QelCritFx.PlayerCrit += OnPlayerCrit;
        wiring.AtEnd(() => QelCritFx.PlayerCrit -= OnPlayerCrit);
    }

    /// <summary>Reads what all slots are judged by.</summary>
    public void SampleQuiet()
    {
        tpNow = PlayerInt("mana");
        tpMax = PlayerInt("mana-max");
        var player = QelSafeClient.Player;
        var target = QelSafeClient.Target;
        targetDist = player is null || target is null || target.Oid == player.Oid ? null : Vector3.Distance(player.Position, target.Position);
    }

    public void Cool(Element slot, SelvaneAbility? ability, bool isAiming)
    {
        var cooldown = ability?.GetLongestActiveCooldown();
        var secondsLeft = cooldown is { length: > 0 } ? cooldown.expiration - Clock.Time : 0;
        // The pause after a skill holds for all of them. Its end is no news, so the slots do not light up again.
        if (ability is not null && SelvaneAbility.PauseLeft is > 0 and var pause && pause > secondsLeft)
            bar.SetLiveCooldown(slot, SelvaneAbility.Spacing, pause);
        else bar.SetLiveCooldown(slot, cooldown?.length ?? 0, secondsLeft);
        QelChainHint.PaintSlot(slot, ability);
        bar.PaintState(slot, Judge(slot, ability, cooling: secondsLeft > AsGoodAsOver) with { Aim = isAiming });
    }

    static int? PlayerInt(string property) =>
        QelSafeClient.Player is { } player && player.PropertyExists(property) ? QelSafeClient.Stat(player, property) : null;

    Readiness Judge(Element slot, SelvaneAbility? ability, bool cooling)
    {
        var now = Clock.UnscaledTime;
        if (cooling) wasCooling.Add(slot);
        else if (wasCooling.Remove(slot) && ability is not null) readyUntil[slot] = now + ReadyPulseSeconds;
        if (ability is null) return default;

        var noTp = !cooling && ShortOfTp(ability);
        var far = !noTp && OutOfRange(ability);
        var staysLit = QelDesktopMode.On && !cooling && !noTp && !far;
        var ready = staysLit || now < readyUntil.GetValueOrDefault(slot);
        return new(Crit: now < critUntil.GetValueOrDefault(ability.id), ready, noTp, far, Aim: false);
    }

    bool ShortOfTp(SelvaneAbility ability) => ability.costProperty == "mana"
        && tpNow < (ability.cost > 0 ? ability.cost : MathF.Ceiling(ability.costPercentage * (tpMax ?? 0) / 100));

    bool OutOfRange(SelvaneAbility ability) =>
        ability is { targetType: TargetType.Single_Target, targetSubType: not TargetSubType.Self, maxRange: > 0 }
        && targetDist > ability.maxRange + RangeSlack;

    /// <param name="abilityId">0 for a plain blow.</param>
    void OnPlayerCrit(int abilityId)
    {
        if (abilityId > 0) critUntil[abilityId] = Clock.UnscaledTime + CritFlashSeconds;
    }
}

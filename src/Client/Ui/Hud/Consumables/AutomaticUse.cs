using Selvane;
using static Qel.QelConsumableSlots;

namespace Qel;

/// <summary>Drinks the slotted potions when health or mana run low, and keeps a Dru going while the player is on the move.</summary>
sealed class AutomaticUse(QelHudW7Driver vitals)
{
    const float UsualHpThreshold = 0.5f, UsualTpThreshold = 0.3f;
    /// <summary>In seconds, as are those of the Dru.</summary>
    const float PotionGap = 2;
    /// <summary>How long its effect may take to show, and until when a missing one counts as one that never shows.</summary>
    const float DruShowsWithin = 5, DruMissedWithin = 10;
    /// <summary>How long one is trusted to last whose effect was never seen.</summary>
    const float DruLasts = 355;
    const float StillMovingFor = 3;
    /// <summary>In metres between two steps.</summary>
    const float LeastMove = 0.5f;
    const double Never = double.NegativeInfinity;

    /// <summary>Slots of which the player has been told that nothing is left for them.</summary>
    readonly HashSet<Kind> usedUp = [];
    AutoConsumableHandler? thresholds;
    double hpUsedAt = Never, tpUsedAt = Never, druUsedAt = Never, lastMovedAt = Never;
    bool druBlind;
    Vector3? lastPos;

    public void Step(double now)
    {
        if (QelSafeClient.Player is not { } player) return;
        TrackMovement(player, now);
        if (vitals.hp <= 0) return;

        thresholds = thresholds.Live() ?? Scenes.FindComponent<AutoConsumableHandler>();
        if (vitals.hp < (thresholds?.useHPPotionAt ?? UsualHpThreshold)) Drink(Kind.Hp, ref hpUsedAt, now);
        if (vitals.mp < (thresholds?.useManaPotionAt ?? UsualTpThreshold)) Drink(Kind.Tp, ref tpUsedAt, now);
        if (Get(Kind.Dru) > 0 && GetAuto(Kind.Dru)) AutoDru(now);
    }

    public void NoteDruByHand()
    {
        druBlind = false;
        druUsedAt = Clock.UnscaledTime;
    }

    void Drink(Kind kind, ref double usedAt, double now)
    {
        if (!GetAuto(kind) || Get(kind) < 0) return;
        if (ItemOf(kind) is not null) usedUp.Remove(kind);
        // The bags come a moment after the player.
        else if (Inventory.Instance is { bags.Count: > 0 } && usedUp.Add(kind))
            QelOverlay.PushError(QelOverlay.EKind.Refusal, QelLocalize.T($"Your {Label(kind)} potions are used up"));
        if (now - usedAt > PotionGap && TryUse(kind)) usedAt = now;
    }

    static bool TryUse(Kind kind) => ItemOf(kind) is { } item && !(item.GetLongestActiveCooldown()?.expiration > Clock.Time) && item.Activate();

    static bool DruUp() => Abilities.Instance is { } abilities
        && abilities.PlayerEffects.Exists(static effect => IsDruEffect(effect.name) && (effect.expiration <= 0 || effect.expiration >= Clock.Time));

    void TrackMovement(SelvanePlayer player, double now)
    {
        if (player.SceneObject is not { Position: var place }) return;
        if (lastPos is { } before && Vector3.Distance(before, place) > LeastMove) lastMovedAt = now;
        lastPos = place;
    }

    void AutoDru(double now)
    {
        if (DruUp())
        {
            druBlind = false;
            return;
        }
        var since = now - druUsedAt;
        if (since < DruShowsWithin) return;
        // Without this a Dru whose effect goes by another name would be taken every five seconds.
        druBlind |= since < DruMissedWithin;

        var isDue = !druBlind || since >= DruLasts;
        var isOnTheMove = AutoPlayHandler.AnyActive || now - lastMovedAt <= StillMovingFor;
        if (isDue && isOnTheMove && TryUse(Kind.Dru)) druUsedAt = now;
    }
}

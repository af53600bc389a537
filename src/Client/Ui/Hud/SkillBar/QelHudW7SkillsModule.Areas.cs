namespace Qel;

// A slot that is held shows where its area would fall, and casts when it is let go.
public sealed partial class QelHudW7SkillsModule
{
    Element? aoeOwner;
    int aoeAction;

    bool AoeBegin(Element slot)
    {
        if (!QelSafeClient.HasPlayer || Array.IndexOf(slots, slot) is not (>= 0 and var key)) return false;
        if (DesktopAbilityAt(ActionOfKey(key)) is not { id: > 0 } ability || !QelAoEPlace.WantsHold(ability.id)) return false;
        // Nothing would come of letting go. As a tap, the press says why.
        if (ability.ReasonToWait is not null) return false;
        if (aoeOwner is not null) AoeEnd(aoeOwner, cast: false);
        aoeOwner = slot;
        aoeAction = ActionOfKey(key);
        QelAoEPlace.Begin(ability.id);
        return true;
    }

    void AoeEnd(Element slot, bool cast)
    {
        if (slot != aoeOwner) return;
        aoeOwner = null;
        if (!cast)
        {
            QelAoEPlace.Cancel();
            return;
        }
        Stamp(aoeAction);
        QelAoEPlace.Confirm();
    }
}

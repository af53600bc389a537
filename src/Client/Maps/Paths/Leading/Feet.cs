using Selvane;

namespace Qel;

/// <summary>
/// Knows who leads the player's feet. Every start takes the lead here and so ends the one before; and what happens on the way is told here, for
/// <see cref="FeetRules"/> to say who goes on, who waits and who ends.
/// </summary>
public static class Feet
{
    static readonly List<Leadership> leads = [];
    /// <summary>The reason why the player cannot move now.</summary>
    static Happening? standstill;

    /// <summary>Whether the player stands for a moment, and is led on afterwards.</summary>
    public static bool MustWait
    {
        get
        {
            foreach (var lead in leads)
                if (lead.IsWaiting(standstill) || WaitsForWork(lead)) return true;
            return false;
        }
    }

    /// <summary>Whether the player cannot or should not take a step now, whoever leads.</summary>
    public static bool AreHeld => Standstill() is not null || MustWait;

    public static bool AreLedBy(Leader leader) => leads.Exists(lead => lead.Leader == leader);

    /// <param name="ended">Called when somebody else or something ends it, and not when the leader has left of his own accord.</param>
    /// <param name="firmFor">For so many seconds the hand that has just pressed the button may still be on the stick.</param>
    public static Leadership Take(Leader leader, Action<LeadLoss> ended, float firmFor = 0)
    {
        foreach (var other in leads.ToArray())
            if (other.Leader == leader || !FeetRules.GoTogether(other.Leader, leader)) End(other, new(null, leader));
        // The blows go on by themselves after a skill.
        if (leader != Leader.Follow) HandWork.Leave();
        var lead = new Leadership(leader, ended, Clock.Time + firmFor);
        leads.Add(lead);
        return lead;
    }

    /// <summary>He has arrived, or has given up.</summary>
    public static void Leave(Leadership? lead)
    {
        if (lead is not { IsOn: true }) return;
        lead.IsOn = false;
        leads.Remove(lead);
    }

    /// <summary>He stands at the end, or was held up. Whoever led him just there has done so; automatic mining goes on to the next vein.</summary>
    internal static void EndWalk(Leadership? lead)
    {
        if (lead is { Leader: Leader.Click or Leader.Errand or Leader.Journey }) Leave(lead);
    }

    public static void Meet(Happening what)
    {
        if (what == Happening.IsStruck) HandWork.Leave();
        if (leads.Count == 0) return;
        foreach (var lead in leads.ToArray())
        {
            var answer = FeetRules.Of(lead.Leader, what);
            if (answer == FeetRules.Answer.Waits) lead.WaitFor(what);
            else if (answer == FeetRules.Answer.Ends && !(what == Happening.Steers && lead.IsFirm)) End(lead, new(what, null));
        }
    }

    /// <summary>Notices what keeps the player in place. Call before each step.</summary>
    internal static void Watch()
    {
        if (Standstill() is var now && now == standstill) return;
        standstill = now;
        if (now is { } what) Meet(what);
    }

    static bool WaitsForWork(Leadership lead) =>
        FeetRules.Of(lead.Leader, Happening.SetsToWork) == FeetRules.Answer.Waits && HandWork.IsUnderWay;

    static void End(Leadership lead, LeadLoss ending)
    {
        if (!lead.IsOn) return;
        Leave(lead);
        lead.Ended(ending);
    }

    static Happening? Standstill() =>
        QelSafeClient.Player is not { } player ? null
        : Abilities.IsPlayerCasting ? Happening.Casts
        : !player.CanMove() || player.MobController is MobController3D { IsHeld: true } || ClientAPI.GetInputController() is { StandsStill: true }
            ? Happening.IsHeld
            : null;
}

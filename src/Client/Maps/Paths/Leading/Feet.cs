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
                if (lead.IsWaiting(standstill)) return true;
            return false;
        }
    }

    /// <summary>Whether the player cannot or should not take a step now, whoever leads.</summary>
    public static bool AreHeld => Standstill() is not null;

    public static bool AreLedBy(Leader leader) => leads.Exists(lead => lead.Leader == leader);

    /// <param name="ended">Called when somebody else or something ends it, and not when the leader has left of his own accord.</param>
    /// <param name="firmFor">For so many seconds the hand that has just pressed the button may still be on the stick.</param>
    public static Leadership Take(Leader leader, Action<LeadLoss> ended, float firmFor = 0)
    {
        foreach (var other in leads.ToArray())
            if (other.Leader == leader || !FeetRules.GoTogether(other.Leader, leader)) End(other, new(null, leader));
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

    public static void Meet(Happening what)
    {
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

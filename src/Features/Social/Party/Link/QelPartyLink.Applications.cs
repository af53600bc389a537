/*
 * Covers both sides of an application. Apply notes the party's names and group key, by which
 * IsApplicationAnswer knows its invitation for the next 90 seconds. OnApplication judges a
 * newcomer for a leader or a player without a party, and otherwise addresses the leader. Outgoing
 * lines end in Send, which whispers none of them.
 */
using Selvane;

namespace Qel;

// Asking for a place in a party, and being asked for one.
public sealed partial class QelPartyLink
{
    const double ApplyWindow = 90, ApplyThrottle = 30, Never = -9999;
    /// <summary>The largest number of members that are addressed.</summary>
    const int MostAddressed = 3;

    readonly HashSet<string> appliedNames = new(StringComparer.OrdinalIgnoreCase);
    string? appliedKey;
    /// <summary>
    /// Never lies so far back that neither window is open at the start: even at time 0, 9999
    /// seconds seem to have passed.
    /// </summary>
    double appliedAt = Never, lastApplySent = Never;

    public static bool HasPendingApplication => Instance is { } link && Now - link.appliedAt < ApplyWindow;

    /// <summary>Whether an invitation comes from the party that the player has asked for a place.</summary>
    public static bool IsApplicationAnswer(long inviterOid, string inviterName) => HasPendingApplication && Instance is { } link
        && (link.appliedNames.Contains(inviterName) || link.appliedKey is { } key && GroupKeyOf(ClientAPI.GetObjectNode(inviterOid)) == key);

    public void Apply(IReadOnlyList<string> memberNames, string? groupKey)
    {
        if (memberNames.Count == 0) return;
        if (Now - lastApplySent < ApplyThrottle)
        {
            QelPartyCore.Toast("Application already sent — give it a moment.");
            return;
        }
        appliedNames.Clear();
        appliedNames.UnionWith(memberNames.Where(static name => name.Length > 0));
        if (appliedNames.Count == 0) return;
        // Only three are addressed, but appliedNames keeps them all, so an invitation from a
        // fourth member still counts as the answer.
        foreach (var name in memberNames.Where(static name => name.Length > 0).Take(MostAddressed)) Send(name, $"{TokenPrefix}A|{MyLevel}");
        appliedKey = groupKey;
        lastApplySent = appliedAt = Now;
        QelPartyCore.Toast("Application sent.");
    }

    /// <param name="level">−1 when it is not known.</param>
    void OnApplication(string applicant, int level, bool forwarded)
    {
        // Without a party the player decides as a leader would. A forwarded application stops at a
        // member who does not lead, so it is not passed around.
        if (QelPartyCore.SizeOf(Group) < 1 || QelPartyCore.IsLeader(Group))
        {
            if (RefusalOf(applicant, level) is { } why) Send(applicant, $"{TokenPrefix}R|{why}");
            else
            {
                var told = level >= 1 ? $" ({QelLevel.Text(level)})" : "";
                QelPartyCore.Toast($"{applicant}{told} wants to join your party — invite them from NEARBY.");
            }
        }
        else if (!forwarded && QelPartyCore.LeaderName(Group) is not ("" or Nobody) and var leader)
            Send(leader, $"{TokenPrefix}F|{applicant}|{level}");
    }

    /// <summary>
    /// The first reason that fits wins, so a full party that is not listed says CLOSED. With band 5
    /// and own level 40, level 45 passes and 46 gives BAND; an unknown level (−1) skips that test.
    /// </summary>
    static string? RefusalOf(string applicant, int level) =>
        Rules is not { listedForApplications: true } rules ? "CLOSED"
        : QelPartyCore.SizeOf(Group) >= QelPartyCore.PartyCap ? "FULL"
        : rules.levelBand > 0 && MyLevel > 0 && level > 0 && Math.Abs((long)MyLevel - level) > rules.levelBand ? "BAND"
        : OidByName(applicant) == 0 ? "FAR"
        : null;

    /// <summary>Takes a refusal. Anybody can send one, so it counts only while one may come.</summary>
    void OnRefusal(string code)
    {
        if (!HasPendingApplication) return;
        // Ends the wait, so a second refusal is ignored. lastApplySent stays, and with it the 30
        // seconds between applications.
        appliedAt = Never;
        QelPartyCore.Toast(code switch
        {
            "CLOSED" => "That party is not taking applications.",
            "BAND" => "Your level is outside that party's range.",
            "FULL" => "That party is full.",
            "FAR" => "The party leader is too far away to invite you.",
            _ => "Application refused.",
        });
    }
}

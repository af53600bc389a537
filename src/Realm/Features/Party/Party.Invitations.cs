/*
 * Brings a guest into a party by question and answer. Invite checks both sides, notes the
 * invitation and asks the guest; Answer takes the invitation back out and only then calls Admit,
 * which checks again. Companions answer the same question through Consider, so they take the same
 * path as players. No band exists until the first guest is admitted.
 */
namespace Realm;

// How a party comes about, and grows.
public sealed partial class Party
{
    const string Invited = "sv.GROUP_INVITE_REQUEST";

    readonly Invitations invitations = new(static (host, guest) =>
    {
        guest.Tell("sv.GROUP_CANCEL_INVITE_REQUEST", From(host));
        Inform([host], $"Invitation for {guest.Name} was cancelled.");
        Inform([guest], $"Invitation from {host.Name} was cancelled.");
    });

    static Properties From(Player host) => new() { ["groupLeaderOid"] = new Oid(host.Id), ["groupLeaderName"] = host.Name };

    [Request("sv.GROUP_INVITE")]
    void Invite(Player player, Properties request)
    {
        if (World.FindPlayer(request.Need<Oid>("target").Value) is not { } guest || guest == player)
            throw new Denial("Choose another player who is online.");
        if (Friends.Blocks(guest, player)) throw new Denial($"{guest.Name} does not want to be invited.");
        // Checked before the invitation is noted, so a denial leaves none behind.
        CheckRoom(player, guest);
        invitations.Add(player, guest);
        guest.Tell(Invited, new(From(player)) { ["groupInviteTimeout"] = Invitations.Seconds });
        Inform([player], $"You have invited {guest.Name} to your group.");
    }

    [Request("sv.GROUP_INVITE_RESPONSE")]
    void Answer(Player player, Properties request)
    {
        // An answer without a matching invitation ends here without a word to either side.
        if (invitations.Take(request.Need<Oid>("groupLeaderOid").Value, player) is not { } host) return;
        // Only the exact word "accept" joins; any other response is a refusal.
        if (request.Need<string>("response") != "accept")
        {
            host.Inform($"{player.Name} does not join your party.");
            return;
        }
        Admit(host, player);
    }

    void Admit(Player host, Player guest)
    {
        // Much can have happened since the question.
        CheckRoom(host, guest);
        // The first guest founds the band: the host becomes its leader and first member, and the
        // guest makes it two.
        if (BandOf(host) is not { } band) bands.Add(band = new(host));
        band.Members.Add(guest);
        invitations.Drop(guest);
        // Whichever of the two did the asking, the companion follows the player. Between two
        // companions, or two players, nothing is set here.
        if (guest is Companion mate && host is not Companion) Accompany(mate, host);
        else if (host is Companion inviter && guest is not Companion) Accompany(inviter, guest);
        Show(band);
        Inform(Online(band), $"{guest.Name} has joined the group.");
    }

    /// <summary>
    /// A host without a band always has room. Otherwise LedBy also denies a host who is not the
    /// leader. Offline members count: with seven an eighth may join, with eight nobody.
    /// </summary>
    void CheckRoom(Player host, Player guest)
    {
        if (BandOf(guest) is not null) throw new Denial($"{guest.Name} is in a party already.");
        if (BandOf(host) is not null && LedBy(host).Members.Count >= MostMembers) throw new Denial("The party is full.");
    }

    [Manner(Invited)]
    static void Consider(Companion companion, Properties question) => companion.Ask("sv.GROUP_INVITE_RESPONSE", new()
    {
        ["groupLeaderOid"] = question["groupLeaderOid"],
        ["response"] = companion.Answers == Answers.Yes ? "accept" : "decline",
    });

    [On]
    void Withdraw(TakesBack notice)
    {
        if (notice.Question == "party") invitations.Drop(notice.Player);
    }
}

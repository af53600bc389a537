/*
 * Keeps two sets of open invitations, one for friendship and one for visits to a private instance.
 * Asking adds an invitation and sends the guest a question; the answer takes the invitation out by
 * the inviter's id, checks again what may have changed meanwhile, and ends in Join or in
 * World.TakeTo. Companions answer the same questions with the same requests as clients do. They
 * also offer friendship of their own accord after a trade.
 */
namespace Realm;

// Asking for friendship, and asking a friend into one's own copy of a map.
public sealed partial class Friends
{
    const string AskedForFriendship = "social.INVITE_FRIENDS", AskedToVisit = "privateInvite";

    /// <summary>In seconds. So long a trade can end in peace.</summary>
    const double OffersAfter = 3;

    readonly Invitations friendships = new(static (host, guest) => guest.Tell("social.CANCEL_FRIENDS", From(host))), visits = new();

    static Properties From(Player host) => new() { ["inviterOid"] = new Oid(host.Id), ["inviterName"] = host.Name };

    [Request("social.ADD_FRIEND")]
    void AskForFriendship(Player player, Properties request)
    {
        var other = Whom(player, request, "friend");
        if (AreFriends(player, other)) throw new Denial($"{other.Name} is your friend already.");
        CheckBlocks(player, other);
        // Whom also finds characters who are offline, but only a player in the world can be asked.
        if (World.FindPlayer(other.Id) is not { } guest)
        {
            player.Report("error_event", "SocialPlayerOffline");
            return;
        }
        friendships.Add(player, guest);
        guest.Tell(AskedForFriendship, new(From(player)) { ["inviteTimeout"] = Invitations.Seconds });
    }

    [Request("social.INVITE_RESPONSE")]
    void AnswerFriendship(Player player, Properties request)
    {
        // An answer to which no open invitation belongs is ignored.
        if (friendships.Take(request.Need<Oid>("inviterOid").Value, player) is not { } host) return;
        if (request.Need<string>("response") != "accept")
        {
            host.Inform($"{player.Name} has declined your friendship.");
            return;
        }
        // Either may have blocked the other since the question was asked.
        CheckBlocks(player, host);
        Join(host, player);
    }

    static void CheckBlocks(Character player, Character other)
    {
        if (Blocks(player, other) || Blocks(other, player)) throw new Denial($"You cannot be friends with {other.Name}.");
    }

    [Request("social.PRIVATE_INVITE")]
    void AskToVisit(Player player, Properties request)
    {
        if (!player.Instance.IsPrivate) throw new Denial("You are in no private instance.");
        // Asking one side is enough, as Join and Part change both lists.
        if (World.FindPlayer(request.Need<Oid>("targetOid").Value) is not { } guest || !AreFriends(player, guest))
            throw new Denial("Choose a friend who is online.");
        visits.Add(player, guest);
        guest.Tell(AskedToVisit, new(From(player)) { ["timeOut"] = Invitations.Seconds });
    }

    [Request("social.PRIVATE_INVITE_RESPONSE")]
    void AnswerVisit(Player player, Properties request)
    {
        if (visits.Take(request.Need<Oid>("inviterOid").Value, player) is not { } host) return;
        // The host may have moved since asking. What counts is the instance where the host is now,
        // and the guest is taken there if it is private.
        if (!request.Need<bool>("response")) host.Inform($"{player.Name} does not come.");
        else if (!host.Instance.IsPrivate) throw new Denial($"{host.Name} has left that place.");
        else World.TakeTo(player, host.Instance);
    }

    /// <summary>
    /// The inviter's id goes back just as it came, for AnswerFriendship finds the invitation by it.
    /// </summary>
    [Manner(AskedForFriendship)]
    static void ConsiderFriendship(Companion companion, Properties question) => companion.Ask("social.INVITE_RESPONSE", new()
    {
        ["inviterOid"] = question["inviterOid"],
        ["response"] = companion.Answers == Answers.Yes ? "accept" : "decline",
    });

    [Manner(AskedToVisit)]
    static void ConsiderVisit(Companion companion, Properties question) => companion.Ask("social.PRIVATE_INVITE_RESPONSE", new()
    {
        ["inviterOid"] = question["inviterOid"],
        ["response"] = companion.Answers == Answers.Yes,
    });

    /// <summary>In the inhabited realm a companion offers its friendship to whom it has traded with, but only once.</summary>
    [On]
    void Befriend(Traded trade)
    {
        if (!IsInhabited || trade is not { Player: Companion companion, With: var player }) return;
        companion.After(OffersAfter, () =>
        {
            // All this is looked up when the delay is over, not at the trade, since friendships
            // and offers may have changed in between.
            var offered = companion.State<Circle>().Offered;
            if (AreFriends(companion, player) || offered.Contains(player.Id) || !World.Get<Companions>().MayAsk(companion, player)) return;
            // Noted before asking, so that a refusal counts as the one offer too. Where MayAsk
            // says no, nothing is noted, and a later trade can lead to an offer.
            offered.Add(player.Id);
            Befriend(player, companion);
        });
    }

    [On]
    void Withdraw(TakesBack notice)
    {
        // Other kinds of question pass through here untouched.
        if (notice.Question == "friend") friendships.Drop(notice.Player);
    }

    /// <summary>
    /// Goes the way of a client's request, so AskForFriendship makes all its checks for companions
    /// too.
    /// </summary>
    [Practice("as befriend")]
    static void Befriend(Player player, Companion companion) =>
        companion.Ask("social.ADD_FRIEND", new() { ["friendOid"] = new Oid(player.Id), ["friendName"] = player.Name });
}

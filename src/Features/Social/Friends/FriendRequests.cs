using Selvane;
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>Requests for friendship in both directions. The server keeps no list of them, so the window does, open or not.</summary>
sealed class FriendRequests
{
    public sealed record Request(long Oid, string Name, double Until);

    const float ReqDefaultTimeout = 60, SentWindow = 120;

    /// <summary>Seconds within which a refusal is about what was last asked for: what is granted has no answer of its own.</summary>
    const float RefusalSeconds = 5;

    readonly List<Request> requests = [];
    /// <summary>The names that the player has asked, and when.</summary>
    readonly OrderedDictionary<string, double> sent = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The last request to somebody, and whom it would make a friend.</summary>
    (string? Friend, double At) lastAsked = (null, double.NegativeInfinity);

    /// <summary>The requests that the player has to answer.</summary>
    public IReadOnlyList<Request> Waiting => requests;

    /// <summary>The names that the player has asked.</summary>
    public IReadOnlyCollection<string> Sent => sent.Keys;

    public void Listen(Wiring wiring, Action changed)
    {
        wiring.Reply("social.INVITE_FRIENDS", reply =>
        {
            HandleInvite(reply);
            changed();
        });
        wiring.Reply("social.CANCEL_FRIENDS", reply => Drop(InviterOf(reply)));
        if (SelvaneSocial.Instance is not { } social) return;
        void ForgetAnswered(OID inviter) => Drop(inviter.ToLong());
        social.InviteAnswered += ForgetAnswered;
        wiring.AtEnd(() => social.InviteAnswered -= ForgetAnswered);

        void Drop(long inviter)
        {
            Forget(inviter);
            changed();
        }
    }

    static long InviterOf(ReplyReader reply) => reply.Oid("inviterOid")?.ToLong() ?? 0;

    void HandleInvite(ReplyReader reply)
    {
        var inviter = InviterOf(reply);
        var name = reply.Text("inviterName");
        var seconds = reply.Int("inviteTimeout");
        if (inviter == 0 && name.Length == 0) return;
        Forget(inviter);
        requests.Add(new(inviter, name, Clock.UnscaledTime + (seconds > 0 ? seconds : ReqDefaultTimeout)));
    }

    void Forget(long inviter) => requests.RemoveAll(request => request.Oid == inviter);

    /// <summary>Drops the requests to those who have become friends: they have answered.</summary>
    public void FollowFriends()
    {
        foreach (var friend in Src.Friends) sent.Remove(friend.Name);
    }

    /// <summary>True when any was.</summary>
    public bool DropLapsed()
    {
        var unanswered = sent.Where(static asked => Clock.UnscaledTime - asked.Value > SentWindow).ToList();
        unanswered.ForEach(asked => sent.Remove(asked.Key));
        return requests.RemoveAll(static request => request.Until < Clock.UnscaledTime) + unanswered.Count > 0;
    }

    public void Answer(Request request, bool accept)
    {
        Src.RespondInvite(request.Oid, accept);
        Forget(request.Oid);
    }

    /// <param name="oid">0 where only the name is known.</param>
    /// <returns>The name under which it waits for its answer.</returns>
    public string Befriend(long oid, string name)
    {
        var shown = name.Length > 0 ? name : "your target";
        Src.AddFriend(oid, name);
        lastAsked = (shown, sent[shown] = Clock.UnscaledTime);
        return shown;
    }

    /// <summary>Notes that somebody was asked for something else, which may be refused, too.</summary>
    public void AskedOtherwise() => lastAsked = (null, Clock.UnscaledTime);

    /// <summary>False when the refusal is about something else.</summary>
    public bool TakeRefusal(string why)
    {
        if (why.Length == 0 || Clock.UnscaledTime - lastAsked.At > RefusalSeconds) return false;
        if (lastAsked.Friend is { } name) sent.Remove(name);
        lastAsked.At = double.NegativeInfinity;
        return true;
    }
}

/*
 * Tracks invitations the player has received in `requests` and those they have sent in `sent`.
 * Server replies add and remove the received ones, while Befriend records the sent ones, which go
 * once the name turns up among the friends, is refused or lapses. A refusal arrives as bare text,
 * so TakeRefusal ties it to `lastAsked` by time alone. All times are points on Clock.UnscaledTime,
 * in seconds.
 */
using Selvane;

namespace Qel;

// Requests for friendship in both directions. The server keeps no list of them, so the window does.
public sealed partial class QelFellowWindow
{
    const float ReqDefaultTimeout = 60, SentWindow = 120;
    /// <summary>
    /// Bounds the joined text of the names, not how many names there are.
    /// </summary>
    const int LongestWaitingList = 60;

    /// <summary>Seconds within which a refusal is about what was last asked for: what is granted has no answer of its own.</summary>
    const float RefusalSeconds = 5;

    /// <summary>
    /// Until is a moment on the clock, not a duration: an invitation of 30 seconds that comes at
    /// 100 has 130.
    /// </summary>
    sealed record Request(long Oid, string Name, double Until);

    readonly List<Request> requests = [];
    /// <summary>When the player asked each name.</summary>
    readonly OrderedDictionary<string, double> sent = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The last request to somebody, and whom it would make a friend.</summary>
    (string? Friend, double At) lastAsked = (null, double.NegativeInfinity);

    void ListenForRequests(Wiring wiring)
    {
        ErrorSources.Hear(wiring, TakeRefusal);
        wiring.Reply("social.INVITE_FRIENDS", HandleInvite);
        wiring.Reply("social.CANCEL_FRIENDS", reply => Forget(InviterOf(reply)));
        if (SelvaneSocial.Instance is not { } social) return;
        // A named function, so that the handler removed at the end is the one that was added;
        // otherwise the social instance would go on calling a window that is done.
        void ForgetAnswered(OID inviter) => Forget(inviter.ToLong());
        social.InviteAnswered += ForgetAnswered;
        wiring.AtEnd(() => social.InviteAnswered -= ForgetAnswered);
    }

    static long InviterOf(ReplyReader reply) => reply.Oid("inviterOid")?.ToLong() ?? 0;

    void HandleInvite(ReplyReader reply)
    {
        var inviter = InviterOf(reply);
        var name = reply.Text("inviterName");
        var seconds = reply.Int("inviteTimeout");
        if (inviter == 0 && name.Length == 0) return;
        // An inviter who asks again replaces the earlier entry, so there is one per Oid. Forget
        // also asks for the repaint.
        Forget(inviter);
        requests.Add(new(inviter, name, Clock.UnscaledTime + (seconds > 0 ? seconds : ReqDefaultTimeout)));
    }

    void Forget(long inviter)
    {
        requests.RemoveAll(request => request.Oid == inviter);
        PaintFriendsSoon();
    }

    void OnFriends()
    {
        // A name among the friends has been granted. `sent` ignores case, so a typed "anna" is
        // cleared by "Anna".
        foreach (var friend in Src.Friends) sent.Remove(friend.Name);
        PaintSoon();
    }

    /// <summary>True when any was.</summary>
    bool DropLapsed()
    {
        // Copied to a list first, because `sent` must not change while it is being enumerated.
        var unanswered = sent.Where(static asked => Clock.UnscaledTime - asked.Value > SentWindow).ToList();
        unanswered.ForEach(asked => sent.Remove(asked.Key));
        // Adding the two counts makes both removals run; an || could skip the second.
        return requests.RemoveAll(static request => request.Until < Clock.UnscaledTime) + unanswered.Count > 0;
    }

    void Answer(Request request, bool accept)
    {
        Src.RespondInvite(request.Oid, accept);
        Forget(request.Oid);
        if (accept) Done($"Accepted {request.Name}. The roster refreshes when the server answers.", Receipt.Kind.Good);
        else Done($"Declined {request.Name}.", Receipt.Kind.Plain);
    }

    /// <summary>By the typed name, else by the target.</summary>
    void AddFriend()
    {
        var typed = Field("fw_addf").Value.Trim();
        var isTarget = Src.TargetPlayer(out var oid, out var name);
        // The test follows the same choice as the request: a typed name is compared by name, and
        // the target by id only when nothing is typed.
        if (typed.Length > 0 ? typed.Equals(Src.PlayerName, StringComparison.OrdinalIgnoreCase) : isTarget && oid == Src.PlayerOid)
            receipt.Show("That is you.", Receipt.Kind.Bad);
        else if (typed.Length > 0) Befriend(0, typed, " The server answers by name; a misspelling is refused in words.");
        else if (isTarget) Befriend(oid, name);
        else receipt.Show("Type a name above, or target a player in the world and tap it again.", Receipt.Kind.Bad);
    }

    void Befriend(long oid, string name, string advice = "")
    {
        var shown = name.Length > 0 ? name : "your target";
        Src.AddFriend(oid, name);
        // One moment goes into both places under the same name, so a refusal can find the entry in
        // `sent`. Asking again restarts its 120 seconds.
        lastAsked = (shown, sent[shown] = Clock.UnscaledTime);
        Field("fw_addf").SetSilently("");
        Done($"Friend request sent to {shown}.{advice}", Receipt.Kind.Work);
    }

    void TakeRefusal(string why)
    {
        // Asked at 100, a refusal at 104 counts and one at 106 does not. Negative infinity,
        // meaning nothing was asked, fails the same test.
        if (!IsOpen || why.Length == 0 || Clock.UnscaledTime - lastAsked.At > RefusalSeconds) return;
        if (lastAsked.Friend is { } name) sent.Remove(name);
        // Used up, so a second refusal within the window is not laid to the same request.
        lastAsked.At = double.NegativeInfinity;
        receipt.Show(why, Receipt.Kind.Bad);
        PaintSoon();
    }

    void Done(string text, Receipt.Kind kind)
    {
        QelUIAudio.Confirm();
        receipt.Show(text, kind);
        PaintSoon();
    }

    void PaintSent()
    {
        var names = string.Join(", ", sent.Keys).Clipped(LongestWaitingList);
        if (sent.Count > 0) parts.SetPlain("fw_addhint", $"{sent.Count} sent this session, waiting on {names}.");
        else parts.Set("fw_addhint", "Leave it empty to ask your target.");
    }
}

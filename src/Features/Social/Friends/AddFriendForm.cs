/*
 * Sends friend requests from a text field and tells below it who has not answered yet. A tap on
 * the button or Return leads to AddFriend, which picks the typed name or the target and hands it
 * to Befriend. That one passes it to FriendRequests, empties the field and has FellowDesk report
 * and repaint.
 */
using static Qel.QelFellowWindow;

namespace Qel;

/// <summary>The field below the rail in which a name is typed to ask for a friendship.</summary>
sealed class AddFriendForm
{
    const int LongestWaitingList = 60;

    readonly TextField field;
    readonly NamedParts parts;
    readonly FellowDesk desk;
    readonly FriendRequests requests;

    public AddFriendForm(Wiring wiring, NamedParts parts, FellowDesk desk, FriendRequests requests)
    {
        field = parts.Get<TextField>("fw_addf");
        (this.parts, this.desk, this.requests) = (parts, desk, requests);
        wiring.Tap(parts["fw_addgo"], AddFriend);
        wiring.Return(field, AddFriend);
    }

    public void Clear() => field.SetSilently("");

    /// <summary>Asks for a friendship: by the typed name, else by the target.</summary>
    void AddFriend()
    {
        // Typed text wins over the target, so the check for oneself looks at the target's id only
        // when the field is blank.
        var typed = field.Value.Trim();
        var isTarget = Src.TargetPlayer(out var oid, out var name);
        if (typed.Length > 0 ? typed.Equals(Src.PlayerName, StringComparison.OrdinalIgnoreCase) : isTarget && oid == Src.PlayerOid)
            desk.Say("That is you.", Receipt.Kind.Bad);
        else if (typed.Length > 0) Befriend(0, typed, " The server answers by name; a misspelling is refused in words.");
        else if (isTarget) Befriend(oid, name);
        else desk.Say("Type a name above, or target a player in the world and tap it again.", Receipt.Kind.Bad);
    }

    /// <summary>
    /// An oid of 0 means that only the name is known. The message uses the name that FriendRequests
    /// returns, since an empty one is replaced there.
    /// </summary>
    public void Befriend(long oid, string name, string advice = "")
    {
        var shown = requests.Befriend(oid, name);
        Clear();
        desk.Done($"Friend request sent to {shown}.{advice}", Receipt.Kind.Work);
    }

    public void PaintSent()
    {
        var sent = requests.Sent;
        // The limit applies to the joined names; the count in the hint still covers all of them.
        var names = string.Join(", ", sent).Clipped(LongestWaitingList);
        if (sent.Count > 0) parts.SetPlain("fw_addhint", $"{sent.Count} sent this session, waiting on {names}.");
        else parts.Set("fw_addhint", "Leave it empty to ask your target.");
    }
}

namespace Realm;

/// <summary>The open invitations for one kind of question. An answer counts only for one that stands, and only once.</summary>
/// <param name="withdrawn">Tells the guest, second, that the host's question is gone.</param>
public sealed class Invitations(Action<Player, Player>? withdrawn = null)
{
    public const int Seconds = 30;
    /// <summary>A client declines by itself when the time is over, and that answer is given a moment to arrive.</summary>
    const int Grace = 5;

    sealed class Invitation(Player host, Player guest)
    {
        public Player Host => host;
        public Player Guest => guest;
    }

    readonly List<Invitation> standing = [];

    public void Add(Player host, Player guest)
    {
        if (standing.Exists(one => one.Host == host && one.Guest == guest)) throw new Refusal($"{guest.Name} has not answered yet.");
        var invitation = new Invitation(host, guest);
        standing.Add(invitation);
        guest.After(Seconds + Grace, () => Withdraw(invitation));
    }

    /// <summary>Ends the invitation that is being answered, and gives its host; null when there is none.</summary>
    public Player? Take(long host, Player guest)
    {
        if (standing.Find(one => one.Host.Id == host && one.Guest == guest) is not { } invitation) return null;
        standing.Remove(invitation);
        return invitation.Host;
    }

    /// <summary>Withdraws all that somebody has asked or was asked.</summary>
    public void Drop(Player player)
    {
        foreach (var invitation in standing.FindAll(one => one.Host == player || one.Guest == player)) Withdraw(invitation);
    }

    void Withdraw(Invitation invitation)
    {
        if (standing.Remove(invitation)) withdrawn?.Invoke(invitation.Host, invitation.Guest);
    }
}

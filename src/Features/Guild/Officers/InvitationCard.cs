using Selvane;

namespace Qel;

/// <summary>
/// An invitation to another house stands over all pages, also one that came while the window was closed. It is answered here or on the
/// overlay.
/// </summary>
sealed class InvitationCard
{
    readonly Element card;
    readonly AshramDesk desk;

    public InvitationCard(Wiring wiring, Element card, AshramDesk desk)
    {
        this.card = card;
        this.desk = desk;
        wiring.Tap(card.Need("as_inv_yes"), () => AnswerInvitation(true));
        wiring.Tap(card.Need("as_inv_no"), () => AnswerInvitation(false));
    }

    GuildSource Src => desk.Src;

    public void Paint()
    {
        var invitation = Src.Invitation;
        card.Classes.Set("rpc--on", invitation is not null);
        if (invitation is null) return;
        var who = invitation.InviterName.Length > 0 ? invitation.InviterName.Clipped() : "Someone";
        var where = GuildName.Bare(invitation.GuildName) is { Length: > 0 } name ? name.Clipped() : "their ashram";
        card.Need<Label>("as_inv_s").Plain = QelLocalize.T($"{who} invites you to {where}.");
    }

    void AnswerInvitation(bool accepts)
    {
        if (Src.Invitation is not { } invitation) return;
        Src.RespondInvite(invitation, accepts);
        desk.Say(accepts ? "Accepted - the hall opens when the server admits you." : "Declined.");
        Paint();
    }
}

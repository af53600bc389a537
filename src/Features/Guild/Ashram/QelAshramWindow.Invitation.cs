using Selvane;

namespace Qel;

// An invitation to another house stands over all pages, also one that came while the window was closed. It is answered here or on the overlay.
public sealed partial class QelAshramWindow
{
    void BuildInvitation(Wiring wiring)
    {
        wiring.Tap(parts["as_inv_yes"], () => AnswerInvitation(true));
        wiring.Tap(parts["as_inv_no"], () => AnswerInvitation(false));
    }

    void PaintInvitation()
    {
        var invitation = Src.Invitation;
        parts.Mark("as_inv", "rpc--on", invitation is not null);
        if (invitation is null) return;
        var who = invitation.InviterName.Length > 0 ? invitation.InviterName.Clipped() : "Someone";
        var where = GuildName.Bare(invitation.GuildName) is { Length: > 0 } name ? name.Clipped() : "their ashram";
        parts.WritePlain("as_inv_s", $"{who} invites you to {where}.");
    }

    void AnswerInvitation(bool accepts)
    {
        if (Src.Invitation is not { } invitation) return;
        Src.RespondInvite(invitation, accepts);
        Say(accepts ? "Accepted - the hall opens when the server admits you." : "Declined.");
        PaintInvitation();
    }
}

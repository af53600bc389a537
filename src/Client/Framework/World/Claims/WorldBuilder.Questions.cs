/*
 * Turns the server's requests for confirmation into questions to the player. A yes sends the
 * request again, this time marked as confirmed; the upgrade offer only raises an event. Questions
 * about moving or deleting go through AskAbout, which ties the Question to the endangered pieces
 * in a Peril and keeps it in the field peril. NoticeAnswer has to be called repeatedly, since it
 * is what finds the question answered and lets EndPeril clean up.
 */
using System.Globalization;
using Qel;

namespace Selvane;

// What the server asks back before it takes the player's money or tears something down.
public sealed partial class WorldBuilder
{
    /// <summary>The pieces that a yes would tear down. They stand in red while the question is open.</summary>
    sealed class Peril(List<ClaimObject> pieces)
    {
        public required Question Question { get; init; }
        /// <summary>A moved piece stands where the server does not have it yet.</summary>
        public ClaimObject? Moved { get; init; }
        /// <summary>
        /// Has to be set before End, which otherwise sends the moved piece back.
        /// </summary>
        public bool IsAccepted { get; set; }

        public void Show()
        {
            foreach (var piece in pieces) piece.HighlightError();
        }

        /// <summary>
        /// Some pieces may be gone by now, hence the check on each. After a yes the moved piece
        /// stays where the player put it.
        /// </summary>
        public void End()
        {
            foreach (var piece in pieces) piece.Live()?.ResetHighlight();
            if (!IsAccepted) Moved.Live()?.ReturnToPlace();
        }
    }

    /// <summary>
    /// The one question about pieces that is open; null for none.
    /// </summary>
    Peril? peril;

    void ListenToQuestions(Wiring wiring)
    {
        wiring.Reply("claim_upgrade", static reply => SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_UPGRADE_SHOW,
            $"{reply.Need<int>("claimID")}", $"{reply.Need<int>("currency")}", $"{reply.Need<long>("cost")}", reply.Need<string>("items"),
            Plain(reply.Need<float>("sizeX")), Plain(reply.Need<float>("sizeY")), Plain(reply.Need<float>("sizeZ"))));
        wiring.Reply("claim_tax_pay", reply =>
        {
            var (claim, currency) = (reply.Need<int>("claimID"), reply.Need<int>("currency"));
            var (cost, hours) = (reply.Need<long>("cost"), reply.Need<long>("time"));
            new Question
            {
                // Without an inventory to name the coins, the bare number is shown.
                Message = LandTax.Question(Inventory.Instance?.GetCostString(currency, cost) ?? $"{cost}", hours),
                Title = "LAND TAX", Verb = "PAY", WayOut = "NOT NOW",
                Yes = () => SendPayTaxForClaim(claim, confirmed: true),
                Still = () => GetClaim(claim) is not null || PlayerClaims.Exists(own => own.id == claim),
            }.Put(this);
        });
        // The yes sends back the place and turn from this reply, not where the piece is by then,
        // with -1 for no parent.
        wiring.Reply("move_claim_object_confirm", reply =>
        {
            var id = reply.Need<int>("id");
            var place = Finite(reply.Need<Vector3>("loc"));
            var turn = reply.Need<Quaternion>("orient");
            AskAbout(reply, id, "Move of this element requires deletes dependent objects", "Do you really want to delete this item?",
                "MOVE OBJECT", "MOVE IT", "CANCEL", isMove: true, () => SendEditObjectPosition(id, place, turn, -1));
        });
        wiring.Reply("remove_claim_object_confirm", reply =>
        {
            var id = reply.Need<int>("id");
            AskAbout(reply, id, "Deletion of this element deletes dependent objects", "Do you really want to delete this object?",
                "DELETE OBJECT", "DELETE", "KEEP IT", isMove: false, () => PickupClaimObject(id, confirm: true));
        });
    }

    void AskAbout(ReplyReader reply, int id, string consequence, string question, string title, string verb, string wayOut, bool isMove, Action yes)
    {
        // All IDs are read at once, before an open question is given up for this one. If the claim
        // or the piece is not found, that older question stays.
        var dependents = reply.NeedRows("num").Select(i => reply.Need<int>($"chaildId{i}")).ToArray();
        if (GetClaim(reply.Need<int>("claimID")) is not { } claim || claim.claimObjects.GetValueOrDefault(id).Live() is not { } piece) return;
        // Must come before Show: ending the old peril takes the red off its pieces, and some may
        // be in the new one too.
        EndPeril();
        // The piece itself comes first, then its dependents; those not found here are left out.
        var asked = new Peril([piece, .. dependents.Select(other => claim.claimObjects.GetValueOrDefault(other).Live()).OfType<ClaimObject>()])
        {
            Moved = isMove ? piece : null,
            Question = new()
            {
                Message = $"{Translations.Say(consequence)}\n {Translations.Say(question)}",
                Title = title, Verb = verb, WayOut = wayOut, Danger = true,
                Yes = () =>
                {
                    // Goes through the field, as a variable cannot be used in its own initializer.
                    // It is set before the request is sent.
                    peril?.IsAccepted = true;
                    yes();
                },
                // A request about a piece goes out in the name of the active claim.
                Still = () => activeClaim == claim && piece.Exists(),
            },
        };
        peril = asked;
        asked.Show();
        asked.Question.Put(this);
    }

    /// <summary>However a question ended, nothing stays red, and what may not move is back where it was.</summary>
    void NoticeAnswer()
    {
        if (peril is { Question.IsPending: false }) EndPeril();
    }

    void EndPeril()
    {
        // The field is emptied first, so that a call from within Withdraw or End finds nothing
        // left to do.
        if (peril is not { } last) return;
        peril = null;
        last.Question.Withdraw();
        last.End();
    }

    /// <summary>
    /// Always with a point, whatever the language of the system: 2.5 never becomes "2,5".
    /// </summary>
    static string Plain(float number) => number.ToString(CultureInfo.InvariantCulture);
}

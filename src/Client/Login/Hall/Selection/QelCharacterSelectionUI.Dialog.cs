/*
 * Fills a single card per bound document with a question, a world error or the deletion of a
 * character. Each use is described by a Card, and ShowCard closes the former use before it writes
 * the new one. The answer to a question waits in confirmAction until OnConfirmOk runs it or the
 * card is closed.
 */
namespace Qel;

// The one card on which the screen asks, tells of a refusal, and has a character deleted.
public sealed partial class QelCharacterSelectionUI
{
    const string DangerClass = "qel-cs-card--danger";

    /// <summary>All that a use of the card says. Parts without a text are hidden.</summary>
    readonly record struct Card(string Eyebrow, string Title, string Message, string Cancel, string Ok = "", string Detail = "", bool IsRite = false);

    Action? confirmAction;

    void ShowConfirm(string title, string message, string okText, Action onOk)
    {
        ShowCard(new("A QUESTION", title, message, Cancel: "STAY", Ok: okText));
        // Set only after ShowCard, which closes the former card and so clears this field.
        confirmAction = onOk;
    }

    void ShowWorldError(string detail) =>
        ShowCard(new("WORLD STATUS", "PASSAGE INTERRUPTED", "The world could not accept this character.", Cancel: "CLOSE", Detail: detail));

    void ShowCard(Card card)
    {
        ClearStatus();
        // Drops the former use's action, armed rite and typed text, so that none of it carries
        // over.
        HideDeleteModal();
        foreach (var bound in boundRoots)
        {
            bound.dialogCard?.Classes.Set(DangerClass, card.IsRite);
            bound.dialogEyebrow?.Text = card.Eyebrow;
            bound.dialogTitle?.Text = RichText.Escape(card.Title);
            bound.dialogMessage?.Text = card.Message;
            bound.worldErrorDetail?.Plain = QelLocalize.T(card.Detail);
            bound.worldErrorDetail?.Displayed = card.Detail.Length > 0;
            bound.deleteFacts?.Displayed = card.IsRite;
            bound.deleteSteps?.Displayed = card.IsRite;
            bound.deleteConfirmButton?.Displayed = card.IsRite;
            bound.dialogOkButton?.Text = card.Ok;
            // A world error passes no Ok, so its text is "" and only the CLOSE button remains.
            bound.dialogOkButton?.Displayed = card.Ok.Length > 0;
            bound.deleteCancelButton?.Text = RichText.Escape(card.Cancel);
            bound.deleteWorldDialog?.Displayed = true;
            HallScreens.Reveal(bound.dialogCard);
            // Return must not press a button behind the card.
            bound.deleteCancelButton?.Focus();
        }
    }

    void OnConfirmOk()
    {
        // Taken before closing, which clears the field, and run after it, so that a card opened by
        // the action stays open.
        var confirmed = confirmAction;
        HideDeleteModal();
        confirmed?.Invoke();
    }

    /// <summary>Closes the card, whatever it shows.</summary>
    void HideDeleteModal()
    {
        confirmAction = null;
        DisarmDeleteRite();
        foreach (var bound in boundRoots)
        {
            Hide(bound.deleteWorldDialog, bound.deleteFacts, bound.deleteSteps, bound.dialogOkButton);
            bound.dialogCard?.Classes.Remove(DangerClass);
            bound.deleteConfirmField?.SetSilently("");
            bound.deleteAck?.SetSilently(false);
        }
    }
}

/*
 * Fills and shows one shared card for questions, world errors and whatever else a caller composes,
 * in every bound document at once. ShowConfirm and ShowWorldError clear the card and then go
 * through ShowCard, which sets texts and visibility from a Card. The OK button runs the stored
 * callback through OnConfirmOk. Closing goes through HideDeleteModal, which forgets that callback
 * and raises Cleared, so that listeners can reset what they keep for the card.
 */
namespace Qel;

/// <summary>The one card on which the screen asks, tells of a refusal, and has a character deleted.</summary>
sealed class HallDialog(HallStatus status) : HallPiece<HallDialog.BoundRoot>(static root => new(root))
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Element? deleteWorldDialog = screen.Find("qel_cs_deleteWorldDialog");
        public readonly Element? dialogCard = screen.Find("qel_cs_dialogCard");
        public readonly Label? dialogEyebrow = screen.Find<Label>("qel_cs_dialogEyebrowLabel");
        public readonly Label? dialogTitle = screen.Find<Label>("qel_cs_dialogTitleLabel");
        public readonly Label? dialogMessage = screen.Find<Label>("qel_cs_dialogMessageLabel");
        public readonly Label? worldErrorDetail = screen.Find<Label>("qel_cs_worldErrorDetailLabel");
        public readonly Button? dialogOkButton = screen.Find<Button>("qel_cs_dialogOkButton");
        public readonly Button? deleteCancelButton = screen.Find<Button>("qel_cs_dialogCancelButton");
    }

    const string DangerClass = "qel-cs-card--danger";

    /// <summary>All that a use of the card says. Parts without a text are hidden.</summary>
    public readonly record struct Card(string Eyebrow, string Title, string Message, string Cancel, string Ok = "", string Detail = "", bool IsRite = false);

    /// <summary>
    /// What the OK button runs; null while no question waits. Clearing the card before each new use
    /// keeps an old answer from reaching a new question.
    /// </summary>
    Action? confirmAction;

    /// <summary>The card is empty again.</summary>
    public event Action? Cleared;

    /// <summary>
    /// One document that displays the dialog is enough. With nothing bound, or no dialog in the
    /// layout, this is false.
    /// </summary>
    public bool IsShown => boundRoots.Exists(static bound => bound.deleteWorldDialog is { Displayed: true });

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        toElements.ClickIfAny(bound.deleteCancelButton, HideDeleteModal);
        toElements.ClickIfAny(bound.dialogOkButton, OnConfirmOk);
        // Hides the card of this document only, and does not raise Cleared.
        bound.deleteWorldDialog?.Displayed = false;
    }

    public override void Unbind()
    {
        // Must come before the base call, which empties boundRoots: afterwards there would be no
        // card left to hide.
        HideDeleteModal();
        base.Unbind();
    }

    public void ShowConfirm(string title, string message, string okText, Action onOk)
    {
        HideDeleteModal();
        ShowCard(new("A QUESTION", title, message, Cancel: "STAY", Ok: okText));
        // Set last, because the HideDeleteModal above has just emptied the field.
        confirmAction = onOk;
    }

    public void ShowWorldError(string detail)
    {
        HideDeleteModal();
        // No Ok text is passed, so the OK button stays hidden and CLOSE is the only answer.
        ShowCard(new("WORLD STATUS", "PASSAGE INTERRUPTED", "The world could not accept this character.", Cancel: "CLOSE", Detail: detail));
    }

    /// <summary>The card must have been cleared. All that is to enter with it is shown before.</summary>
    public void ShowCard(Card card)
    {
        // Also stops the timer of a timed status. A lasting message, if there is one, comes back
        // in its place.
        status.ClearStatus();
        foreach (var bound in boundRoots)
        {
            bound.dialogCard?.Classes.Set(DangerClass, card.IsRite);
            bound.dialogEyebrow?.Text = card.Eyebrow;
            // The title and the cancel caption may carry a character's name, so both are escaped
            // lest a part of it be read as markup.
            bound.dialogTitle?.Text = RichText.Escape(card.Title);
            bound.dialogMessage?.Text = card.Message;
            bound.worldErrorDetail?.Plain = QelLocalize.T(card.Detail);
            bound.worldErrorDetail?.Displayed = card.Detail.Length > 0;
            bound.dialogOkButton?.Text = card.Ok;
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
        // Copied first, because HideDeleteModal empties the field. The card closes before the
        // action runs, so an action may open the card again without having it closed at once.
        var confirmed = confirmAction;
        HideDeleteModal();
        confirmed?.Invoke();
    }

    /// <summary>Closes the card, whatever it shows.</summary>
    public void HideDeleteModal()
    {
        confirmAction = null;
        foreach (var bound in boundRoots)
        {
            bound.deleteWorldDialog?.Displayed = false;
            bound.dialogOkButton?.Displayed = false;
            bound.dialogCard?.Classes.Remove(DangerClass);
        }
        // Raised even if the card was hidden already, since callers clear it without asking;
        // handlers must bear repeated calls.
        Cleared?.Invoke();
    }
}

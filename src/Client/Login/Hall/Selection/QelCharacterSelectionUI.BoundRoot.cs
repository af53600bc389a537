/*
 * Looks up, once for each document, the elements that the selection screen works on, so that its
 * methods can loop over boundRoots instead of searching by name. The lookups run while the object
 * is constructed, so the document's elements must exist by then. The names are the contract with
 * the layout: where one finds nothing the field is null, and the uses behind a null check simply
 * do nothing.
 */
namespace Qel;

public sealed partial class QelCharacterSelectionUI
{
    /// <summary>The screen's elements in one document. What the layout leaves out is null, and is skipped wherever it is used.</summary>
    sealed class BoundRoot(Element screen)
    {
        /// <summary>
        /// The element under which all the others are searched, and the one field here that is not
        /// nullable.
        /// </summary>
        public readonly Element root = screen;

        // The hall around the characters.
        public readonly Element? overview = screen.Find("qel_cs_overviewChrome");
        public readonly Element? rosterContainer = screen.Find("qel_cs_rosterContainer");
        public readonly Label? rosterFullNotice = screen.Find<Label>("qel_cs_rosterFullNotice");
        public readonly Label? rosterCount = screen.Find<Label>("qel_cs_rosterCountLabel");
        public readonly Button? createButton = screen.Find<Button>("qel_cs_createButton");
        public readonly Label? createLabel = screen.Find<Label>("qel_cs_createLabel");
        public readonly Button? quitButton = screen.Find<Button>("qel_cs_quitButton");
        public readonly Button? backButton = screen.Find<Button>("qel_cs_backButton");
        public readonly Button? prevButton = screen.Find<Button>("qel_cs_prevButton");
        public readonly Button? nextButton = screen.Find<Button>("qel_cs_nextButton");
        /// <summary>
        /// PedestalTag looks up the same three names, so a renaming in the layout must reach both.
        /// It places the tag relative to the area of its parent, so moving the tag under another
        /// parent changes the sums.
        /// </summary>
        public readonly Element? hoverTag = screen.Find("qel_cs_hoverTag");
        public readonly Label? hoverName = screen.Find<Label>("qel_cs_hoverName");
        public readonly Label? hoverMeta = screen.Find<Label>("qel_cs_hoverMeta");
        /// <summary>
        /// HallStatus finds these three by the same names. It hides the pill when there is neither
        /// a passing nor a lasting message, and shows the spinner only for busy ones.
        /// </summary>
        public readonly Element? statusPanel = screen.Find("qel_cs_statusPill");
        public readonly Label? statusMessage = screen.Find<Label>("qel_cs_statusLabel");
        public readonly Element? statusSpin = screen.Find("qel_cs_statusSpinner");

        // The picked character.
        public readonly Element? focus = screen.Find("qel_cs_focusedDetailDock");
        public readonly Element? spin = screen.Find("qel_cs_spin");
        public readonly Label? characterName = screen.Find<Label>("qel_cs_characterNameLabel");
        public readonly Label? characterRace = screen.Find<Label>("qel_cs_tribeLabel");
        public readonly Label? characterClass = screen.Find<Label>("qel_cs_jobLabel");
        public readonly Label? characterLevel = screen.Find<Label>("qel_cs_levelLabel");
        public readonly Label? characterLocation = screen.Find<Label>("qel_cs_locationLabel");
        /// <summary>
        /// Found through the label, not by a name of its own: wrapping the label in another element
        /// would make that wrapper the row.
        /// </summary>
        public readonly Element? characterLocationRow = screen.Find("qel_cs_locationLabel")?.Parent;
        public readonly Label? idLine = screen.Find<Label>("qel_cs_idLineLabel");
        public readonly Button? enterButton = screen.Find<Button>("qel_cs_enterButton");
        public readonly Button? deleteButton = screen.Find<Button>("qel_cs_deleteButton");

        // The dialog.
        public readonly Element? deleteWorldDialog = screen.Find("qel_cs_deleteWorldDialog");
        /// <summary>
        /// Takes the danger class and the entrance, while deleteWorldDialog is the element that is
        /// displayed or hidden.
        /// </summary>
        public readonly Element? dialogCard = screen.Find("qel_cs_dialogCard");
        public readonly Label? dialogEyebrow = screen.Find<Label>("qel_cs_dialogEyebrowLabel");
        public readonly Label? dialogTitle = screen.Find<Label>("qel_cs_dialogTitleLabel");
        public readonly Label? dialogMessage = screen.Find<Label>("qel_cs_dialogMessageLabel");
        public readonly Label? worldErrorDetail = screen.Find<Label>("qel_cs_worldErrorDetailLabel");
        /// <summary>
        /// Answers a plain question with a click. The card of a deletion passes no text for it, so
        /// HallDialog keeps it hidden there.
        /// </summary>
        public readonly Button? dialogOkButton = screen.Find<Button>("qel_cs_dialogOkButton");
        /// <summary>
        /// HallDialog gives it the focus whenever the card is shown, which makes the harmless
        /// answer the default.
        /// </summary>
        public readonly Button? deleteCancelButton = screen.Find<Button>("qel_cs_dialogCancelButton");

        // The deletion, on the dialog's card.
        public readonly Element? deleteFacts = screen.Find("qel_cs_deleteFacts");
        /// <summary>
        /// These four labels are filled afresh by OpenDeleteRite each time a deletion is asked for.
        /// </summary>
        public readonly Label? delLevel = screen.Find<Label>("qel_cs_delLevel");
        public readonly Label? delTribe = screen.Find<Label>("qel_cs_delTribe");
        public readonly Label? delPath = screen.Find<Label>("qel_cs_delPath");
        /// <summary>
        /// Receives the character's place, not a time.
        /// </summary>
        public readonly Label? delSeen = screen.Find<Label>("qel_cs_delSeen");
        public readonly Element? deleteSteps = screen.Find("qel_cs_deleteSteps");
        /// <summary>
        /// The tick and the name field exist once in each document, but their results go into ackOk
        /// and nameOk, which are shared: the latest change in any document counts for all.
        /// </summary>
        public readonly Toggle? deleteAck = screen.Find<Toggle>("qel_cs_deleteAckToggle");
        public readonly TextField? deleteConfirmField = screen.Find<TextField>("qel_cs_deleteConfirmField");
        /// <summary>
        /// Empty until something other than blanks is typed; after that it says whether the name
        /// matches.
        /// </summary>
        public readonly Label? deleteValidation = screen.Find<Label>("qel_cs_deleteValidationLabel");
        /// <summary>
        /// Not the OK button, though the names are close: this one must be held, and is enabled
        /// only while the tick and the name are both right.
        /// </summary>
        public readonly Button? deleteConfirmButton = screen.Find<Button>("qel_cs_dialogConfirmButton");
        /// <summary>
        /// Its width shows the progress of the hold, from 0 to 100 percent.
        /// </summary>
        public readonly Element? deleteHoldFill = screen.Find("qel_cs_deleteHoldFill");
        /// <summary>
        /// Says what to do next: which lock is still closed, to hold, or how many seconds are left.
        /// </summary>
        public readonly Label? holdLabel = screen.Find<Label>("qel_cs_holdLabel");

        // The queue.
        public readonly Element? queuePanel = screen.Find("qel_cs_queueOverlay");
        /// <summary>
        /// HallQueue plays the entrance on this card, but displays and hides queuePanel.
        /// </summary>
        public readonly Element? queueCard = screen.Find("qel_cs_queueCard");
        public readonly Element? queueSpin = screen.Find("qel_cs_queueSpin");
        public readonly Label? queueCount = screen.Find<Label>("qel_cs_queuePositionLabel");
        public readonly Label? queueMessage = screen.Find<Label>("qel_cs_queueDetailLabel");
        public readonly Label? queueEta = screen.Find<Label>("qel_cs_queueEtaLabel");
        /// <summary>
        /// HallQueue disables it at binding and gives it a tooltip with the reason.
        /// </summary>
        public readonly Button? queueCancelButton = screen.Find<Button>("qel_cs_queueCancelButton");

        // The realms.
        public readonly Button? realmToggleButton = screen.Find<Button>("qel_cs_realmPill");
        public readonly Label? realmName = screen.Find<Label>("qel_cs_realmNameLabel");
        public readonly Element? realmPanel = screen.Find("qel_cs_realmsOverlay");
        public readonly Element? realmList = screen.Find("qel_cs_realmListContainer");
        public readonly Label? realmEmptyLabel = screen.Find<Label>("qel_cs_realmEmptyLabel");
        public readonly Button? realmCloseButton = screen.Find<Button>("qel_cs_realmsBackButton");
        public readonly Button? realmConnectButton = screen.Find<Button>("qel_cs_realmsConnectButton");
    }
}

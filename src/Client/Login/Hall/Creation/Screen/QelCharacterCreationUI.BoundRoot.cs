/*
 * Gathers the elements of one document of the creation screen, so that the rest of the class need
 * not search for them. The lookups run once, by fixed names, while a BoundRoot is constructed, and
 * the fields are read-only; a document that is replaced therefore needs a new BoundRoot.
 * RebindDocuments makes one for each matching root and Bind hooks the handlers to it. After that
 * the screen's methods walk the list and write the same state to each, until Unbind empties it.
 */
namespace Qel;

public sealed partial class QelCharacterCreationUI
{
    // In the order of the stations.
    static readonly string[] StationButtonNames = ["qel_cc_stationTribe", "qel_cc_stationPath", "qel_cc_stationVisage", "qel_cc_stationName"];
    /// <summary>
    /// Read by (int)CreationStation, as the button names are: Path is 1 and gives
    /// "qel_cc_pathPanel". A new station needs an entry at the same place in both arrays, or Bind
    /// and ApplyStation index past the end.
    /// </summary>
    static readonly string[] StationViewNames = ["qel_cc_tribePanel", "qel_cc_pathPanel", "qel_cc_visagePanel", "qel_cc_namePanel"];

    /// <summary>The screen's elements in one document. What the layout leaves out is null, and is skipped wherever it is used.</summary>
    sealed class BoundRoot(Element screen)
    {
        /// <summary>
        /// Discover compares this with the roots it finds; a difference has the documents bound
        /// anew.
        /// </summary>
        public readonly Element root = screen;

        // The road.
        public readonly Button?[] stationButtons = Array.ConvertAll(StationButtonNames, name => screen.Find<Button>(name));
        /// <summary>
        /// A name that is not found leaves a null in its place, so the later indices still fit
        /// their stations.
        /// </summary>
        public readonly Element?[] stationViews = Array.ConvertAll(StationViewNames, name => screen.Find(name));
        public readonly Button? backButton = screen.Find<Button>("qel_cc_backButton");
        public readonly Button? nextButton = screen.Find<Button>("qel_cc_nextButton");
        /// <summary>
        /// Shown only at the last station, where nextButton is hidden.
        /// </summary>
        public readonly Button? forgeButton = screen.Find<Button>("qel_cc_forgeButton");
        public readonly Button? cancelButton = screen.Find<Button>("qel_cc_cancelButton");
        public readonly Label? errorLabel = screen.Find<Label>("qel_cc_nameErrorLabel");
        public readonly Element? spin = screen.Find("qel_cc_spin");
        public readonly Element? mandala = screen.Find("qel_cc_mandala");

        // Tribe and path.
        public readonly Element? tribeContainer = screen.Find("qel_cc_tribeContainer");
        public readonly Label? tribeName = screen.Find<Label>("qel_cc_tribeNameLabel");
        public readonly Label? tribeDetail = screen.Find<Label>("qel_cc_tribeDetailLabel");
        public readonly Element? classContainer = screen.Find("qel_cc_classContainer");
        public readonly Label? className = screen.Find<Label>("qel_cc_classNameLabel");
        public readonly Label? classDetail = screen.Find<Label>("qel_cc_classDetailLabel");
        /// <summary>
        /// Filled by ApplyLedger with the emblem of the chosen path, while the two labels above are
        /// filled by RebuildChoices.
        /// </summary>
        public readonly Element? classHeroIcon = screen.Find("qel_cc_classHeroIcon");

        // The visage.
        public readonly Button? hairPrevButton = screen.Find<Button>("qel_cc_hairPrevButton");
        public readonly Button? hairNextButton = screen.Find<Button>("qel_cc_hairNextButton");
        public readonly Label? hairLabel = screen.Find<Label>("qel_cc_hairLabel");
        public readonly Button? facePrevButton = screen.Find<Button>("qel_cc_facePrevButton");
        public readonly Button? faceNextButton = screen.Find<Button>("qel_cc_faceNextButton");
        public readonly Label? faceLabel = screen.Find<Label>("qel_cc_faceLabel");
        public readonly Button? randomizeButton = screen.Find<Button>("qel_cc_randomizeButton");

        // The name.
        public readonly TextField? nameField = screen.Find<TextField>("qel_cc_nameField");
        public readonly Label? nameHint = screen.Find<Label>("qel_cc_nameValidationLabel");
        /// <summary>
        /// Follows the typed name in upper case, and shows a dash while it is empty.
        /// </summary>
        public readonly Label? namePreview = screen.Find<Label>("qel_cc_namePreview");
        public readonly Label? namePreviewMeta = screen.Find<Label>("qel_cc_namePreviewMeta");

        // The ledger.
        public readonly LedgerToken ledgerTribe = new(screen, "qel_cc_ledgerTribe");
        /// <summary>
        /// From this one name the token also finds "qel_cc_ledgerJobIcon" and
        /// "qel_cc_ledgerJobLabel".
        /// </summary>
        public readonly LedgerToken ledgerJob = new(screen, "qel_cc_ledgerJob");
        public readonly LedgerToken ledgerName = new(screen, "qel_cc_ledgerName");

        /// <summary>
        /// RebuildChoices calls this before it adds buttons, which would otherwise pile up behind
        /// the old ones; Unbind calls it so that none stay in a document that is let go.
        /// </summary>
        public void ClearChoices()
        {
            tribeContainer?.Clear();
            classContainer?.Clear();
        }
    }
}

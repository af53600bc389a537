/*
 * Guards the deletion of a character behind a card in the hall's dialog. OpenDeleteRite fills the
 * card and remembers the target; each change of the tick or the typed name then updates ackOk or
 * nameOk and has RefreshDeleteLocks lock or unlock the hold button. A completed hold runs
 * OnDeleteConfirmed, which logs the target, has the back end delete it and reports the outcome on
 * the status line. When the dialog raises Cleared, the target and both conditions are forgotten,
 * so every rite starts from nothing.
 */
using Selvane;

namespace Qel;

/// <summary>Deleting a character takes a tick, its name, and a button held for three seconds.</summary>
sealed class DeletionRite : HallPiece<DeletionRite.BoundRoot>
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Element? deleteFacts = screen.Find("qel_cs_deleteFacts");
        public readonly Label? delLevel = screen.Find<Label>("qel_cs_delLevel");
        public readonly Label? delTribe = screen.Find<Label>("qel_cs_delTribe");
        public readonly Label? delPath = screen.Find<Label>("qel_cs_delPath");
        public readonly Label? delSeen = screen.Find<Label>("qel_cs_delSeen");
        public readonly Element? deleteSteps = screen.Find("qel_cs_deleteSteps");
        public readonly Toggle? deleteAck = screen.Find<Toggle>("qel_cs_deleteAckToggle");
        public readonly TextField? deleteConfirmField = screen.Find<TextField>("qel_cs_deleteConfirmField");
        public readonly Label? deleteValidation = screen.Find<Label>("qel_cs_deleteValidationLabel");
    }

    const float OutcomeSeconds = 5;

    readonly HallDialog dialog;
    readonly HallStatus status;
    readonly Func<CharacterSelectionCreationManager?> backEnd;

    /// <summary>The character that the card names; null while it shows no rite.</summary>
    CharacterEntry? deleteTarget;
    string deleteTargetName = "";
    /// <summary>
    /// Shared by all bound screens, so the control changed last decides, whichever screen it is on.
    /// </summary>
    bool ackOk, nameOk;

    public DeletionRite(HallDialog dialog, HallStatus status, Func<CharacterSelectionCreationManager?> backEnd) : base(static root => new(root))
    {
        this.dialog = dialog;
        this.status = status;
        this.backEnd = backEnd;
        Hold = new(OnDeleteConfirmed);
        dialog.Cleared += DisarmDeleteRite;
    }

    public DeletionHold Hold { get; }

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        if (bound.deleteAck is { } tick) toElements.On<ValueChange<bool>>(tick, _ => OnDeleteAckChanged(tick.Value));
        if (bound.deleteConfirmField is { } field) toElements.On<ValueChange<string>>(field, _ => OnDeleteConfirmChanged(field.Value));
    }

    public void OpenDeleteRite(CharacterEntry entry)
    {
        var facts = CharacterFacts.Of(entry);
        var name = facts.Name.ToUpperInvariant();
        // Comes before the target is set, since a Cleared raised from here would run
        // DisarmDeleteRite and wipe it.
        dialog.HideDeleteModal();
        deleteTarget = entry;
        deleteTargetName = facts.Name;
        foreach (var bound in boundRoots)
        {
            bound.delLevel?.Plain = facts.Level;
            bound.delTribe?.Plain = facts.Tribe;
            bound.delPath?.Plain = facts.Job;
            bound.delSeen?.Plain = QelLocalize.T(facts.Place);
        }
        // This also locks the hold button, which stays so until both the tick and the name are
        // right.
        Show(true);
        // For the cancel button the name is put in after the translation, so one key serves every
        // character.
        dialog.ShowCard(new(
            "PERMANENT ACTION",
            name.Length > 0 ? $"DELETE {name}?" : "DELETE THIS CHARACTER?",
            "Everything this traveler carries — items, gold, progress and name — is erased. There is no recovery.",
            Cancel: name.Length > 0 ? QelLocalize.T("KEEP {0}").Replace("{0}", name) : "KEEP CHARACTER",
            IsRite: true));
    }

    void DisarmDeleteRite()
    {
        deleteTarget = null;
        ackOk = false;
        nameOk = false;
        foreach (var bound in boundRoots)
        {
            bound.deleteAck?.SetSilently(false);
            bound.deleteConfirmField?.SetSilently("");
        }
        // With nothing typed the line is emptied and loses both of its colour classes.
        ShowValidation(isTyped: false);
        Show(false);
    }

    void Show(bool isShown)
    {
        foreach (var bound in boundRoots)
        {
            bound.deleteFacts?.Displayed = isShown;
            bound.deleteSteps?.Displayed = isShown;
        }
        Hold.Show(isShown);
    }

    void OnDeleteAckChanged(bool isTicked)
    {
        ackOk = isTicked;
        RefreshDeleteLocks();
    }

    void OnDeleteConfirmChanged(string typed)
    {
        typed = typed.Trim();
        // For "Asha", " asha " matches, as outer spaces and case don't count. An empty text
        // matches nothing, not even an empty name.
        nameOk = typed.Length > 0 && typed.Equals(deleteTargetName.Trim(), StringComparison.OrdinalIgnoreCase);
        ShowValidation(isTyped: typed.Length > 0);
        RefreshDeleteLocks();
    }

    void ShowValidation(bool isTyped)
    {
        foreach (var bound in boundRoots)
        {
            bound.deleteValidation?.Text = !isTyped ? "" : nameOk ? "THE NAME MATCHES." : "THAT IS NOT THIS CHARACTER'S NAME.";
            bound.deleteValidation?.Classes.Set("qel-cs-validation--ok", isTyped && nameOk);
            bound.deleteValidation?.Classes.Set("qel-cs-validation--error", isTyped && !nameOk);
        }
    }

    void RefreshDeleteLocks()
    {
        // Runs at every change, so taking back the tick or spoiling the name also ends a hold
        // under way. The caption asks for the tick first, even when the name already matches.
        if (deleteTarget is not null && ackOk && nameOk) Hold.Unlock();
        else Hold.SetLock(ackOk ? "TYPE THE NAME" : "ACKNOWLEDGE FIRST");
    }

    /// <summary>The back end deletes whoever is selected, so that must still be the one whom the player has named.</summary>
    async void OnDeleteConfirmed()
    {
        // Both are copied before the dialog is hidden, because DisarmDeleteRite sets deleteTarget
        // to null, and the name is needed again after the wait.
        var target = deleteTarget;
        var name = deleteTargetName;
        dialog.HideDeleteModal();
        // Ends without a request, a log line or a status when the selection has moved on.
        if (target is null || backEnd() is not { } manager || target != manager.characterSelected) return;
        // Written before the server is asked, so the line is there whatever the answer turns out
        // to be.
        DeletionLog.LogDeletion(target);
        status.ShowStatus("DELETING…", isBusy: true);
        var isGone = await TryDelete(manager);
        // On success the manager has by now selected another character or started the creation, so
        // only the message is left to do.
        status.ShowStatusFor(isGone ? $"{name} was deleted." : $"{name} could not be deleted.", OutcomeSeconds);
    }

    /// <summary>
    /// Turns a refusal and the expected connection faults alike into false. Other exceptions pass
    /// through to OnDeleteConfirmed, which doesn't catch them.
    /// </summary>
    static async Task<bool> TryDelete(CharacterSelectionCreationManager backEnd)
    {
        try
        {
            return await backEnd.DeleteCharacterConfirmed();
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or System.Net.Sockets.SocketException)
        {
            Log.Warning($"[QEL delete] {fault.Message}");
            return false;
        }
    }
}

/*
 * Guards a deletion with a tick, a typed name and a hold. OpenDeleteRite sets the target and
 * closes both locks; the tick and the field then change ackOk and nameOk, and RefreshDeleteLocks
 * enables the button once both are true. A press stores its time in holdStart, and HoldTick, which
 * must be called repeatedly, measures from there and calls OnDeleteConfirmed when the time is up.
 * That checks the target against the selection, logs it and asks the back end.
 */
using Selvane;

namespace Qel;

// Deleting a character takes a tick, its name, and a button held for three seconds. A click on that button does nothing.
public sealed partial class QelCharacterSelectionUI
{
    /// <summary>
    /// The preference under which the log is kept. Under another key, lines already written would
    /// no longer be found.
    /// </summary>
    public const string DeleteLogPref = "qel_delete_log";
    const string HoldToDelete = "HOLD TO DELETE";
    /// <summary>
    /// The first is how long the button must be held, the second how long the result stays in the
    /// status line.
    /// </summary>
    const float holdSeconds = 3, OutcomeSeconds = 5;

    /// <summary>Whom the card names; null while it shows no rite.</summary>
    CharacterEntry? deleteTarget;
    /// <summary>
    /// The name as the card shows it: typed text is compared with it, and the final message still
    /// needs it after the card has closed.
    /// </summary>
    string deleteTargetName = "";
    bool ackOk, nameOk;
    /// <summary>When the button was pressed; null while it is not held.</summary>
    double? holdStart;

    bool IsDeleteUnlocked => deleteTarget is not null && ackOk && nameOk;

    void BindDeleteRite(BoundRoot bound)
    {
        if (bound.deleteAck is { } tick) toElements.On<ValueChange<bool>>(tick, _ => OnDeleteAckChanged(tick.Value));
        if (bound.deleteConfirmField is { } field) toElements.On<ValueChange<string>>(field, _ => OnDeleteConfirmChanged(field.Value));
        if (bound.deleteConfirmButton is not { } button) return;
        // Release, leaving and cancelling all end the hold, so a pointer that slides off the
        // button cannot let the time run on.
        toElements.On<PointerDown>(button, _ => OnHoldDown(), Way.Down);
        toElements.On<PointerUp>(button, _ => OnHoldRelease(), Way.Down);
        toElements.On<PointerLeave>(button, _ => OnHoldRelease(), Way.Down);
        toElements.On<PointerCancel>(button, _ => OnHoldRelease(), Way.Down);
    }

    void OnDeleteRequested()
    {
        if (Selected is { } entry) OpenDeleteRite(entry);
        else ShowStatus(NobodySelected);
    }

    void OpenDeleteRite(CharacterEntry entry)
    {
        var facts = CharacterFacts.Of(entry);
        var name = facts.Name.ToUpperInvariant();
        // Without a name, the title and the cancel caption fall back to general wording. Capitals
        // are for these captions only; deleteTargetName keeps the name as it is.
        ShowCard(new(
            "PERMANENT ACTION",
            name.Length > 0 ? $"DELETE {name}?" : "DELETE THIS CHARACTER?",
            "Everything this traveler carries — items, gold, progress and name — is erased. There is no recovery.",
            Cancel: name.Length > 0 ? QelLocalize.T("KEEP {0}").Replace("{0}", name) : "KEEP CHARACTER",
            IsRite: true));
        // Both locks start closed for each new target, so a tick or a name given for an earlier
        // character does not count.
        deleteTarget = entry;
        deleteTargetName = facts.Name;
        ackOk = false;
        nameOk = false;
        foreach (var bound in boundRoots)
        {
            bound.delLevel?.Plain = facts.Level;
            bound.delTribe?.Plain = facts.Tribe;
            bound.delPath?.Plain = facts.Job;
            bound.delSeen?.Plain = QelLocalize.T(facts.Place);
            bound.deleteConfirmButton?.Enabled = false;
        }
        ShowValidation(isTyped: false);
        ShowHold(0, HoldToDelete);
    }

    void DisarmDeleteRite()
    {
        deleteTarget = null;
        holdStart = null;
    }

    void OnDeleteAckChanged(bool isTicked)
    {
        ackOk = isTicked;
        RefreshDeleteLocks();
    }

    void OnDeleteConfirmChanged(string typed)
    {
        typed = typed.Trim();
        // Outer blanks and case do not matter: " mira " matches "Mira". Blank input never matches.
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

    /// <summary>A lock that closes during the hold ends it.</summary>
    void RefreshDeleteLocks()
    {
        foreach (var bound in boundRoots) bound.deleteConfirmButton?.Enabled = IsDeleteUnlocked;
        // A hold under way goes on if both locks are still open. Otherwise it is dropped and the
        // caption names the first thing missing: without the tick "ACKNOWLEDGE FIRST", with the
        // tick but a wrong name "TYPE THE NAME".
        if (IsDeleteUnlocked && holdStart is not null) return;
        holdStart = null;
        ShowHold(0, IsDeleteUnlocked ? HoldToDelete : ackOk ? "TYPE THE NAME" : "ACKNOWLEDGE FIRST");
    }

    void OnHoldDown()
    {
        // Each press starts from zero; time held earlier is not added up.
        if (IsDeleteUnlocked) holdStart = Clock.UnscaledTime;
    }

    void OnHoldRelease()
    {
        // One hold can end with more than one event, such as release and then leave. The later
        // ones stop here and do not overwrite the caption.
        if (holdStart is null) return;
        holdStart = null;
        ShowHold(0, HoldToDelete);
    }

    void HoldTick()
    {
        if (holdStart is not { } start) return;
        // After 1.2 seconds 1.8 are left: the bar stands at 40 percent and the caption, rounded
        // up, says 2. At 3 seconds nothing is left, the bar is full and the deletion begins.
        var left = holdSeconds - (float)(Clock.UnscaledTime - start);
        ShowHold(Maths.Clamp01(1 - left / holdSeconds), left > 0 ? $"KEEP HOLDING · {MathF.Ceiling(left)}" : "DELETING…");
        // A later tick would confirm again if holdStart were still set; DisarmDeleteRite is what
        // clears it along with the target.
        if (left <= 0) OnDeleteConfirmed();
    }

    void ShowHold(float progress, string caption)
    {
        foreach (var bound in boundRoots)
        {
            bound.deleteHoldFill?.Style.Width = Length.Percent(progress * 100);
            bound.holdLabel?.Text = caption;
        }
    }

    /// <summary>The back end deletes whoever is selected, so that must still be the one whom the player has named.</summary>
    async void OnDeleteConfirmed()
    {
        // Copied before the card closes, because disarming the rite empties deleteTarget, and the
        // name is needed after the wait.
        var target = deleteTarget;
        var name = deleteTargetName;
        HideDeleteModal();
        // If the selection has moved on, nothing is logged or deleted.
        if (target is null || target != Selected) return;
        // Written before the request, so a line stands for an attempt, even one that then fails.
        LogDeletion(target);
        ShowStatus("DELETING…", isBusy: true);
        var isGone = await TryDelete(manager!);
        // The player may have left during the wait, so the result is told only while the screen is
        // still active.
        if (IsActive) ShowStatusFor(isGone ? $"{name} was deleted." : $"{name} could not be deleted.", OutcomeSeconds);
    }

    static async Task<bool> TryDelete(CharacterSelectionCreationManager backEnd)
    {
        try
        {
            // The await must stay inside the try: if the task were returned as it is, its faults
            // would pass the catch. The listed kinds become false; others go on to the caller.
            return await backEnd.DeleteCharacterConfirmed();
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or System.Net.Sockets.SocketException)
        {
            Log.Warning($"[QEL delete] {fault.Message}");
            return false;
        }
    }

    /// <summary>Keeps a line on this device, for the day when somebody asks where a character went.</summary>
    static void LogDeletion(CharacterEntry entry)
    {
        try
        {
            var line = $"{Clock.UtcNow:u} | {entry.Text("characterName")} | {entry.CharacterId?.ToString() ?? "?"}";
            var earlier = Preferences.GetText(DeleteLogPref);
            // New lines go below the earlier ones, which are kept. A character without an id is
            // written with "?".
            Preferences.Set(DeleteLogPref, earlier.Length > 0 ? $"{earlier}\n{line}" : line);
            Preferences.Save();
            Log.Info($"[QEL delete] {line}");
        }
        catch (Exception fault)
        {
            // Whatever goes wrong with the log is only warned about, since the deletion request
            // comes after it and must not be stopped by it.
            Log.Warning("[QEL delete] log failed", fault);
        }
    }
}

/*
 * Keeps the hall around the characters in step with the stage and the selection. Changes come in
 * two ways: through the handlers of the manager's and the stage's events, and through
 * ObservePresentation, which compares the present state with lastEntry and lastMode. Both ways
 * lead through ShowMode to ApplyMode, where uiCreating and uiFocused are set for the rest of the
 * screen to read.
 */
using Selvane;

namespace Qel;

// The hall around the characters, which follows the stage's mode and the selected character.
public sealed partial class QelCharacterSelectionUI
{
    /// <summary>Its elements in one document. What the layout leaves out is null, and is skipped wherever it is used.</summary>
    sealed class BoundRoot(Element screen)
    {
        public readonly Element root = screen;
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
    }

    /// <summary>
    /// The selection last applied; ObservePresentation acts only when the present one differs.
    /// </summary>
    CharacterEntry? lastEntry;
    StageMode? lastMode;
    /// <summary>
    /// Not both true at once, because ApplyMode lets creating win over focused.
    /// </summary>
    bool uiFocused, uiCreating;

    CharacterEntry? Selected => manager.Live()?.characterSelected;
    int RosterSize => manager.Live()?.characterEntries?.Count ?? 0;

    /// <summary>A server is at work on the roster or on a character, so nothing else may be begun.</summary>
    bool IsBusy => isEntering || realms.IsConnecting || manager.Live() is { IsDeleting: true };

    void RefreshAll()
    {
        lastEntry = Selected;
        // No mode equals null, so ObservePresentation below applies the present one again, also to
        // documents that were bound just now.
        lastMode = null;
        picked.ApplyCharacter(lastEntry);
        RebuildRoster();
        realms.RebuildRealmLists();
        ObservePresentation();
    }

    void ObservePresentation()
    {
        // The handler stores the entry in lastEntry, so a change that the manager's event has
        // already told of is not applied twice.
        if (Selected != lastEntry) OnUiSelectionChanged(Selected);
        var set = stage.Live();
        // Without a live stage the selection decides: a selected character means Focused, none
        // means Overview.
        var mode = set?.Mode ?? (Selected is null ? StageMode.Overview : StageMode.Focused);
        if (mode != lastMode) ShowMode(mode);

        // Only a live stage can say that the roster is full; without one, creation stays open.
        var canCreate = set is not { IsRosterFull: true };
        picked.Enable(Selected is not null && !IsBusy);
        // With a single occupied pedestal there is nobody to step to, so both buttons are hidden.
        var canStep = uiFocused && set is { OccupiedCount: > 1 };
        foreach (var bound in boundRoots)
        {
            bound.root.Classes.Set("qel-cs--pre", set is { IntroLanded: false });
            bound.createButton?.Displayed = !uiFocused;
            bound.createButton?.Enabled = canCreate && !IsBusy;
            bound.createLabel?.Text = canCreate ? "CREATE CHARACTER" : "ALL SLOTS FILLED";
            bound.prevButton?.Displayed = canStep;
            bound.nextButton?.Displayed = canStep;
        }
    }

    void OnStageChanged(StageMode mode, CharacterEntry? entry)
    {
        // The character is handed over before ShowMode reveals it. An event without an entry falls
        // back to the manager's selection.
        if (mode == StageMode.Focused) picked.ApplyCharacter(entry ?? Selected);
        ShowMode(mode);
    }

    /// <summary>
    /// Leaves lastMode alone, so the next poll does not undo creation while the stage still reports
    /// its former mode.
    /// </summary>
    void OnCreationStarted() => ApplyMode(creating: true, focused: false);

    void OnUiSelectionChanged(CharacterEntry? entry)
    {
        lastEntry = entry;
        picked.ApplyCharacter(entry);
        RebuildRoster();
    }

    void OnRosterChanged()
    {
        queue.HideQueue();
        RefreshAll();
    }

    void ShowMode(StageMode mode)
    {
        lastMode = mode;
        if (mode == StageMode.Focused) ShowFocus();
        else ApplyMode(creating: mode == StageMode.Creating, focused: false);
    }

    void ShowFocus()
    {
        ApplyMode(creating: false, focused: true);
        picked.Reveal();
    }

    void ApplyMode(bool creating, bool focused)
    {
        uiCreating = creating;
        uiFocused = focused && !creating;
        foreach (var bound in boundRoots)
        {
            bound.root.Displayed = !creating;
            bound.root.Classes.Set("qel-cs--focused", uiFocused);
            bound.overview?.Displayed = !focused && !creating;
            bound.backButton?.Displayed = uiFocused;
            bound.quitButton?.Displayed = !creating;
        }
        picked.Show(uiFocused);
        realms.ShowPill(!creating);
        if (!creating) return;
        // The root is hidden by now, but a realm panel left open would still count as shown and
        // take the Escape key.
        dialog.HideDeleteModal();
        realms.HideRealmPanel();
    }

    /// <summary>The characters stand on their pedestals, so the screen only counts them.</summary>
    void RebuildRoster()
    {
        // The stage's pedestals count first, then the client's slots. With neither, the roster's
        // own size is used, so three characters read "3 of 3".
        var capacity = stage.Live()?.CharacterAnchorCount ?? SelvaneClient.Instance?.NetworkHelper?.NumCharacterSlots ?? RosterSize;
        foreach (var bound in boundRoots)
        {
            bound.rosterFullNotice?.Displayed = false;
            bound.rosterContainer?.Clear();
            bound.rosterCount?.Text = $"{RosterSize} of {capacity} pedestals taken";
            bound.root.Classes.Set("qel-cs--empty", RosterSize == 0);
        }
    }
}

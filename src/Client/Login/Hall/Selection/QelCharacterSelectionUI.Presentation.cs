using Selvane;

namespace Qel;

// What the screen shows of the stage's mode and of the selected character.
public sealed partial class QelCharacterSelectionUI
{
    /// <summary>Longer names and levels are set in a smaller size.</summary>
    const int LongName = 10, LongLevel = 3;

    CharacterEntry? lastEntry;
    StageMode? lastMode;
    bool uiFocused, uiCreating;

    CharacterEntry? Selected => manager.Live()?.characterSelected;
    int RosterSize => manager.Live()?.characterEntries?.Count ?? 0;

    /// <summary>A server is at work on the roster or on a character, so nothing else may be begun.</summary>
    bool IsBusy => isEntering || realmConnectTask is not null || manager.Live() is { IsDeleting: true };

    void RefreshAll()
    {
        lastEntry = Selected;
        lastMode = null;
        ApplyCharacter(lastEntry);
        RebuildRoster();
        RebuildRealmLists();
        ObservePresentation();
    }

    void ObservePresentation()
    {
        if (Selected != lastEntry) OnUiSelectionChanged(Selected);
        var set = stage.Live();
        var mode = set?.Mode ?? (Selected is null ? StageMode.Overview : StageMode.Focused);
        if (mode != lastMode) ShowMode(mode);

        var canCreate = set is not { IsRosterFull: true };
        var canAct = Selected is not null && !IsBusy;
        var canStep = uiFocused && set is { OccupiedCount: > 1 };
        foreach (var bound in boundRoots)
        {
            bound.root.Classes.Set("qel-cs--pre", set is { IntroLanded: false });
            bound.enterButton?.Enabled = canAct;
            bound.deleteButton?.Enabled = canAct;
            bound.createButton?.Displayed = !uiFocused;
            bound.createButton?.Enabled = canCreate && !IsBusy;
            bound.createLabel?.Text = canCreate ? "CREATE CHARACTER" : "ALL SLOTS FILLED";
            bound.prevButton?.Displayed = canStep;
            bound.nextButton?.Displayed = canStep;
        }
    }

    void OnStageChanged(StageMode mode, CharacterEntry? entry)
    {
        if (mode == StageMode.Focused) ApplyCharacter(entry ?? Selected);
        ShowMode(mode);
    }

    void OnCreationStarted() => ApplyMode(creating: true, focused: false);

    void OnUiSelectionChanged(CharacterEntry? entry)
    {
        lastEntry = entry;
        ApplyCharacter(entry);
        RebuildRoster();
    }

    void OnRosterChanged()
    {
        HideQueue();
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
        foreach (var bound in boundRoots) HallScreens.Reveal(bound.focus);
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
            bound.focus?.Displayed = uiFocused;
            bound.backButton?.Displayed = uiFocused;
            bound.quitButton?.Displayed = !creating;
            bound.realmToggleButton?.Displayed = !creating;
        }
        if (!creating) return;
        HideDeleteModal();
        HideRealmPanel();
    }

    /// <summary>The characters stand on their pedestals, so the screen only counts them.</summary>
    void RebuildRoster()
    {
        var capacity = stage.Live()?.CharacterAnchorCount ?? SelvaneClient.Instance?.NetworkHelper?.NumCharacterSlots ?? RosterSize;
        foreach (var bound in boundRoots)
        {
            Hide(bound.rosterFullNotice);
            bound.rosterContainer?.Clear();
            bound.rosterCount?.Text = $"{RosterSize} of {capacity} pedestals taken";
            bound.root.Classes.Set("qel-cs--empty", RosterSize == 0);
        }
    }

    void ApplyCharacter(CharacterEntry? entry)
    {
        var facts = CharacterFacts.Of(entry);
        foreach (var bound in boundRoots)
        {
            bound.characterName?.Plain = facts.Name;
            bound.characterName?.Classes.Set("qel-cs-name--long", facts.Name.Length > LongName);
            bound.characterRace?.Plain = facts.Tribe;
            bound.characterClass?.Plain = facts.Job;
            bound.characterLevel?.Plain = facts.Level;
            bound.characterLevel?.Classes.Set("qel-cs-level--long", facts.Level.Length > LongLevel);
            bound.characterLocation?.Plain = QelLocalize.T(facts.Place);
            bound.characterLocationRow?.Displayed = facts.Place.Length > 0;
            bound.idLine?.Plain = QelLocalize.T(facts.IdLine);
        }
    }
}

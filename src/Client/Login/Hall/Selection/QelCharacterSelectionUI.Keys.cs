namespace Qel;

// Stepping through the characters, also without the mouse: the arrows lead from one to the next, and Return leads on with the one who played
// last. Who has none yet makes one.
public sealed partial class QelCharacterSelectionUI
{
    /// <summary>Among the occupied pedestals, the one last stepped to.</summary>
    int focusPedestal;

    bool IsCardShown => realms.IsRealmPanelShown || queue.IsShown || dialog.IsShown;

    /// <summary>Null while keys are for something else.</summary>
    QelCharacterStage? SetForKeys => uiCreating || IsBusy || IsCardShown ? null : stage.Live() is { IntroLanded: true } set ? set : null;

    void TakeArrows()
    {
        if (SetForKeys is not { } set) return;
        if (Router.Take(Key.LeftArrow)) Step(set, -1);
        else if (Router.Take(Key.RightArrow)) Step(set, 1);
    }

    bool GoOn()
    {
        if (SetForKeys is not { } set) return false;
        if (uiFocused) OnEnter();
        else if (set.OccupiedCount == 0) OnCreate();
        else FocusSelected(set);
        return true;
    }

    void StepPrevious() => StepCharacter(-1);
    void StepNext() => StepCharacter(1);

    void StepCharacter(int direction)
    {
        if (stage.Live() is not { OccupiedCount: > 1 } set) return;
        var occupied = set.CharacterPedestals().FindAll(pedestal => set.EntryFor(pedestal) is not null);
        var current = occupied.FindIndex(pedestal => pedestal == set.FocusedAnchor) is >= 0 and var index ? index : focusPedestal;
        focusPedestal = (current + direction + occupied.Count) % occupied.Count;
        set.Focus(occupied[focusPedestal], instant: false);
    }

    void Step(QelCharacterStage set, int direction)
    {
        if (uiFocused) StepCharacter(direction);
        else FocusSelected(set);
    }

    /// <summary>Gives the keyboard to the character who was made just now, or who played last.</summary>
    void FocusSelected(QelCharacterStage set)
    {
        var occupied = set.CharacterPedestals().FindAll(pedestal => set.EntryFor(pedestal) is not null);
        set.Focus(occupied.Find(pedestal => set.EntryFor(pedestal) == Selected) ?? occupied.FirstOrDefault(), instant: false);
    }
}

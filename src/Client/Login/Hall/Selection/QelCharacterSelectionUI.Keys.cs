namespace Qel;

// The way into the world without the mouse: the arrows step through the characters, and Return leads on with the one who played last.
// Who has none yet makes one.
public sealed partial class QelCharacterSelectionUI
{
    bool IsCardShown => IsRealmPanelShown || boundRoots.Exists(static bound =>
        bound.queuePanel is { Displayed: true } || bound.deleteWorldDialog is { Displayed: true });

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

    void Step(QelCharacterStage set, int direction)
    {
        if (uiFocused) StepCharacter(direction);
        else FocusSelected(set);
    }

    /// <summary>That is the character who was made just now, or who played last.</summary>
    void FocusSelected(QelCharacterStage set)
    {
        var occupied = set.CharacterPedestals().FindAll(pedestal => set.EntryFor(pedestal) is not null);
        set.Focus(occupied.Find(pedestal => set.EntryFor(pedestal) == Selected) ?? occupied.FirstOrDefault(), instant: false);
    }
}

/*
 * Presents the manager's roster and turns buttons, the Return key and server events into actions.
 * A changed roster refills the slots and then refreshes the selection; a changed selection touches
 * only the marks and the name. Deletion has two steps that share toDelete: AskToDelete stores the
 * entry and asks, and DialogYesClicked goes on only while that same entry is selected.
 */
namespace Selvane;

/// <summary>The account's characters, and what can be done with the selected one.</summary>
public sealed class CanvasCharacterSelection : ListeningComponent
{
    /// <summary>
    /// Must be set before Listen runs, which subscribes to its events without a null check.
    /// </summary>
    public CharacterSelectionCreationManager manager = null!;
    public List<CanvasCharacterSelectSlot> characterSlots = [];
    public SceneObject? createButton, deleteButton;
    public CanvasButton? enterButton;
    public CanvasLabel? nameUI, RichNameUI, serverNameText, RichServerNameText;
    public CanvasDialogPopup? dialogWindow;

    /// <summary>The character that the open question is about.</summary>
    CharacterEntry? toDelete;

    public void Play()
    {
        // True means here that the manager has a message for the player.
        if (manager.Play()) dialogWindow?.Tell(manager.DialogMessage);
    }

    public void Create() => manager.StartCharacterCreation();
    public void Delete() => manager.DeleteCharacter();
    public void ShowWorlds() => SelvaneEventSystem.DispatchEvent(EVENTS.SHOW_SERVER_LIST);

    protected override void Listen(Wiring wiring)
    {
        manager.stageRosterChanged += ShowRoster;
        manager.uiSelectionChanged += ShowSelection;
        manager.uiDeleteRequested += AskToDelete;
        wiring.AtEnd(() =>
        {
            manager.stageRosterChanged -= ShowRoster;
            manager.uiSelectionChanged -= ShowSelection;
            manager.uiDeleteRequested -= AskToDelete;
        });
        wiring.Event(EVENTS.LOGIN_RESPONSE, response => TellOfWorld(response.eventArgs.FirstOrDefault() ?? ""));
        wiring.Event(EVENTS.LOGIN_QUEUE, () => dialogWindow?.Close());
        wiring.Event("World_Error", error => dialogWindow?.Tell(error.eventArgs.FirstOrDefault() ?? ""));
        wiring.Return(0, TakeReturn);
        // Only the wiring of the yes button may follow this line; whatever must work without a
        // dialog belongs above it.
        if (dialogWindow?.yesButton is not { } yes) return;
        yes.Clicked += DialogYesClicked;
        wiring.AtEnd(() => yes.Clicked -= DialogYesClicked);
    }

    /// <summary>Return enters the world, if the pointer could: nothing else may lie over the button.</summary>
    bool TakeReturn()
    {
        // The button must be usable and all that holds it active, or the key does nothing here.
        if (enterButton is not { IsUsable: true, Object.ActiveInTree: true } enter) return false;
        // Picks whatever lies at the button's centre. A label within the button passes, but a
        // dialog that covers it does not.
        if (!enter.Object.Holds((Router.Pick(enter.Box.OnScreen.Centre) as CanvasBox)?.Object)) return false;
        Play();
        return true;
    }

    /// <summary>Another world is on its way.</summary>
    void TellOfWorld(string code)
    {
        if (code == AccountReplies.Success) dialogWindow?.Close();
        else dialogWindow?.Tell(AccountReplies.OfLogin(code));
    }

    void ShowRoster()
    {
        // A missing roster is treated as an empty one: the slots, the name and the delete button
        // are hidden.
        var entries = manager.CharacterEntries ?? [];
        (serverNameText, RichServerNameText).WritePlain(SelvaneClient.Instance?.WorldId);
        (nameUI, RichNameUI).SetActive(entries.Count > 0);
        deleteButton?.Active = entries.Count > 0;
        // Offered only while a slot is free: with four slots, at three characters but not at four.
        createButton?.Active = entries.Count < characterSlots.Count;
        foreach (var (place, slot) in characterSlots.Index())
        {
            slot.Object.Active = place < entries.Count;
            if (place < entries.Count) slot.SetCharacter(entries[place]);
        }
        // Comes after the slots are filled, because they compare the selection with their new
        // entries.
        ShowSelection(manager.SelectedEntry);
    }

    void ShowSelection(CharacterEntry? selected)
    {
        foreach (var slot in characterSlots) slot.CharacterSelected(selected);
        (nameUI, RichNameUI).WritePlain(selected?.Text(PROPS.CHARACTER_NAME));
    }

    void AskToDelete()
    {
        // Stored even when null, so asking without a selection also clears an earlier target.
        toDelete = manager.SelectedEntry;
        if (toDelete is null || dialogWindow is null) return;
        dialogWindow.Ask($"{Translations.Say("Do you want to delete character")}: {toDelete.Text(PROPS.CHARACTER_NAME)}");
    }

    async void DialogYesClicked()
    {
        // The back end deletes whoever is selected, so that must still be the one whom the question named.
        if (toDelete is not { } target || target != manager.SelectedEntry) return;
        // Cleared before the wait, so a second click during the request finds no target and
        // returns.
        toDelete = null;
        try
        {
            // A refusal is thrown so that it takes the same path as a broken connection: it is
            // logged and the player is told.
            if (!await manager.DeleteCharacterConfirmed()) throw new IOException("The server keeps the character.");
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or System.Net.Sockets.SocketException)
        {
            Log.Warning($"[CanvasCharacterSelection] {fault.Message}");
            // The screen may have been left during the wait. The local target still has the name,
            // although toDelete is already null.
            if (IsActive) dialogWindow?.Tell($"{target.Text(PROPS.CHARACTER_NAME)} could not be deleted.");
        }
    }
}

using Qel;

namespace Selvane;

// Choosing a character, entering the world with it, and deleting it.
public partial class CharacterSelectionCreationManager
{
    public const string LastSelectedPref = "LAST_SELECTED_CHARACTER_INDEX";

    /// <summary>The least time between two requests to enter the world, in seconds.</summary>
    const float EnterGap = 1;

    /// <summary>The earliest time of the next request to enter the world.</summary>
    double clicklimit;

    /// <summary>The server has been asked to delete a character, and has not answered yet.</summary>
    public bool IsDeleting { get; private set; }

    public void StartCharacterSelection(List<CharacterEntry> entries)
    {
        characterEntries = entries;
        StartCharacterSelection();
    }

    /// <summary>Reads the list of characters from the client again, and selects one of them.</summary>
    public void StartCharacterSelection()
    {
        if (SelvaneClient.Instance?.NetworkHelper is null)
        {
            Log.Warning("[CharacterSelectionCreationManager] no client yet — selection skipped (offline probe?)");
            return;
        }
        characterEntries = ClientAPI.GetCharacterEntries();
        loginState = LoginState.CharacterSelect;
        Show(selectUI, true);
        Show(createUI, false);
        if (characterEntries.Count > 0)
        {
            CharacterSelected(EntryToSelect(characterEntries));
        }
        else
        {
            if (!stageOwnsPreview) DestroyPreview();
            characterSelected = null;
        }
        enterUI.Live()?.Active = characterEntries.Count > 0;
        stageRosterChanged?.Invoke();
    }

    /// <summary>The list may be another realm's by now, so the selected character is looked for by its id.</summary>
    CharacterEntry EntryToSelect(List<CharacterEntry> entries) =>
        entries.Find(entry => entry == characterSelected || entry.CharacterId is { } id && id == characterSelected?.CharacterId)
        ?? entries[Math.Clamp(Preferences.GetInt(LastSelectedPref), 0, entries.Count - 1)];

    public virtual void CharacterSelected(CharacterEntry entry)
    {
        characterSelected = entry;
        if (characterEntries?.IndexOf(entry) is >= 0 and var index) Preferences.Set(LastSelectedPref, index);
        if (!stageOwnsPreview)
        {
            DestroyPreview();
            character = BuildCharacterForEntry(entry, spawnPosition);
        }
        uiSelectionChanged?.Invoke(entry);
    }

    /// <summary>Enters the world with the selected character; false when nothing was asked. A refusal comes later, as "World_Error".</summary>
    public bool Play()
    {
        if (characterSelected is null || IsDeleting || clicklimit > Clock.Time) return false;
        clicklimit = Clock.Time + EnterGap;
        dialogMessage = QelLocalize.T("Entering World...");
        SelvaneClient.Instance!.EnterGameWorld(characterSelected.CharacterId);
        return true;
    }

    /// <summary>Has the player asked; only <see cref="DeleteCharacterConfirmed"/> deletes.</summary>
    public void DeleteCharacter()
    {
        if (uiDeleteRequested is null) Log.Warning("[CharacterSelectionCreationManager] No delete dialog and no UI listener.");
        else uiDeleteRequested();
    }

    /// <summary>Deletes the selected character while the game goes on. False when the server keeps it: then it stays selected.</summary>
    /// <exception cref="IOException">The server is not on the line.</exception>
    /// <exception cref="InvalidDataException">The server's answer is of the wrong kind.</exception>
    public virtual async Task<bool> DeleteCharacterConfirmed()
    {
        if (IsDeleting || characterSelected is not { CharacterId: { } id }) return false;
        IsDeleting = true;
        try
        {
            await NetworkAPI.DeleteCharacterAsync(new() { ["characterId"] = id });
        }
        finally
        {
            IsDeleting = false;
        }
        characterEntries = ClientAPI.GetCharacterEntries();
        if (characterEntries.Exists(entry => entry.CharacterId == id)) return false;
        if (!Destroyed) SelectAfterDeletion(characterEntries);
        return true;
    }

    void SelectAfterDeletion(List<CharacterEntry> remaining)
    {
        characterSelected = remaining.FirstOrDefault();
        if (characterSelected is null) StartCharacterCreation();
        else StartCharacterSelection();
    }
}

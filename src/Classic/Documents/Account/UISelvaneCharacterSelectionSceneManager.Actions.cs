/*
 * Carries out the actions of the character selection window: the server list, a new character, the
 * arrow keys, entering the world and deleting. Entering is held back for a short gap after each
 * request and while a deletion is under way. Deleting asks first, waits for the server and then
 * updates the window.
 */
using System.Net.Sockets;

namespace Selvane;

// What the buttons do.
public sealed partial class UISelvaneCharacterSelectionSceneManager
{
    /// <summary>The least time between two requests to enter the world, in seconds.</summary>
    const float EnterGap = 1;

    /// <summary>
    /// The time on Clock.Time before which EnterWorld does nothing. A request at 10.0 sets it to
    /// 11.0, so a click at 10.5 is ignored and one at 11.0 goes through.
    /// </summary>
    double enterWorldClickLimit;
    bool isDeleting;

    public void SelectServer() => SelvaneEventSystem.DispatchEvent(EVENTS.SHOW_SERVER_LIST);

    void onCreateCharacterButtonClicked() => StartCharacterCreation();
    static void onQuitButtonClicked() => ClientAPI.Instance!.Quit();

    /// <summary>The arrows step through the characters.</summary>
    void TakeKeys()
    {
        var direction = Input.WasPressed(Key.DownArrow) ? 1 : Input.WasPressed(Key.UpArrow) ? -1 : 0;
        // These tests come before Router.Take, so a key that cannot be used here is not taken.
        if (direction == 0 || selectedCharacterEntry is not { } entry || !enterButton.IsWithinReach()) return;
        if (Router.Take(direction > 0 ? Key.DownArrow : Key.UpArrow))
            SelectCharacterItemSlot(Math.Max(0, characterEntries.IndexOf(entry) + direction));
    }

    public void EnterWorld()
    {
        if (selectedCharacterEntry is not { CharacterId: { } id } || isDeleting || enterWorldClickLimit > Clock.Time) return;
        enterWorldClickLimit = Clock.Time + EnterGap;
        Say(Translations.Say("Entering World..."));
        SelvaneClient.Instance!.EnterGameWorld(id);
    }

    /// <summary>A yes deletes whom the question has named, whoever is selected by then.</summary>
    void onDeleteCharacterButtonClicked()
    {
        if (selectedCharacterEntry is not { } entry || UISelvaneDialogPopupManager.Instance is not { } popup) return;
        popup.ShowDialogPopup(
            $"{Translations.Say("Do you want to delete character")}: {entry.Text(PROPS.CHARACTER_NAME)}",
            () => _ = DeleteCharacterConfirmed(entry), "Yes",
            () => popup.HideDialogPopup(), "No");
    }

    async Task DeleteCharacterConfirmed(CharacterEntry entry)
    {
        UISelvaneDialogPopupManager.Instance?.HideDialogPopup();
        // Time has passed since the question was asked, so the character must still be in the list
        // and no other deletion under way.
        if (isDeleting || entry.CharacterId is not { } id || !characterEntries.Contains(entry)) return;
        isDeleting = true;
        try
        {
            await NetworkAPI.DeleteCharacterAsync(new() { ["characterId"] = id });
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or SocketException)
        {
            Log.Warning($"{entry.Text(PROPS.CHARACTER_NAME)} was not deleted: {fault.Message}");
            UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(Translations.Say("Unknown Error"));
            return;
        }
        finally
        {
            // Runs after the return in the catch block too, so a failed deletion can be tried
            // again.
            isDeleting = false;
        }
        if (Destroyed || !IsVisible) return;
        // Set before UpdateData, so that whatever reads the preference during the update finds 0.
        Preferences.Set(CharacterSelectionCreationManager.LastSelectedPref, 0);
        UpdateData();
    }
}

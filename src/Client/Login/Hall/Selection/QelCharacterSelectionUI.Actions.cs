/*
 * Turns button clicks and login answers into calls on the manager, the stage and the pieces of the
 * screen. OnEnter sets isEntering once Play has accepted, and OnWorldError clears it, so
 * OnLoginResponse reports a failure only during an attempt to enter. Creation and going back use
 * the stage while it is live, and the manager otherwise.
 */
using Selvane;

namespace Qel;

// The buttons around the characters.
public sealed partial class QelCharacterSelectionUI
{
    const string NobodySelected = "Select a character first.";

    /// <summary>The player has asked to enter the world, and has heard no refusal.</summary>
    bool isEntering;

    void OnEnter()
    {
        if (Selected is null)
        {
            status.ShowStatus(NobodySelected);
        }
        else if (Selected.CharacterId is null)
        {
            // An entry without an id is never sent to Play. The empty reason makes OnWorldError
            // use its general sentence.
            OnWorldError("");
        }
        else if (manager!.Play())
        {
            isEntering = true;
            status.ShowStatus("Entering world...", isBusy: true);
        }
    }

    void OnWorldError(string reason)
    {
        // Ends the attempt, so a further failed login answer does not open the card again.
        isEntering = false;
        queue.HideQueue();
        dialog.ShowWorldError(reason.Length > 0 ? reason : "Unable to enter the world.");
    }

    /// <summary>This is how the client tells of a world that cannot be reached at all.</summary>
    void OnLoginResponse(string outcome)
    {
        if (isEntering && outcome != "Success") OnWorldError(outcome);
    }

    void OnCreate()
    {
        if (!manager.Exists()) return;
        // A live stage begins the creation itself, and refuses when the roster is full. Without
        // one the manager starts it directly.
        if (stage.Live() is not { } set) manager!.StartCharacterCreation();
        else if (set.IsRosterFull) status.ShowStatus("All character slots are in use.");
        else set.BeginCreation();
    }

    void OnBack()
    {
        if (stage.Live() is { } set) set.GoToOverview();
        else manager.Live()?.StartCharacterSelection();
    }

    void OnDelete() => manager.Live()?.DeleteCharacter();

    void OnDeleteRequested()
    {
        if (Selected is { } entry) deletion.OpenDeleteRite(entry);
        else status.ShowStatus(NobodySelected);
    }

    void OnQuitClicked() =>
        dialog.ShowConfirm("LEAVE THE VELLUMAR?", "Close the game and return to your device.", "QUIT", static () => ClientAPI.Instance?.Quit());
}

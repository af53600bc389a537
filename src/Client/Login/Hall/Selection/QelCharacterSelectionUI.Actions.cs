using Selvane;

namespace Qel;

// What the buttons around the characters do, and the line that says how it goes.
public sealed partial class QelCharacterSelectionUI
{
    const string NobodySelected = "Select a character first.";

    /// <summary>Among the occupied pedestals, the one last stepped to.</summary>
    int focusPedestal;
    /// <summary>The player has asked to enter the world, and has heard no refusal.</summary>
    bool isEntering;
    /// <summary>Takes a timed status away again.</summary>
    Routine? statusTimer;

    void OnEnter()
    {
        if (Selected is null)
        {
            ShowStatus(NobodySelected);
        }
        else if (Selected.CharacterId is null)
        {
            OnWorldError("");
        }
        else if (manager!.Play())
        {
            isEntering = true;
            ShowStatus("Entering world...", isBusy: true);
        }
    }

    void OnWorldError(string reason)
    {
        isEntering = false;
        HideQueue();
        ShowWorldError(reason.Length > 0 ? reason : "Unable to enter the world.");
    }

    /// <summary>This is how the client tells of a world that cannot be reached at all.</summary>
    void OnLoginResponse(string outcome)
    {
        if (isEntering && outcome != "Success") OnWorldError(outcome);
    }

    void OnCreate()
    {
        if (!manager.Exists()) return;
        if (stage.Live() is not { } set) manager!.StartCharacterCreation();
        else if (set.IsRosterFull) ShowStatus("All character slots are in use.");
        else set.BeginCreation();
    }

    void OnBack()
    {
        if (stage.Live() is { } set) set.GoToOverview();
        else manager.Live()?.StartCharacterSelection();
    }

    void OnDelete() => manager.Live()?.DeleteCharacter();

    void OnQuitClicked() =>
        ShowConfirm("LEAVE THE VELLUMAR?", "Close the game and return to your device.", "QUIT", static () => ClientAPI.Instance?.Quit());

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

    /// <param name="isBusy">Something is under way: only then the spinner shows.</param>
    void ShowStatus(string message, bool isBusy = false)
    {
        statusTimer?.Stop();
        foreach (var bound in boundRoots)
        {
            bound.statusMessage?.Text = RichText.Escape(message);
            bound.statusSpin?.Displayed = isBusy;
            bound.statusPanel?.Displayed = message.Length > 0;
        }
    }

    void ShowStatusFor(string message, float seconds)
    {
        ShowStatus(message);
        statusTimer = After(seconds, ClearStatus);
    }

    void ClearStatus() => ShowStatus("");
}

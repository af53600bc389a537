/*
 * Leads the player along four stations, of which one is open at a time. OpenStation moves
 * stationIndex, and ApplyStation then writes the whole state to each bound document: views, marks
 * on the road, buttons and the lock while forging. Whatever changes the index, a choice, the
 * name's validity or the lock shows only after ApplyStation has run. The enum's order matters, as
 * the steps add or subtract one and its numbers index the arrays of BoundRoot.
 */
namespace Qel;

/// <summary>The steps to a new character, in their order.</summary>
public enum CreationStation { Tribe, Path, Visage, Name }

// Which station is open, and which are done.
public sealed partial class QelCharacterCreationUI
{
    CreationStation stationIndex;
    bool visageVisited;

    public CreationStation Station => stationIndex;

    void OpenStation(CreationStation station)
    {
        stationIndex = station;
        // Once seen, the visage stays done, whichever station is opened next.
        visageVisited |= station == CreationStation.Visage;
        ApplyStation();
        if (station == CreationStation.Visage) TurnPreviewBack();
        // Focus comes after ApplyStation, which first puts the name's view on display.
        if (station == CreationStation.Name) NameField?.Focus();
    }

    void PreviousStation()
    {
        if (stationIndex > CreationStation.Tribe) OpenStation(stationIndex - 1);
    }

    void AdvanceOrForge()
    {
        // The last station is caught first: Name is 3, and one more would be a station without
        // button or view.
        if (stationIndex == CreationStation.Name) ForgeCharacter();
        else OpenStation(stationIndex + 1);
    }

    /// <summary>Return presses the golden button, where no other has the focus.</summary>
    bool TakeReturn()
    {
        if (!creationActive || forgeAttemptInProgress) return false;
        AdvanceOrForge();
        return true;
    }

    /// <summary>Lets the Return key on a chosen button lead on, as choosing it again would change nothing.</summary>
    void GoOnFromChoice(KeyDown key)
    {
        if (key.Key is not (Key.Return or Key.KeypadEnter) || KeyboardFocus.Element?.Classes.Contains("qel-cc-choice--selected") != true) return;
        // Stopped even when repeated, so holding Return leads on by one station and does not run
        // through them all.
        key.Stop();
        if (!key.Repeated && !forgeAttemptInProgress) AdvanceOrForge();
    }

    /// <summary>
    /// Marks the road and bars nothing: the station buttons open in any order. Only nameValid
    /// counts further, for the forge button.
    /// </summary>
    bool IsComplete(CreationStation station) => station switch
    {
        CreationStation.Tribe => raceId >= 0,
        CreationStation.Path => classId >= 0,
        CreationStation.Visage => visageVisited,
        _ => nameValid,
    };

    void ApplyStation()
    {
        // There is one lens for all documents, so it is set outside the loop; opening another
        // station lets it go.
        visageZoom.Live()?.SetHeld(creationActive && stationIndex == CreationStation.Visage);
        var isAtTheEnd = stationIndex == CreationStation.Name;
        foreach (var bound in boundRoots)
        {
            foreach (var station in Enum.GetValues<CreationStation>()) ApplyStation(bound, station);
            bound.backButton?.Displayed = stationIndex > CreationStation.Tribe;
            bound.nextButton?.Displayed = !isAtTheEnd;
            bound.forgeButton?.Displayed = isAtTheEnd;
            bound.forgeButton?.Find<Label>("text")?.Text = QelLocalize.T("Forge", "Button");
            // The lock holds the button as well as the name field, so the name on show stays the
            // one that was sent.
            bound.forgeButton?.Enabled = nameValid && !forgeAttemptInProgress;
            bound.nameField?.ReadOnly = forgeAttemptInProgress;
            bound.root.Classes.Set("qel-cc--forging", forgeAttemptInProgress);
        }
    }

    void ApplyStation(BoundRoot bound, CreationStation station)
    {
        var button = bound.stationButtons[(int)station];
        button?.Classes.Set("qel-cc-station--active", station == stationIndex);
        button?.Classes.Set("qel-cc-station--complete", IsComplete(station));

        var isOpen = creationActive && station == stationIndex;
        // This runs at each typed letter. A view that is already right is left alone, or Reveal
        // would play again each time.
        if (bound.stationViews[(int)station] is not { } view || view.Displayed == isOpen) return;
        view.Displayed = isOpen;
        if (isOpen) QelUIMotionUI.Reveal(view, 40, 6);
    }
}

/*
 * Takes the name typed in one document, copies it to the others, and has the character made under
 * it. Each edit is checked without complaint and passed to the back end. ForgeCharacter checks
 * again, this time showing the fault, and locks the screen through forgeAttemptInProgress while it
 * waits. It ends in the hall or with an error on the screen.
 */
namespace Qel;

// The name, and the forging of the character that bears it.
public sealed partial class QelCharacterCreationUI
{
    public const int MinNameLength = 3, MaxNameLength = 16;

    bool nameValid, forgeAttemptInProgress;

    /// <summary>
    /// The first document that has a field speaks for them all, which holds only while
    /// OnNameChanged keeps the fields alike.
    /// </summary>
    TextField? NameField => boundRoots.Find(static bound => bound.nameField is not null)?.nameField;
    string CurrentName => NameField?.Value.Trim() ?? "";

    void BindName(BoundRoot bound)
    {
        bound.nameHint?.Text = "3 – 16 CHARACTERS · SEEN BY EVERYONE";
        if (bound.nameField is not { } field) return;
        field.Length = MaxNameLength;
        toElements.On<ValueChange<string>>(field, _ => OnNameChanged(field));
        toElements.On<KeyDown>(field, OnNameKeyDown, Way.Down);
    }

    void ClearNameFields()
    {
        foreach (var bound in boundRoots) bound.nameField?.SetSilently("");
        nameValid = false;
    }

    void OnNameChanged(TextField typedIn)
    {
        // The copying comes before the check, since CurrentName may read another field than the
        // one typed in. It is silent, or each copy would call this method again.
        foreach (var bound in boundRoots.Where(bound => bound.nameField != typedIn)) bound.nameField?.SetSilently(typedIn.Value);
        ValidateName(CurrentName, showError: false);
        ApplyLedger();
        manager.Live()?.SetCharacterName(CurrentName);
    }

    void OnNameKeyDown(KeyDown key)
    {
        if (key.Key is not (Key.Return or Key.KeypadEnter)) return;
        key.Stop();
        // A held key is swallowed as well, but forges only on its first press.
        if (!key.Repeated) ForgeCharacter();
    }

    /// <summary>Checks only the length: whatever else is wrong with a name, the server says.</summary>
    bool ValidateName(string name, bool showError)
    {
        var fault = name.Length switch
        {
            < MinNameLength => "Name must contain at least 3 characters.",
            > MaxNameLength => "Name cannot exceed 16 characters.",
            _ => "",
        };
        nameValid = fault.Length == 0;
        // While typing, "Al" only makes the name invalid; "Ala" is valid and clears an earlier
        // error, as the fault is then empty.
        if (nameValid || showError) ShowError(fault);
        ApplyStation();
        return nameValid;
    }

    async void ForgeCharacter()
    {
        // ValidateName stands last because it writes to the screen, which must not happen during a
        // running attempt.
        if (manager.Live() is not { } backEnd || forgeAttemptInProgress || !ValidateName(CurrentName, showError: true)) return;
        if (Class is null)
        {
            ShowError(NoDefinitions);
            return;
        }
        // Set before the await, so that a second click or Return finds the attempt under way.
        SetForging(true);
        try
        {
            await backEnd.CreateCharacterWithName(CurrentName);
            // A refusal comes back as errorMessage and not as an exception, so both ways have to
            // be handled.
            if (backEnd.errorMessage.Length == 0) ReturnToHall();
            else ShowError(backEnd.errorMessage);
        }
        catch (Exception fault)
        {
            ShowFault(fault);
        }
        // Reached after a caught fault too, so the screen is unlocked for another try.
        SetForging(false);
    }

    void SetForging(bool value)
    {
        forgeAttemptInProgress = value;
        ApplyStation();
    }
}

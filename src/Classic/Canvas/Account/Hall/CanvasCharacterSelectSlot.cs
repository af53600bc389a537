/*
 * Displays one entry of the roster and marks whether it is selected. CanvasCharacterSelection
 * fills the slot with SetCharacter and reports the selection through CharacterSelected, while a
 * click is only passed to the manager.
 */
namespace Selvane;

/// <summary>A character of the account. Those that are not selected show no more than their portrait.</summary>
public sealed class CanvasCharacterSelectSlot : CanvasPart
{
    public CanvasLabel? nameText, RichName, classText, RichClass, level, RichLevel, race, RichRace;
    public CanvasPicture? portrait;
    public SceneObject? selectedIcon;
    /// <summary>For characters without a portrait of their own.</summary>
    public PortraitType portraitType;
    public Colour selectedColorName = new(0, 1, 0), normalColorName = Colour.White;

    CharacterEntry? character;

    public bool selected { get; private set; }

    public void SetCharacter(CharacterEntry entry)
    {
        character = entry;
        (nameText, RichName).WritePlain(entry.Text(PROPS.CHARACTER_NAME));
        (classText, RichClass).Write(entry.Text(PROPS.CHARACTER_CLASS));
        (race, RichRace).Write(entry.Text(PROPS.CHARACTER_RACE));
        (level, RichLevel).Write($"Level {entry.GetValueOrDefault("level").ToInt(1)}");
        if (RosterEntry.Portrait(entry, portraitType, "portrait", "custom:portrait") is { } found) portrait?.Picture = found;
        // Without a picture the image is switched off, so no blank area is drawn.
        portrait?.Enabled = portrait.Picture is not null;
    }

    /// <summary>
    /// Compares with the entry that SetCharacter stored, so that must come first. A null entry
    /// unselects a filled slot.
    /// </summary>
    public void CharacterSelected(CharacterEntry? selectedEntry)
    {
        selected = selectedEntry == character;
        selectedIcon?.Active = selected;
        (nameText, RichName).Tint(selected ? selectedColorName : normalColorName);
        foreach (var pair in new[] { (nameText, RichName), (classText, RichClass), (level, RichLevel), (race, RichRace) }) pair.SetActive(selected);
    }

    public void SelectCharacter()
    {
        // A slot that was never filled ignores the click. The mark is not set here, but when the
        // screen calls CharacterSelected.
        if (character is { } entry) CharacterSelectionCreationManager.Instance!.CharacterSelected(entry);
    }
}

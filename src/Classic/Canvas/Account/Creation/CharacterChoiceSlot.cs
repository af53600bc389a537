/*
 * Shows races, classes and genders as buttons. The creation screen first gives a slot its ids,
 * then tells it the current choice, which the slot compares with its own id. A click goes only to
 * the manager; the mark changes when the screen reports the choice back.
 */
namespace Selvane;

/// <summary>A button of the creation that stands for one race, class or gender.</summary>
public abstract class CharacterChoiceSlot : CanvasPart
{
    /// <summary>Tells by its colour whether this one is chosen.</summary>
    public CanvasPicture? SelectedImage;
    public CanvasPicture? picture;
    public CanvasLabel? nameLabel;

    public bool selected { get; private set; }

    protected static CharacterSelectionCreationManager? Manager => CharacterSelectionCreationManager.Instance;

    /// <summary>Shows a choice's name and icon. Without a definition the slot stays as it was.</summary>
    protected void Show(string? name, Picture? icon)
    {
        // An id without a definition yields a null name, and then neither name nor icon is
        // touched.
        if (name is null) return;
        nameLabel?.Text = name;
        picture?.Picture = icon;
    }

    protected void Mark(bool isChosen)
    {
        selected = isChosen;
        // Both colours belong to the creation screen. A slot outside of one still updates selected
        // but keeps its colour.
        if (GetInParents<CanvasCharacterCreation>() is { } creation)
            SelectedImage?.Colour = isChosen ? creation.selectedButtonTextColor : creation.defaultButtonTextColor;
    }
}

public sealed class CanvasCharacterRaceSlot : CharacterChoiceSlot
{
    /// <summary>
    /// NoChoice until the screen assigns a race, so an unused slot does not pass for a real one.
    /// </summary>
    public int raceId { get; private set; } = NewCharacter.NoChoice;

    public void SetRace(int raceId)
    {
        this.raceId = raceId;
        // A nameless NewCharacter serves only to look up the race's definition by its id.
        Show(new NewCharacter("", raceId, default, default).Race?.name, SelvanePrefabManager.Instance?.GetRaceIconByID(raceId));
    }

    public void RaceSelected(int raceId) => Mark(raceId == this.raceId);
    public void SelectRace() => Manager?.SetCharacterRace(raceId);
}

public sealed class CanvasCharacterClassSlot : CharacterChoiceSlot
{
    public int classId { get; private set; } = NewCharacter.NoChoice;

    public void SetClass(int raceId, int classId)
    {
        this.classId = classId;
        // A class is looked up within its race, so both ids are needed.
        Show(new NewCharacter("", raceId, classId, default).Class?.name, SelvanePrefabManager.Instance?.GetClassIconByID(raceId, classId));
    }

    public void ClassSelected(int classId) => Mark(classId == this.classId);
    public void SelectClass() => Manager?.SetCharacterClass(classId);
}

public sealed class CanvasCharacterGenderSlot : CharacterChoiceSlot
{
    public int genderId { get; private set; } = NewCharacter.NoChoice;

    public void SetGender(int raceId, int classId, int genderId)
    {
        this.genderId = genderId;
        // The gender's definition and icon are found through race and class, so all three ids must
        // belong together.
        Show(new NewCharacter("", raceId, classId, genderId).Gender?.name,
            SelvanePrefabManager.Instance?.GetGenderIconByID(raceId, classId, genderId));
    }

    public void GenderSelected(int genderId) => Mark(genderId == this.genderId);
    public void SelectGender() => Manager?.SetCharacterGender(genderId);
}

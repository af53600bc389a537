/*
 * Runs the chain of choices for a new character: a pick in one row marks its slot, stores the id,
 * refills the row below and picks there too, down to the portrait, where the figure is shown. The
 * slots come from the layout; Fill hides those with nothing to offer and writes each key into
 * ViewKey, from which Mark reads it back. RegisterRows has to run before the rows are filled, as
 * they are empty until then. Places are remembered apart from ids, so that another race or class
 * can offer the same place again.
 */
namespace Selvane;

// What a character can be. Each choice decides what is offered below it: race, class, gender, portrait.
public partial class UISelvaneCharacterCreationManager
{
    protected const int NoChoice = NewCharacter.NoChoice;

    List<UICreateCharacterSlot> uiRaceSlots = [], uiClassSlots = [], uiGenderSlots = [], uiAvatarSlots = [];
    /// <summary>
    /// The first three are ids from the definitions. The last is a place in the list of portraits,
    /// which FillAvatars uses as the key of its slots.
    /// </summary>
    int selectedRaceId = NoChoice, selectedClassId = NoChoice, selectedGenderId = NoChoice, selectedAvatarIndex = NoChoice;
    /// <summary>Places in their rows. That of the portrait outlasts the window.</summary>
    int lastSelectedClass = NoChoice, lastSelectedGender = NoChoice, lastSelectedAvatar = NoChoice;

    static SelvanePrefabManager? Definitions => SelvanePrefabManager.Instance;

    /// <summary>All that is chosen, but for the name.</summary>
    NewCharacter Chosen => new("", selectedRaceId, selectedClassId, selectedGenderId, selectedAvatarIndex);

    void RegisterRows()
    {
        uiRaceSlots = RowIn("container-races", slot => SelectRaceSlot(slot));
        uiClassSlots = RowIn("container-classes", slot => SelectClassSlot(slot));
        uiGenderSlots = RowIn("container-genders", slot => SelectGenderSlot(slot));
        uiAvatarSlots = RowIn("container-avatars", slot =>
        {
            // The races and classes come back to where the portraits were.
            Router.CountOnce();
            SelectAvatarSlot(slot);
            CloseAvatarList();
        });

        List<UICreateCharacterSlot> RowIn(string container, Action<UICreateCharacterSlot> clicked)
        {
            // The order of the children in the layout gives the positions that the rest of the
            // code counts with.
            var row = Need<Element>(container).Children.OfType<UICreateCharacterSlot>().ToList();
            foreach (var slot in row)
            {
                slot.clicked += clicked;
                // The same delegate has to be taken off that was added; a new lambda with the same
                // body would not match it.
                Wiring.AtEnd(() => slot.clicked -= clicked);
            }
            return row;
        }
    }

    void FillRaces()
    {
        // Sorting by id gives each race a fixed place, whatever the order of the dictionary.
        // Without definitions there are no races, so the lambda below that relies on them does not
        // run.
        var races = (Definitions?.GetRaceData() ?? []).Values.OrderBy(race => race.id);
        Fill(uiRaceSlots, races.Select(race => (race.id, race.name, (Picture?)Definitions!.GetRaceIconByID(race.id))));
        SelectRaceSlot(AnyOf(uiRaceSlots));
    }

    /// <summary>
    /// A slot that is not in the row gives -1, which Mark turns into NoChoice.
    /// </summary>
    protected virtual void SelectRaceSlot(UICreateCharacterSlot slot) => SelectRaceSlot(uiRaceSlots.IndexOf(slot));

    protected virtual void SelectRaceSlot(int position)
    {
        // The id must be stored before Chosen is read, because Chosen is put together from these
        // fields at each call.
        selectedRaceId = Mark(uiRaceSlots, position);
        var race = Chosen.Race;
        Describe("race", Definitions?.GetRaceIconByID(selectedRaceId), race?.name, race?.description);
        var classes = race?.classList.Values.OrderBy(one => one.id) ?? Enumerable.Empty<ClassData>();
        Fill(uiClassSlots, classes.Select(one => (one.id, one.name, (Picture?)Definitions!.GetClassIconByID(selectedRaceId, one.id))));
        // The class keeps its place if the new race offers it, and is drawn by chance otherwise.
        // With place 2 remembered and two classes on offer, the draw is between 0 and 1.
        SelectClassSlot(Offers(uiClassSlots, lastSelectedClass) ? lastSelectedClass : AnyOf(uiClassSlots));
    }

    protected virtual void SelectClassSlot(UICreateCharacterSlot slot) => SelectClassSlot(uiClassSlots.IndexOf(slot));

    protected virtual void SelectClassSlot(int position)
    {
        selectedClassId = Mark(uiClassSlots, position);
        var chosen = Chosen.Class;
        Describe("class", Definitions?.GetClassIconByID(selectedRaceId, selectedClassId), chosen?.name, chosen?.description);
        var genders = chosen?.genderList.Values.OrderBy(one => one.id) ?? Enumerable.Empty<GenderData>();
        Fill(uiGenderSlots, genders.Select(one =>
            (one.id, one.name, (Picture?)Definitions!.GetGenderIconByID(selectedRaceId, selectedClassId, one.id))));
        // A row without classes stores NoChoice here, so the next race draws its class by chance.
        lastSelectedClass = position;
        SelectGenderSlot(PlaceIn(uiGenderSlots, lastSelectedGender));
    }

    protected virtual void SelectGenderSlot(UICreateCharacterSlot slot) => SelectGenderSlot(uiGenderSlots.IndexOf(slot));

    protected virtual void SelectGenderSlot(int position)
    {
        selectedGenderId = Mark(uiGenderSlots, position);
        lastSelectedGender = position;
        FillAvatars();
    }

    void FillAvatars()
    {
        var portraits = Chosen.Portraits ?? [];
        // The key is the place itself, so the number that Mark reads back can index Portraits
        // directly.
        Fill(uiAvatarSlots, portraits.Select(static (portrait, place) => (place, "", portrait)));
        SelectAvatarSlot(PlaceIn(uiAvatarSlots, lastSelectedAvatar));
    }

    protected virtual void SelectAvatarSlot(UICreateCharacterSlot slot) => SelectAvatarSlot(uiAvatarSlots.IndexOf(slot));

    protected virtual void SelectAvatarSlot(int position)
    {
        // Mark gives back the same number as the position, or NoChoice if that slot is not on
        // offer.
        lastSelectedAvatar = selectedAvatarIndex = Mark(uiAvatarSlots, position);
        uiAvatar?.Select();
        if (selectedAvatarIndex >= 0) uiAvatar?.SetIcon(Chosen.Portraits?[selectedAvatarIndex]);
        // A pick of race, class or gender runs down to this line, so the figure is asked for only
        // when all three ids belong together.
        Selection?.ShowCharacterModel(selectedRaceId, selectedClassId, selectedGenderId);
    }

    /// <summary>
    /// The elements are found by name: "race" leads to race-description-icon, race-name-label and
    /// race-description-label. One that the layout lacks is passed over.
    /// </summary>
    void Describe(string what, Picture? icon, string? name, string? description)
    {
        uiWindow?.Find(what + "-description-icon")?.Style.BackgroundImage = icon;
        uiWindow?.Find<Label>(what + "-name-label")?.Text = Translations.Say(name ?? "");
        uiWindow?.Find<Label>(what + "-description-label")?.Text = Translations.Say(description ?? "");
    }

    /// <summary>Fills a row of slots. Choices beyond the last slot cannot be made.</summary>
    static void Fill(List<UICreateCharacterSlot> row, IEnumerable<(int Key, string Name, Picture? Icon)> offered)
    {
        var choices = offered.Take(row.Count).ToList();
        foreach (var (place, slot) in row.Index())
        {
            slot.Unselect();
            slot.Displayed = place < choices.Count;
            // A hidden slot keeps its old key. Mark does not read it, because Offers refuses slots
            // that are not displayed.
            if (place >= choices.Count) continue;
            slot.ViewKey = $"{choices[place].Key}";
            slot.Tooltip = Translations.Say(choices[place].Name);
            slot.SetIcon(choices[place].Icon);
        }
    }

    /// <summary>Selects one slot of a row and says what it stands for.</summary>
    static int Mark(List<UICreateCharacterSlot> row, int position)
    {
        foreach (var slot in row) slot.Unselect();
        if (!Offers(row, position)) return NoChoice;
        row[position].Select();
        return int.TryParse(row[position].ViewKey, out var key) ? key : NoChoice;
    }

    /// <summary>
    /// The range is tested before the slot is looked at, so -1 from IndexOf or a place from a
    /// longer row gives false and does not throw.
    /// </summary>
    static bool Offers(List<UICreateCharacterSlot> row, int position) => position >= 0 && position < row.Count && row[position].Displayed;

    /// <summary>
    /// Fill shows slots from the left without gaps, so the number shown is also the bound of the
    /// valid places: three shown slots give 0, 1 or 2.
    /// </summary>
    static int AnyOf(List<UICreateCharacterSlot> row) =>
        row.Count(slot => slot.Displayed) is > 0 and var shown ? Chance.Range(0, shown) : NoChoice;

    /// <summary>The same place as last, the first where the row has become shorter, and any at the beginning.</summary>
    static int PlaceIn(List<UICreateCharacterSlot> row, int last) =>
        last == NoChoice ? AnyOf(row) : Offers(row, last) ? last : Offers(row, 0) ? 0 : NoChoice;
}

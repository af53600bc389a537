/*
 * Connects the creation screen with the manager that holds the new character. The slots pass
 * clicks to the manager, and on its uiChoiceChanged ShowChoice lays out the races, the classes of
 * the chosen race and the genders of the chosen class, then fills in the details. Those may
 * rebuild the portraits, whose Chosen event leads to AvatarSelected and so to the manager's
 * portrait. Create sends the character and reports the outcome in the dialog.
 */
namespace Selvane;

/// <summary>The choices for a new character: race, class, gender, portrait and name. Its body has panels of its own.</summary>
public sealed class CanvasCharacterCreation : ListeningComponent
{
    /// <summary>
    /// AccountSetup sets this after making the screen. Listen uses it without a null check, so it
    /// must be there before listening starts.
    /// </summary>
    public CharacterSelectionCreationManager manager = null!;
    public List<CanvasCharacterRaceSlot> races = [];
    public List<CanvasCharacterClassSlot> classes = [];
    public List<CanvasCharacterGenderSlot> genders = [];
    public CanvasPicture? raceIcon, classIcon, avatarIcon;
    public CanvasLabel? raceTitle, RichRaceTitle, raceDescription, RichRaceDescription;
    public CanvasLabel? classTitle, RichClassTitle, classDescription, RichClassDescription;
    public CanvasField? createCaracterName, RichCreateCaracterName;
    /// <summary>Waits for a name.</summary>
    public CanvasButton? createButton;
    public CanvasAvatarList? avatarList;
    /// <summary>Gives way to the portraits while the player chooses one.</summary>
    public SceneObject? createPanelRace;
    public ModularCharacterDnaPanel? modularCharacterDnaPanel, modularCharacterHeadDnaPanel;
    public CanvasDialogPopup? dialogWindow;
    /// <summary>The colours of a choice's text: while it is not chosen, and while it is.</summary>
    public Colour defaultButtonTextColor = Colour.White, selectedButtonTextColor = new(0, 1, 0);

    public void SetCharacterName(string name)
    {
        manager.SetCharacterName(name);
        createButton?.Interactable = name.Length > 0;
    }

    public void Cancel() => manager.CancelCharacterCreation();

    public async void Create()
    {
        // A second press while a creation is running is dropped, as is one without a name.
        if (manager.characterName.Length == 0 || manager.IsCreating) return;
        string error;
        try
        {
            // The task is started before the dialog opens and awaited after it, so DialogMessage
            // is read while the request is under way.
            var creating = manager.CreateCharacter();
            dialogWindow?.Say(manager.DialogMessage, canBeClosed: false);
            await creating;
            error = manager.ErrorMessage;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or System.Net.Sockets.SocketException)
        {
            // The details go to the log; the player gets only the general text.
            Log.Warning($"[CanvasCharacterCreation] {fault.Message}");
            error = "Unknown Error";
        }
        // The player cannot close the waiting message, so it is closed here after success and
        // failure alike. The dialog may be gone after the wait, hence Live() before each use.
        dialogWindow.Live()?.Close();
        if (error.Length > 0) dialogWindow.Live()?.Tell(Translations.Say(error));
    }

    public void ShowAvatarList()
    {
        Router.CountOnce();
        ShowAvatars(true);
    }

    public void CloseAvatarList()
    {
        Router.CountOnce();
        ShowAvatars(false);
    }

    /// <summary>
    /// Runs for a click and also for the random pick in PreparSlots, so both end with the portraits
    /// hidden.
    /// </summary>
    public void AvatarSelected()
    {
        ShowAvatars(false);
        if (avatarList is null) return;
        manager.portrait = avatarList.selected;
        // The manager keeps the index, not the picture; the same index finds the icon.
        avatarIcon?.Picture = avatarList.icons[avatarList.selected];
    }

    protected override void Listen(Wiring wiring)
    {
        manager.stageCreationStarted += Begin;
        manager.uiChoiceChanged += ShowChoice;
        avatarList?.Chosen += AvatarSelected;
        // Each subscription above needs its counterpart here, or the manager would go on calling a
        // screen that has ended.
        wiring.AtEnd(() =>
        {
            manager.stageCreationStarted -= Begin;
            manager.uiChoiceChanged -= ShowChoice;
            avatarList?.Chosen -= AvatarSelected;
        });
    }

    /// <summary>
    /// An empty name and a disabled button belong together; SetCharacterName enables the button
    /// again at the first character.
    /// </summary>
    void Begin()
    {
        ShowAvatars(false);
        createCaracterName?.Text = "";
        RichCreateCaracterName?.Text = "";
        createButton?.Interactable = false;
    }

    void ShowChoice()
    {
        var wishes = manager.Wishes;
        Lay(races, SelvanePrefabManager.Instance?.GetRaceData().Keys, static (slot, id) => slot.SetRace(id));
        // Until a race is chosen the ids are null, and Lay hides all class slots. The genders wait
        // for a class in the same way.
        Lay(classes, wishes.Race?.classList.Keys, (slot, id) => slot.SetClass(wishes.RaceId, id));
        Lay(genders, wishes.Class?.genderList.Keys, (slot, id) => slot.SetGender(wishes.RaceId, wishes.ClassId, id));
        // Marking comes after Lay, because a slot compares the choice with the id that Lay has
        // just given it.
        foreach (var slot in races) slot.RaceSelected(wishes.RaceId);
        foreach (var slot in classes) slot.ClassSelected(wishes.ClassId);
        foreach (var slot in genders) slot.GenderSelected(wishes.GenderId);
        ShowDetails(wishes);
        foreach (var panel in new[] { modularCharacterDnaPanel, modularCharacterHeadDnaPanel })
            panel?.ShowShapesOf(manager.morphShapesManager.Live());
    }

    void ShowDetails(NewCharacter wishes)
    {
        // Until race, class and gender are all known, the details stay as they were.
        if (wishes is not { Race: { } race, Class: { } aspect, Gender: { } gender }) return;
        raceIcon?.Picture = SelvanePrefabManager.Instance!.GetRaceIconByID(race.id);
        (raceTitle, RichRaceTitle).Write(race.name);
        (raceDescription, RichRaceDescription).Write(race.description);
        classIcon?.Picture = SelvanePrefabManager.Instance!.GetClassIconByID(race.id, aspect.id);
        (classTitle, RichClassTitle).Write(aspect.name);
        (classDescription, RichClassDescription).Write(aspect.description);
        avatarList?.PreparSlots(race.name, gender.name, aspect.name);
    }

    /// <summary>Shows choices in slots, by their ids; slots that are left over are hidden.</summary>
    static void Lay<T>(List<T> slots, IEnumerable<int>? ids, Action<T, int> show) where T : CanvasPart
    {
        // Sorting gives each id a steady place, whatever order the keys come in. Ids 7 and 2 in
        // three slots put 2 first and 7 second, and hide the third.
        int[] known = [.. (ids ?? []).Order()];
        foreach (var (place, slot) in slots.Index())
        {
            slot.Object.Active = place < known.Length;
            if (place < known.Length) show(slot, known[place]);
        }
    }

    /// <summary>
    /// The portraits and the race panel take turns: exactly one of them is meant to be active.
    /// </summary>
    void ShowAvatars(bool shown)
    {
        avatarList?.Object.Active = shown;
        createPanelRace?.Active = !shown;
    }
}

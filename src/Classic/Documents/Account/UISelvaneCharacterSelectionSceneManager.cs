namespace Selvane;

/// <summary>The account's characters in the chosen world. The player looks at them, and enters with one of them or makes another.</summary>
public sealed partial class UISelvaneCharacterSelectionSceneManager : UISelvaneWindowBase
{
    const int Nobody = -1;

    /// <summary>The number of characters with which nobody can make another.</summary>
    public int maxCharacterSlots = 5;
    public PortraitType portraitType;
    /// <summary>Takes over while a character is made.</summary>
    public UISelvaneCharacterCreationManager? creationManager;

    readonly List<UICharacterSelectionSlot> uiCharacterItems = [];
    List<CharacterEntry> characterEntries = [];
    CharacterEntry? selectedCharacterEntry;
    LoginState loginState;
    Label? nameLabel, messageLabel;
    Button? enterButton;

    /// <summary>It stays where it is, and only leaves for the creation.</summary>
    public UISelvaneCharacterSelectionSceneManager() : base("framework/characters")
    {
        autoShow = WindowShowEnum.Start;
        isDraggable = false;
        showOnCenter = false;
        saveWindowPosition = false;
        hideOnEscKey = false;
    }

    public static UISelvaneCharacterSelectionSceneManager? Instance { get => field.Live(); private set; }

    public LoginState State => loginState;
    public bool HasCharacters => ClientAPI.GetCharacterEntries().Count > 0;

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        base.OnStarted();
        characterCamera.Live()?.Active = true;
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        nameLabel = uiWindow?.Find<Label>("characterNameLabel");
        messageLabel = uiWindow?.Find<Label>("message-label");
        uiCharacterItems.Clear();
        uiCharacterItems.AddRange(Need<Element>("content-characters").Children.OfType<UICharacterSelectionSlot>());
        foreach (var (place, slot) in uiCharacterItems.Index())
        {
            slot.ViewKey = $"{place}";
            slot.clicked += onCharacterItemSlotClicked;
            Wiring.AtEnd(() => slot.clicked -= onCharacterItemSlotClicked);
        }
        Wiring.Click(Need<Button>("selectServerButton"), SelectServer);
        Wiring.Click(enterButton = Need<Button>("worldEnterButton"), EnterWorld);
        Wiring.Return(0, enterButton.TakeReturn);
        Wiring.Click(Need<Button>("createCharacterButton"), onCreateCharacterButtonClicked);
        Wiring.Click(Need<Button>("deleteCharacterButton"), onDeleteCharacterButtonClicked);
        Wiring.Click(Need<Button>("quitButton"), onQuitButtonClicked);
        return true;
    }

    protected override void registerEvents()
    {
        SelvaneEventSystem.RegisterEvent(EVENTS.WORLD_ERROR, OnEvent);
        SelvaneEventSystem.RegisterEvent(EVENTS.LOGIN_RESPONSE, OnEvent);
    }

    protected override void unregisterEvents()
    {
        SelvaneEventSystem.UnregisterEvent(EVENTS.WORLD_ERROR, OnEvent);
        SelvaneEventSystem.UnregisterEvent(EVENTS.LOGIN_RESPONSE, OnEvent);
    }

    /// <summary>The world has not let the player in, or another is on its way: the popup tells how far that has come.</summary>
    public override void OnEvent(SelvaneEventData eData)
    {
        var news = eData.eventArgs.FirstOrDefault() ?? "";
        if (eData.eventType == EVENTS.LOGIN_RESPONSE && news == AccountReplies.Success)
        {
            if (UISelvaneDialogPopupManager.Instance is { IsVisible: true } popup) popup.HideDialogPopup();
            return;
        }
        Say("");
        UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(eData.eventType == EVENTS.LOGIN_RESPONSE ? AccountReplies.OfLogin(news) : news);
    }

    public override void Show()
    {
        base.Show();
        Say("");
        UpdateData();
    }

    /// <summary>Takes over from the creation, if that is open: the player is at another world now.</summary>
    public void Return()
    {
        creationManager.Live()?.Hide();
        Show();
    }

    public override void UpdateData()
    {
        ShowCharacters();
        SelectCharacterItemSlot(Preferences.GetInt(CharacterSelectionCreationManager.LastSelectedPref));
    }

    void ShowCharacters()
    {
        uiWindowTitle?.Plain = SelvaneClient.Instance?.WorldId ?? "";
        characterEntries = ClientAPI.GetCharacterEntries();
        foreach (var (place, slot) in uiCharacterItems.Index())
        {
            if (place < characterEntries.Count) updateDataCharacterItemSlot(slot, characterEntries[place]);
            else slot.Hide();
        }
        uiWindow?.Find("createCharacterButton")?.Displayed = characterEntries.Count < maxCharacterSlots;
        loginState = LoginState.CharacterSelect;
    }

    void updateDataCharacterItemSlot(UICharacterSelectionSlot slot, CharacterEntry entry)
    {
        slot.SetCharacterName(entry.Text(PROPS.CHARACTER_NAME));
        slot.SetCharacterRace(Translations.Say(entry.Text(PROPS.CHARACTER_RACE)));
        slot.SetCharacterClass(Translations.Say(entry.Text(PROPS.CHARACTER_CLASS)));
        slot.SetCharacterLevel($"{Translations.Say("Level")} {entry.GetValueOrDefault(PROPS.LEVEL).ToInt(1)}");
        slot.SetCharacterIcon(RosterEntry.Portrait(entry, portraitType, PROPS.CHARACTER_CUSTOM(PROPS.PORTRAIT), PROPS.PORTRAIT));
        slot.Unselect();
        slot.Show();
    }

    void onCharacterItemSlotClicked(UICharacterSelectionSlot slot) => SelectCharacterItemSlot(uiCharacterItems.IndexOf(slot));

    /// <summary>Shows the list anew, with that character selected: it may have come only now.</summary>
    public void SelectCharacterItemSlot(CharacterEntry entry)
    {
        ShowCharacters();
        SelectCharacterItemSlot(characterEntries.IndexOf(entry));
    }

    /// <summary>Selects a character. One that is not shown gives way to the first. Without any the player makes one.</summary>
    public void SelectCharacterItemSlot(int index)
    {
        index = Math.Min(index, characterEntries.Count - 1);
        if (index < 0 || index >= uiCharacterItems.Count) index = characterEntries.Count > 0 ? 0 : Nobody;
        Preferences.Set(CharacterSelectionCreationManager.LastSelectedPref, index);
        foreach (var slot in uiCharacterItems) slot.Unselect();
        if (index == Nobody)
        {
            StartCharacterCreation();
            return;
        }
        uiCharacterItems[index].Select();
        selectedCharacterEntry = characterEntries[index];
        nameLabel?.Plain = selectedCharacterEntry.Text(PROPS.CHARACTER_NAME);
        ShowCharacterModel(selectedCharacterEntry);
    }

    /// <summary>Begins the creation, with nobody selected any more, so that its first figure wears nobody's looks.</summary>
    void StartCharacterCreation()
    {
        selectedCharacterEntry = null;
        nameLabel?.Text = "";
        ShowCharacterModel(null);
        Hide();
        loginState = LoginState.CharacterCreate;
        creationManager.Live()?.Show();
    }

    /// <summary>Tells a message on the layout's line; where there is none, in the popup.</summary>
    void Say(string message)
    {
        if (messageLabel is not null) messageLabel.Text = message;
        else if (message.Length > 0) UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(message);
    }
}

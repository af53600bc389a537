namespace Selvane;

/// <summary>Where the player makes a character: race, class, gender, portrait and name. Each choice shows at once on the figure.</summary>
public partial class UISelvaneCharacterCreationManager : UISelvaneWindowBase
{
    protected Element? uiCreatePanel, uiAvatarsPanel;
    protected UIButtonToggleGroupPanel? uiCustomizerPanel;
    UICreateCharacterSlot? uiAvatar;
    TextField? characterNameTextField;
    Label? messageLabel;
    Button? cancelButton;

    /// <summary>It stays where it is, and only its own buttons close it.</summary>
    public UISelvaneCharacterCreationManager() : base("framework/character-creation")
    {
        autoShow = 0;
        isDraggable = false;
        showOnCenter = false;
        saveWindowPosition = false;
        hideOnEscKey = false;
    }

    /// <summary>It has the figure, and is shown again when this one closes.</summary>
    protected static UISelvaneCharacterSelectionSceneManager? Selection => UISelvaneCharacterSelectionSceneManager.Instance;

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        uiCreatePanel = Need<Element>("create-panel");
        uiAvatarsPanel = Need<Element>("avatars-panel");
        uiCustomizerPanel = uiWindow?.Find<UIButtonToggleGroupPanel>("customizer-panel");
        uiAvatar = Need<UICreateCharacterSlot>("avatar");
        characterNameTextField = Need<TextField>("characterNameTextField");
        messageLabel = uiWindow?.Find<Label>("message-label");
        RegisterRows();
        uiAvatar.clicked += ShowAvatarList;
        Wiring.AtEnd(() => uiAvatar.clicked -= ShowAvatarList);
        Wiring.Click(Need<Button>("createCharacterButton"), onCreateButtonClick);
        Wiring.Click(cancelButton = Need<Button>("cancelButton"), onCancelButtonClick);
        Wiring.ClickOnce(Need<Button>("avatar-close"), onCloseAvatarPanel);
        Wiring.Return(characterNameTextField, onCreateButtonClick);
        return true;
    }

    public override void Show()
    {
        base.Show();
        lastSelectedClass = NoChoice;
        lastSelectedGender = NoChoice;
        characterNameTextField?.SetSilently("");
        Say("");
        cancelButton?.Text = Selection is { HasCharacters: true } ? "Cancel" : "Worlds";
        CloseAvatarList();
        UpdateData();
    }

    public override void UpdateData()
    {
        FillRaces();
        FillAvatars();
    }

    void ShowAvatarList(UICreateCharacterSlot avatar)
    {
        Router.CountOnce();
        avatar.Select();
        UITools.ShowElement(uiAvatarsPanel);
        UITools.HideElement(uiCreatePanel);
    }

    void CloseAvatarList()
    {
        UITools.HideElement(uiAvatarsPanel);
        UITools.ShowElement(uiCreatePanel);
    }

    protected virtual void onCloseAvatarPanel() => CloseAvatarList();

    /// <summary>Goes back to the characters. A player without one here has nothing to go back to, but may have some in another world.</summary>
    protected virtual void onCancelButtonClick()
    {
        Selection?.ZoomBody();
        CloseAvatarList();
        if (isCreating || Selection is not { } selection) return;
        if (!selection.HasCharacters)
        {
            selection.SelectServer();
            return;
        }
        Hide();
        selection.Show();
    }

    void Say(string message) => messageLabel?.Text = message;
}

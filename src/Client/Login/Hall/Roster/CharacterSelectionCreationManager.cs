namespace Selvane;

public enum CreationState
{
    Body = 0,
    Head = 1,
    Face = 2,
    Hair = 3,
}

/// <summary>
/// Keeps the account's characters, knows which one is selected, and makes new ones. Screens and the stage call it and listen to its hooks;
/// by three flags they take over its preview, its camera and its dialogs.
/// </summary>
public partial class CharacterSelectionCreationManager : Component
{
    static CharacterSelectionCreationManager? instance;

    /// <summary>The objects that are shown only while creating, and only while selecting.</summary>
    public List<SceneObject?> createUI = [], selectUI = [];
    /// <summary>The controls that lead into the world.</summary>
    public SceneObject? enterUI;

    /// <summary>The network's own list, so what it adds and removes shows here at once. Null until it has arrived.</summary>
    public List<CharacterEntry>? characterEntries;
    public CharacterEntry? characterSelected;
    public LoginState loginState = LoginState.Login;
    public string dialogMessage = "", errorMessage = "";

    public bool stageOwnsPreview, stageOwnsCamera, uiToolsOwnsDialogs;

    /// <summary>Raised at the end of every start of the selection.</summary>
    public event Action? stageRosterChanged;
    /// <summary>Raised at the end of every start of the creation.</summary>
    public event Action? stageCreationStarted;
    public event Action<CharacterEntry>? uiSelectionChanged;
    /// <summary>Another race, class or gender was chosen, and has its preview.</summary>
    public event Action? uiChoiceChanged;
    /// <summary>Lets the screen ask the player whether the selected character is to be deleted.</summary>
    public event Action? uiDeleteRequested;

    public static CharacterSelectionCreationManager? Instance => instance.Live();

    public List<CharacterEntry>? CharacterEntries => characterEntries;
    public CharacterEntry? SelectedEntry => characterSelected;
    public LoginState State => loginState;
    public string DialogMessage { get => dialogMessage; set => dialogMessage = value; }
    public string ErrorMessage { get => errorMessage; set => errorMessage = value; }

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        instance = this;
        StartCharacterSelection();
        if (characterEntries is null) return;
        // A stage shows its empty pedestals, and leads on from there.
        if (characterEntries.Count == 0 && !stageOwnsCamera) StartCharacterCreation();
        characterCamera.Live()?.Active = true;
    }

    public void Quit() => Engine.Quit();

    static void Show(List<SceneObject?> objects, bool shown)
    {
        foreach (var thing in objects) thing.Live()?.Active = shown;
    }
}

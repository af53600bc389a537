using Selvane;

namespace Qel;

/// <summary>
/// The screen on which a new character is made, over the stage and in four stations: tribe, path, visage and name.
/// Every choice goes to the back end, which shows it on the preview and in the end asks the server.
/// </summary>
public sealed partial class QelCharacterCreationUI : ListeningComponent
{
    /// <summary>Above the stage, which leaves the creation at the Escape key.</summary>
    const float KeyOrder = 0;

    /// <summary>Looked for in the scene when they are not set.</summary>
    public CharacterSelectionCreationManager? manager;
    public QelCharacterStage? stage;
    public QelVisageLensUI? visageZoom;
    /// <summary>How often the scene is searched for them and for documents, in seconds.</summary>
    public float discoveryInterval = 0.75f;
    /// <summary>How far a drag turns the preview.</summary>
    public float rotationDegreesPerPoint = 0.45f;

    readonly List<BoundRoot> boundRoots = [];
    readonly Wiring toElements = new();
    readonly SidewaysDrag previewDrag = new();
    float draggedSoFar;
    CharacterSelectionCreationManager? subscribedManager;
    bool creationActive;
    double nextDiscovery;

    public void ActivateCreation()
    {
        creationActive = true;
        forgeAttemptInProgress = false;
        stationIndex = CreationStation.Tribe;
        visageVisited = false;
        ShowError("");
        TurnPreviewBack();
        RestoreChoice();
        ClearNameFields();
        ShowRoots();
        RebuildChoices();
    }

    public void DeactivateCreation()
    {
        creationActive = false;
        forgeAttemptInProgress = false;
        previewDrag.Release();
        ShowRoots();
        ApplyStation();
    }

    public void ReturnToHall()
    {
        DeactivateCreation();
        if (stage.Live() is { Mode: StageMode.Creating } set) set.GoToOverview();
    }

    protected override void Listen(Wiring wiring)
    {
        // While the server is asked, the screen has to stay for its answer.
        wiring.Escape(KeyOrder, () => forgeAttemptInProgress);
        wiring.Return(KeyOrder, TakeReturn);
        wiring.AtEnd(LetGo);
        Discover();
        FollowStage();
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime >= nextDiscovery) Discover();
        FollowStage();
    }

    void FollowStage()
    {
        var isWanted = stage.Live() is { Mode: StageMode.Creating };
        if (isWanted && !creationActive) ActivateCreation();
        else if (!isWanted && creationActive && !forgeAttemptInProgress) DeactivateCreation();
    }

    void OnRosterChanged()
    {
        if (!forgeAttemptInProgress) DeactivateCreation();
    }

    void CancelCreation()
    {
        if (manager.Live() is not { } backEnd) return;
        visageZoom.Live()?.SetHeld(false);
        backEnd.CancelCharacterCreation();
    }

    void ShowRoots()
    {
        foreach (var bound in boundRoots) bound.root.Displayed = creationActive;
    }

    void ShowError(string message)
    {
        foreach (var bound in boundRoots)
        {
            bound.errorLabel?.Plain = QelLocalize.T(message);
            bound.errorLabel?.Displayed = message.Length > 0;
        }
    }

    /// <summary>Takes a step in the back end. Whatever goes wrong in it is told on the error line.</summary>
    bool TryBackEnd(Action<CharacterSelectionCreationManager> step)
    {
        if (manager.Live() is not { } backEnd) return false;
        try
        {
            step(backEnd);
            return true;
        }
        catch (Exception fault)
        {
            ShowFault(fault);
            return false;
        }
    }

    void ShowFault(Exception fault)
    {
        Log.Warning("[QelCharacterCreationUI] the back end failed", fault);
        ShowError(fault.Message);
    }
}

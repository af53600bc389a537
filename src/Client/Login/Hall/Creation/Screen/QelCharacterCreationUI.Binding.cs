using Selvane;

namespace Qel;

// Finding the back end and the documents that the screen serves, and letting go of them.
public sealed partial class QelCharacterCreationUI
{
    void Discover()
    {
        nextDiscovery = Clock.UnscaledTime + MathF.Max(discoveryInterval, 0.1f);
        stage = stage.Live() ?? Scenes.FindComponent<QelCharacterStage>(inactive: true);
        visageZoom = visageZoom.Live() ?? Scenes.FindComponent<QelVisageLensUI>(inactive: true);
        Subscribe(manager = manager.Live() ?? Scenes.FindComponent<CharacterSelectionCreationManager>(inactive: true));

        var roots = HallScreens.FindMatchingRoots(
            "qel_cc_screen", static root => (root.Find("qel_cc_tribeContainer") ?? root.Find<TextField>("qel_cc_nameField")) is not null);
        if (roots.Count != boundRoots.Count || !boundRoots.TrueForAll(bound => roots.Contains(bound.root))) RebindDocuments(roots);
    }

    void LetGo()
    {
        Subscribe(null);
        DeactivateCreation();
        Unbind();
    }

    void Subscribe(CharacterSelectionCreationManager? backEnd)
    {
        if (backEnd == subscribedManager) return;
        subscribedManager?.stageCreationStarted -= ActivateCreation;
        subscribedManager?.stageRosterChanged -= OnRosterChanged;
        subscribedManager = backEnd;
        backEnd?.stageCreationStarted += ActivateCreation;
        backEnd?.stageRosterChanged += OnRosterChanged;
    }

    void RebindDocuments(List<Element> roots)
    {
        Unbind();
        boundRoots.AddRange(roots.Select(root => new BoundRoot(root)));
        boundRoots.ForEach(Bind);
        ShowRoots();
        ShowError("");
        if (creationActive) RebuildChoices();
    }

    void Bind(BoundRoot bound)
    {
        foreach (var station in Enum.GetValues<CreationStation>()) Click(bound.stationButtons[(int)station], () => OpenStation(station));
        Click(bound.backButton, PreviousStation);
        Click(bound.nextButton, AdvanceOrForge);
        Click(bound.forgeButton, ForgeCharacter);
        // It takes the place of the button that leads on, and what it makes cannot be taken back: a quick click on that one is no click on this.
        bound.forgeButton?.Meaning = bound.forgeButton;
        Click(bound.cancelButton, CancelCreation);
        Click(bound.hairPrevButton, HairPrevious);
        Click(bound.hairNextButton, HairNext);
        Click(bound.facePrevButton, FacePrevious);
        Click(bound.faceNextButton, FaceNext);
        Click(bound.randomizeButton, RandomizeVisage);
        toElements.On<KeyDown>(bound.root, GoOnFromChoice, Way.Down);
        BindName(bound);
        previewDrag.Bind(toElements, bound.root, TurnPreview);
        HallScreens.Spin(bound.spin, 0.25f);
        HallScreens.Spin(bound.mandala, 0.03f);
    }

    void Unbind()
    {
        previewDrag.Release();
        toElements.Dispose();
        foreach (var bound in boundRoots) bound.ClearChoices();
        boundRoots.Clear();
    }

    /// <summary>Wires a button, which does nothing while the server is being asked for the character.</summary>
    void Click(Button? button, Action action)
    {
        if (button is null) return;
        toElements.Click(button, () =>
        {
            if (!forgeAttemptInProgress) action();
        });
    }

    void TurnPreview(float dragged)
    {
        if (manager.Live()?.spawnPosition.Live() is not { } pedestal) return;
        pedestal.Rotation *= Quaternion.About(Vector3.Up, -dragged * rotationDegreesPerPoint);
        draggedSoFar += dragged;
    }

    /// <summary>Turns the preview's face to the player again: nobody chooses one from behind.</summary>
    void TurnPreviewBack() => TurnPreview(-draggedSoFar);
}

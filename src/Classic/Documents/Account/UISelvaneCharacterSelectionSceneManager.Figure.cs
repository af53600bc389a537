namespace Selvane;

// The selected character as a figure, or the one that is being made. It is turned by dragging, and the camera comes closer with the wheel.
public sealed partial class UISelvaneCharacterSelectionSceneManager
{
    /// <summary>The object under which the figure stands.</summary>
    public SceneObject? spawnPosition;
    /// <summary>It moves and never turns.</summary>
    public SceneObject? characterCamera;
    public float characterRotationSpeed = 250;
    /// <summary>Where the camera stands, from the figure's head and from its feet.</summary>
    public Vector3 cameraZoomHeadLoc = new(0.7f, 0.05f, -0.3f), cameraZoomBodyLoc = new(2.5f, 1, -1);

    /// <summary>How quickly the camera follows, per second.</summary>
    const float cameraMoveRate = 1, TurnsPerStep = -0.02f;

    SceneObject? characterModel;
    float x = 180;
    /// <summary>0 at the head, 1 with all of the body in view.</summary>
    float scrollpos = 1;

    public SceneObject? CharacterModel => characterModel.Live();

    static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;

    public void ZoomHead() => scrollpos = 0;
    public void ZoomBody() => scrollpos = 1;

    void ShowCharacterModel(CharacterEntry? entry)
    {
        if (entry is null)
        {
            RemoveModel();
            return;
        }
        var kind = NewCharacter.Of(entry);
        ShowCharacterModel(kind.RaceId, kind.ClassId, kind.GenderId);
    }

    /// <summary>A kind that nobody can be any more shows as an example.</summary>
    public void ShowCharacterModel(int raceId, int classId, int genderId)
    {
        RemoveModel();
        x = 180;
        var kind = new NewCharacter("", raceId, classId, genderId).Gender;
        // A character keeps the body that it got, whatever its kind begins with now.
        var path = selectedCharacterEntry?.Text("model") is { Length: > 0 } own ? own : kind?.prefab ?? Looks.ExampleCharacter;
        if (spawnPosition.Live() is not { } point || CharacterFigure.ModelAt(path) is not { } model) return;
        var figure = characterModel = CharacterFigure.MakeUnder(point, model);
        CustomizationManagerCheck();
        if (figure.Get<SelvaneMobAppearance>() is { } appearance)
        {
            appearance.aspect = classId;
            appearance.race = raceId;
            appearance.gender = genderId;
        }
        if (selectedCharacterEntry is { } entry) CharacterFigure.Dress(figure, entry);
    }

    /// <summary>Gives the figure the parts, colours and build of the selected character.</summary>
    public void CustomizationManagerCheck()
    {
        if (selectedCharacterEntry is { } entry) CharacterFigure.Shape(CharacterModel, entry);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        RemoveModel();
    }

    void RemoveModel()
    {
        CharacterModel?.DestroyNow();
        characterModel = null;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsVisible) TakeKeys();
        if (characterCamera.Live() is not { } camera || CharacterModel is not { } figure) return;
        var head = figure.Get<SelvaneMobAppearance>()?.GetSocketTransform("Head") ?? figure;
        var goal = Vector3.Lerp(head.Position + cameraZoomHeadLoc, figure.Position + cameraZoomBodyLoc, scrollpos);
        camera.Position = Vector3.Lerp(camera.Position, goal, Maths.Clamp01(Clock.Step * cameraMoveRate));
    }

    protected override void OnLateFrame()
    {
        var isOverUi = SelvaneCursor.PointsAtUI;
        if (CharacterModel is { } figure && !isOverUi && (DraggingMouseButton == 1 ? Controls.RightClicked : Controls.Clicked))
        {
            x += Controls.PointerDelta.X * characterRotationSpeed * TurnsPerStep;
            figure.Rotation = Quaternion.About(Vector3.Up, x);
        }
        // A list under the pointer takes the wheel for itself.
        if (!isOverUi) scrollpos = Maths.Clamp01(scrollpos - Controls.Scroll);
    }
}

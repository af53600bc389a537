namespace Selvane;

// The body that shows a character, and the camera that looks at it where no stage does.
public partial class CharacterSelectionCreationManager
{
    /// <summary>The place under which the previews are made.</summary>
    public SceneObject? spawnPosition;
    /// <summary>The preview: of the selected character, or of the one being made.</summary>
    public SceneObject? character;

    public SceneObject? characterCamera;
    /// <summary>Where the camera stands: from the head when it is nearest, and from the feet when it is farthest.</summary>
    public Vector3 cameraInLoc = new(0.193684f, 2.4f, 4.743689f), cameraOutLoc = new(0.4418643f, 1.21f, 6.72f);
    /// <summary>0 at the head, 1 with all of the body in view.</summary>
    public float scrollpos = 1;
    /// <summary>How quickly the camera follows, per second.</summary>
    public float cameraMoveRate = 1;

    public SceneObject? Character => character.Live();

    /// <summary>The former preview is not destroyed.</summary>
    public void SetPreviewCharacter(SceneObject? preview) => character = preview;

    /// <summary>Makes a body with the looks and the gear that the server keeps for a character.</summary>
    public virtual SceneObject? BuildCharacterForEntry(CharacterEntry? entry, SceneObject? parent)
    {
        if (entry is null || !parent.Exists() || CharacterFigure.ModelAt(entry.Text("model")) is not { } model) return null;
        var body = CharacterFigure.MakeUnder(parent!, model);
        Looks.GiveVoice(body);
        var before = (character, characterSelected);
        character = body;
        characterSelected = entry;
        try
        {
            ModularCustomizationManagerCheck();
        }
        finally
        {
            (character, characterSelected) = before;
        }
        CharacterFigure.Dress(body, entry);
        return body;
    }

    /// <summary>Gives the preview the parts, colours and build of the selected character.</summary>
    public virtual void ModularCustomizationManagerCheck()
    {
        if (characterSelected is { } entry) CharacterFigure.Shape(Character, entry);
    }

    public void ZoomCameraIn() => scrollpos = 0;
    public void ZoomCameraOut() => scrollpos = 1;

    /// <summary>Freezes the preview, or lets it move again.</summary>
    public void ToggleAnim()
    {
        if (Character?.GetInChildren<ClipMixer>() is { } mixer) mixer.Speed = mixer.Speed == 0 ? 1 : 0;
    }

    protected override void OnFrame()
    {
        if (stageOwnsCamera || characterCamera.Live() is not { } camera || Character is not { } body) return;
        var head = body.Get<SelvaneMobAppearance>()?.GetSocketTransform("Head") ?? body;
        var target = Vector3.Lerp(head.Position + cameraInLoc, body.Position + cameraOutLoc, scrollpos);
        camera.Position = Vector3.Lerp(camera.Position, target, Maths.Clamp01(Clock.Step * cameraMoveRate));
    }

    protected override void OnLateFrame()
    {
        // Over a list, the wheel belongs to the list.
        if (!Router.HasPointer(0)) scrollpos = Maths.Clamp01(scrollpos - Input.Axis("Mouse ScrollWheel"));
    }

    void DestroyPreview()
    {
        Character?.Destroy();
        character = null;
    }
}

namespace Qel;

// Which pedestal the pointer means.
public sealed partial class QelCharacterStage
{
    /// <summary>Below every window: the stage gets the Escape key last.</summary>
    const float EscapeOrder = -1;
    /// <summary>A finger that is lifted while it moves so many pixels a frame has swiped, not tapped.</summary>
    const float LongestTap = 20;

    public int clickMask = Layers.All;
    public float clickRayLength = 4000;
    public bool clickAwayReturnsToOverview, escapeReturnsToOverview = true;

    readonly Dictionary<Collider, QelCharacterStageAnchor> anchorByCollider = [];
    readonly Hit[] hitBuffer = new Hit[24];
    bool pressStartedOnStage;

    /// <summary>Raised when the player wants a new character while every pedestal is taken.</summary>
    public event Action? rosterFullFeedback;

    static Touch? Finger => Input.Touches.Count > 0 ? Input.Touches[0] : null;
    static Vector2 PointerPosition => Finger?.Position ?? Input.Pointer;

    static bool ClickReleasedThisFrame =>
        Finger is { } finger ? finger.Phase == TouchPhase.Ended && finger.Step.Length < LongestTap : Input.WasReleased(Key.Mouse0);

    /// <summary>The roots of the hall's two screens cover the view, but do not block it.</summary>
    static bool IsPointerOverUI => Router.Pick(PointerPosition) switch
    {
        null => false,
        Element element => !element.Classes.Has("qel-cs-screen") && !element.Classes.Has("qel-cc-screen"),
        _ => true,
    };

    /// <summary>The pedestal under the mouse, while all of them are in view.</summary>
    public QelCharacterStageAnchor? HoveredAnchor() =>
        mode == StageMode.Overview && Finger is null && !Device.IsMobile && !IsPointerOverUI ? AnchorUnderPointer() : null;

    bool LeaveByEscape()
    {
        if (!escapeReturnsToOverview || mode == StageMode.Overview) return false;
        GoToOverview();
        return true;
    }

    void HandleInput()
    {
        // The second press of a double click that has closed a card is none.
        if (Input.WasPressed(Key.Mouse0)) pressStartedOnStage = !IsPointerOverUI;
        if (!ClickReleasedThisFrame) return;
        var isForTheStage = pressStartedOnStage && !IsPointerOverUI;
        pressStartedOnStage = false;
        if (!isForTheStage) return;
        if (AnchorUnderPointer() is { } anchor)
        {
            if (mode != StageMode.Overview) return;
            // ENTER WORLD comes up where the third one's feet were.
            Router.CountOnce();
            Pick(anchor);
        }
        else if (clickAwayReturnsToOverview && mode != StageMode.Overview)
        {
            GoToOverview();
        }
    }

    void Pick(QelCharacterStageAnchor anchor)
    {
        if (anchor.kind == QelStageSlotKind.Character)
        {
            if (EntryFor(anchor) is null) Note($"Empty pedestal clicked (slot {anchor.slotIndex}).");
            else Focus(anchor, instant: false);
        }
        else if (IsRosterFull)
        {
            Log.Info($"{Tag}Character slots are full ({CharacterAnchorCount}) — creation refused.");
            rosterFullFeedback?.Invoke();
        }
        else
        {
            BeginCreation(anchor);
        }
    }

    QelCharacterStageAnchor? AnchorUnderPointer()
    {
        if (stageCamera.Live() is not { } camera) return null;
        var ray = camera.ScreenRay(PointerPosition);
        var count = Physics.RayAll(ray.Origin, ray.Direction, hitBuffer, clickRayLength, clickMask);
        (QelCharacterStageAnchor? Anchor, float Distance) nearest = (null, float.PositiveInfinity);
        foreach (var hit in hitBuffer.AsSpan(0, count))
        {
            if (hit.Distance < nearest.Distance && anchorByCollider.TryGetValue(hit.Collider, out var anchor)) nearest = (anchor, hit.Distance);
        }
        return nearest.Anchor;
    }

    void RegisterClickVolume(QelCharacterStageAnchor anchor)
    {
        var scale = MathF.Abs(anchor.Object.Scale.Y);
        var height = MathF.Max(anchor.characterHeight, 0.1f) / (scale < 0.0001f ? 1 : scale);
        var capsule = anchor.Object.Child("__ClickVolume").GetOrAdd<CapsuleCollider>();
        capsule.Height = height;
        capsule.Radius = 0.22f * height;
        capsule.Centre = new(0, height / 2, 0);
        capsule.IsTrigger = true;
        anchorByCollider[capsule] = anchor;
    }
}

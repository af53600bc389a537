using Selvane;

namespace Qel;

/// <summary>Brings the camera close to the face of the character being made, at the height of its head, and back to the whole body.</summary>
public sealed class QelVisageLensUI : Component
{
    /// <summary>How much higher or lower a tribe's faces are, where the head is not followed.</summary>
    public readonly record struct TribeTrim(string tribe, float heightOffset);

    /// <summary>In seconds.</summary>
    const float HeadCheckGap = 0.2f;
    /// <summary>A head below the first height is not believed; one that has moved by the second is framed again.</summary>
    const float LowestHead = 0.5f, NoticedMove = 0.25f;

    /// <summary>Looked for in the scene when they are not set.</summary>
    public QelCharacterStage? stage;
    public QelCharacterStageAnchor? createAnchor;

    public float wideDistance = 25, wideHeight = 6.6f, wideLookHeight = 4.6f, wideLateral = -4;
    /// <summary>For a head at <see cref="referenceHeadHeight"/>.</summary>
    public float closeDistance = 8.5f, closeHeight = 9.6f, closeLookHeight = 9.3f, closeLateral = -4;
    public TribeTrim[] trims = [];
    public bool trackHead = true;
    /// <summary>How far above the head the camera looks, as a share of its height.</summary>
    public float lookOffset = -0.035f;
    public float referenceHeadHeight = 8.3f;
    /// <summary>How long a nudge keeps the camera close.</summary>
    public float holdSeconds = 3.5f;
    public string tribeName = "";

    CharacterSelectionCreationManager? manager;
    SceneObject? headOwner, head;
    float holdRemaining;
    bool zoomed, held;
    /// <summary>For which the camera was last brought close; null when no head was found.</summary>
    float? trackedHeadHeight;
    double nextHeadCheck;

    /// <summary>Keeps the camera close for as long as this is true.</summary>
    public void SetHeld(bool value)
    {
        if (value == held) return;
        held = value;
        if (held) ApplyClose();
        else ApplyWide();
    }

    /// <summary>Brings the camera close for a few seconds.</summary>
    public void Nudge()
    {
        holdRemaining = holdSeconds;
        if (!zoomed) ApplyClose();
    }

    protected override void OnCreated()
    {
        stage ??= Scenes.FindComponent<QelCharacterStage>();
        createAnchor ??= stage?.Object.GetAllInChildren<QelCharacterStageAnchor>(inactive: true)
            .Find(anchor => anchor.kind == QelStageSlotKind.Create);
    }

    protected override void OnFrame()
    {
        if (!zoomed) return;
        if (trackHead && Clock.UnscaledTime >= nextHeadCheck) FollowHead();
        if (held || holdRemaining <= 0) return;
        holdRemaining -= Clock.Step;
        if (holdRemaining <= 0) ApplyWide();
    }

    protected override void OnDisabled()
    {
        if (zoomed) ApplyWide();
    }

    void FollowHead()
    {
        nextHeadCheck = Clock.UnscaledTime + HeadCheckGap;
        var formerOwner = headOwner;
        var hasMoved = TryHeadHeight() is { } height && (trackedHeadHeight is not { } tracked || MathF.Abs(height - tracked) > NoticedMove);
        if (hasMoved || headOwner != formerOwner) ApplyClose();
    }

    void ApplyClose()
    {
        trackedHeadHeight = TryHeadHeight();
        if (trackedHeadHeight is { } height)
        {
            var scale = height / MathF.Max(referenceHeadHeight, 0.01f);
            var look = height * (1 + lookOffset);
            Frame(scale * closeDistance, look + scale * (closeHeight - closeLookHeight), look, scale * closeLateral, isClose: true);
        }
        else
        {
            Frame(closeDistance, closeHeight + Trim(), closeLookHeight + Trim(), closeLateral, isClose: true);
        }
    }

    void ApplyWide()
    {
        holdRemaining = 0;
        Frame(wideDistance, wideHeight, wideLookHeight, wideLateral, isClose: false);
    }

    void Frame(float distance, float height, float lookHeight, float lateral, bool isClose)
    {
        if (createAnchor.Live() is not { } anchor) return;
        anchor.focusDistance = distance;
        anchor.focusHeight = height;
        anchor.focusLookHeight = lookHeight;
        anchor.focusLateralOffset = lateral;
        zoomed = isClose;
        stage.Live()?.RefocusCurrent();
    }

    float Trim() =>
        tribeName.Length == 0 ? 0 : Array.Find(trims, trim => tribeName.Equals(trim.tribe, StringComparison.OrdinalIgnoreCase)).heightOffset;

    /// <summary>Above the pedestal.</summary>
    float? TryHeadHeight()
    {
        if (!trackHead || createAnchor.Live() is not { } anchor || ResolveHead() is not { } bone) return null;
        return bone.Position.Y - anchor.Object.Position.Y is > LowestHead and var height ? height : null;
    }

    SceneObject? ResolveHead()
    {
        manager = manager.Live() ?? Scenes.FindComponent<CharacterSelectionCreationManager>();
        var model = manager?.Character;
        if (model == headOwner && head.Exists()) return head;
        headOwner = model;
        return head = model?.GetAllInChildren<Skeleton>(inactive: true)
            .Select(skeleton => skeleton.IsPerson ? skeleton[BodyBone.Head] : null)
            .FirstOrDefault(bone => bone is not null);
    }
}

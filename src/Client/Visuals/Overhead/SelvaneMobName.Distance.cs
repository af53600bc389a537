using Qel;

namespace Selvane;

// How large the plate is, and from where on it is not seen.
public sealed partial class SelvaneMobName
{
    const float PlateTickSeconds = 0.1f;
    /// <summary>A template whose largest size is so small could not be read: it gets the two others.</summary>
    const float RescueTinyThreshold = 1, RescueMinFontSize = 1.8f, RescueFontSize = 3.5f;
    const float LeastChangeOfScale = 0.002f;
    /// <summary>In metres. The plate of somebody right before the camera would cover a quarter of the screen.</summary>
    const float TooClose = 3;
    /// <summary>In metres. A stall's sign never shrinks.</summary>
    const float SignTooClose = 5;
    /// <summary>In shares of the way from the camera to the player: whoever stands nearer is behind the player's back.</summary>
    const float BehindPlayer = 0.6f;

    /// <summary>In metres.</summary>
    public float renderDistance = 50;
    /// <summary>At the camera and at the render distance. A stall's sign always has the first.</summary>
    public float minFontSize = 1, maxFontSize = 5;

    /// <summary>How near to the camera a plate may be: worked out once a frame for all of them.</summary>
    static (int Frame, float Distance) nearest;

    float nameBaseSize, plateScale = 1;

    void ShowWithinReach()
    {
        if (Camera.Main is not { } camera) return;
        var away = DistanceTo(camera);
        var shows = !IsDead && away > (isPlayerShopCached ? SignTooClose : NearestTo(camera)) && away < renderDistance
            && Clock.Time >= heightKnownAt && !IsBodyAwaited;
        NameRichLabel!.Enabled = QuestRichLabel!.Enabled = shows;
        emblem.Enabled = shows && emblem.Sprite is not null;
    }

    static float NearestTo(Camera camera)
    {
        if (nearest.Frame == Clock.Frame) return nearest.Distance;
        var toPlayer = QelSafeClient.Player?.SceneObject.Live() is { } player ? Vector3.Distance(player.Position, camera.Object.Position) : 0;
        nearest = (Clock.Frame, MathF.Max(TooClose, BehindPlayer * toPlayer));
        return nearest.Distance;
    }

    /// <summary>A body whose like was never drawn may take some frames to appear, and its name waits for it.</summary>
    bool IsBodyAwaited =>
        !Screen.IsComplete && Object.GetAllInChildren<Renderer>().FindAll(static part => part is MeshRenderer or SkinRenderer) is { Count: > 0 } body
        && body.TrueForAll(static part => part.IsAwaited);

    /// <summary>The letters keep their size and the object is scaled, so that nothing is laid out anew.</summary>
    void FitTo(Camera camera)
    {
        var (near, far) = maxFontSize <= RescueTinyThreshold ? (RescueMinFontSize, RescueFontSize) : (minFontSize, maxFontSize);
        var size = OverheadText.SizeAt(DistanceTo(camera), near, far, renderDistance) * FontTrim;
        var scale = isPlayerShopCached ? 1 : size / MathF.Max(nameBaseSize, 0.01f);
        if (scale > 0 && MathF.Abs(scale - plateScale) >= LeastChangeOfScale) SetPlateScale(scale);
    }

    void SetPlateScale(float scale)
    {
        plateScale = scale;
        NameRichLabel!.Object.LocalScale = Vector3.One * scale;
        PlaceAboveText();
    }

    float DistanceTo(Camera camera) => Vector3.Distance(NameRichLabel!.Object.Position, camera.Object.Position);
}

namespace Qel;

/// <summary>
/// Shows one item in 3D: its model, or the player's body wearing it, turning on a small stage far below the world.
/// A window adds it to its own object, and at each <see cref="OutputChanged"/> shows <see cref="Output"/>, or the item's icon without one.
/// </summary>
public sealed partial class QelItemStage : Component
{
    /// <summary>Degrees that a model turns for each unit that the pointer drags it.</summary>
    const float DragSpeed = 0.45f;

    /// <summary>Degrees in a second.</summary>
    public float spinSpeed = 26;

    /// <summary>The turning root of whatever is staged.</summary>
    SceneObject? model;

    float yaw, swayClock;
    bool dragging;
    double nextPicture;

    /// <summary>Frames the whole body rather than the piece that it wears.</summary>
    public bool WholeBody { get; set; }

    /// <summary>Shows a worn piece without the body.</summary>
    public bool PieceOnly { get; set; }
    /// <summary>Puts on the body all that an item is: every piece of a costume, and hats and wings, which otherwise stand alone.</summary>
    public bool TriesOn { get; set; }

    /// <summary>Above 0 the model swings by so many degrees to both sides of <see cref="SwayAround"/>, instead of turning.</summary>
    public float Sway { get; set; }

    public float SwayAround { get; set; }

    /// <summary>A fixed turn of a plain model, in degrees.</summary>
    public Vector3 ModelEuler { get; set; }

    /// <summary>
    /// The path of what stands below a model, seen a little from above. Its top is at its own place, and its rim one metre from the middle.
    /// </summary>
    public string? StandsOn { get; set; }
    /// <summary>How high above it a model hangs, as a share of its own size.</summary>
    public float Hover { get; set; }

    /// <summary>Above 1 the camera is nearer to a wide model, which then comes closer to the sides of the picture as it turns.</summary>
    public float Closeness { get; set; } = 1;

    public bool HasModel { get; private set; }
    public RenderTarget? Output => HasModel ? rt : null;
    public event Action? OutputChanged;

    public void Raise() => OutputChanged?.Invoke();

    /// <summary>Turns the model by hand, and holds it there until <see cref="EndDrag"/>.</summary>
    public void Drag(float dx)
    {
        dragging = true;
        yaw -= DragSpeed * dx;
        ApplyYaw();
    }

    /// <summary>Turns the model; at 180 degrees it faces the viewer.</summary>
    public void TurnTo(float degrees) => yaw = degrees;

    public void EndDrag() => dragging = false;

    protected override void OnLateFrame()
    {
        if (!HasModel) return;
        if (!dragging && Sway > 0) swayClock += Clock.UnscaledStep;
        else if (!dragging) yaw = (yaw + spinSpeed * Clock.UnscaledStep) % 360;
        ApplyYaw();
        if (!Screen.IsWatched || Clock.UnscaledTime < nextPicture) return;
        nextPicture = Math.Max(nextPicture + StageView.MsAPicture / 1000, Clock.UnscaledTime);
        cam!.DrawNow();
    }

    void ApplyYaw()
    {
        var turn = Quaternion.About(Vector3.Up, yaw + (Sway > 0 ? SwayAround + Sway * MathF.Sin(0.7f * swayClock) : 0));
        model?.LocalRotation = turn;
        dais?.LocalRotation = turn;
    }

    protected override void OnDisabled()
    {
        Clear();
        Sleep();
    }
}

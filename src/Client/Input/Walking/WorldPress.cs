namespace Selvane;

/// <summary>
/// The left button or the leading finger, as far as it is meant for the world: not begun on a window, dragging no icon and
/// setting down no piece of a house.
/// A finger also turns the view, so it counts only as a tap, or once it has rested.
/// </summary>
sealed class WorldPress
{
    /// <summary>In shares of the screen's height: how far a fingertip may land beside somebody it means.</summary>
    const float Fingertip = 0.028f;
    const int Around = 8;
    /// <summary>After so many seconds a finger that has not strayed is held.</summary>
    const float Rests = 0.3f;

    bool isForTheWorld, isUndecided;
    double pressedWhen;

    /// <summary>It has begun to count in this frame.</summary>
    public bool Began { get; private set; }
    /// <summary>Also for the one frame of a press that is over as soon as it counts.</summary>
    public bool IsHeld { get; private set; }
    public bool Ended { get; private set; }

    static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;

    /// <summary>Call once a frame.</summary>
    public void Read()
    {
        var isFree = !SelvaneCursor.PointsAtUI && SelvaneCursor.Instance is not { CanvasIconBeingDragged: true } && !WorldClicks.AreTaken;
        var begins = Controls.ClickWasPressed;
        if (begins)
        {
            isForTheWorld = isFree;
            isUndecided = Controls.TouchCount > 0;
            pressedWhen = Clock.UnscaledTime;
        }
        // A drop or a thing hears the press itself, or the finger that is lifted from it.
        if (WasCalledOff() || GroundItemDisplay.TookThisPress || WorldUse.TookThisPress) isForTheWorld = false;
        if (isUndecided) begins = DecidesForPress();
        var counts = isForTheWorld && isFree && !isUndecided;
        Began = counts && begins;
        IsHeld = counts && (begins || Controls.Clicked);
        Ended = counts && Controls.ClickWasReleased;
    }

    bool DecidesForPress()
    {
        if (OthersPoint || Input.FingerStrays) isForTheWorld = false;
        isUndecided = Controls.Clicked && Clock.UnscaledTime - pressedWhen < Rests;
        return !isUndecided;
    }

    /// <summary>Further fingers turn and zoom the view, and then none of them taps. A thumb on the stick does not count.</summary>
    static bool OthersPoint
    {
        get
        {
            var leading = Input.LeadingFinger?.Pointer;
            for (var i = 0; i < Input.Touches.Count; i++)
                if (Input.Touches[i] is { IsDown: true, Pointer: var other } && other != leading && !Router.HasPointer(other)) return true;
            return false;
        }
    }

    // A button that comes up because the window lost the focus is no click.
    static bool WasCalledOff() => Controls.ClickWasReleased && (!Input.HasFocus || Input.LeadingFinger is { Phase: TouchPhase.Cancelled });

    /// <summary>The nearest thing under the pointer.</summary>
    public static Hit? Cast(float length, int layers) => Cast(Controls.ScreenPoint, length, layers);

    /// <summary>
    /// The thing that a press means: the one under the pointer, or somebody beside it when a finger that taps only nearly hits them.
    /// </summary>
    public static Hit? Mean(float length, int layers)
    {
        var hit = Cast(length, layers);
        var isTap = Input.LeadingFinger is not null && !OthersPoint && (Controls.ClickWasPressed || Controls.ClickWasReleased);
        if (!isTap) return hit;
        if (Named(layers) is { } named && named.Distance < length && !(IsSomebody(hit) && hit!.Value.Distance < named.Distance)) return named;
        if (IsSomebody(hit)) return hit;
        for (var step = 0; step < 2 * Around; step++)
        {
            var away = step < Around ? Fingertip / 2 : Fingertip;
            var way = MathF.Tau * step / Around;
            var beside = Cast(Input.Pointer + new Vector2(MathF.Cos(way), MathF.Sin(way)) * away * Screen.Height, length, layers);
            if (IsSomebody(beside)) return beside;
        }
        return hit;
    }

    /// <summary>Whose name or mark the finger is on. These belong to their bodies, however far off and small they are.</summary>
    static Hit? Named(int layers)
    {
        if (SelvaneMobName.At(Input.Pointer, Fingertip / 2 * Screen.Height)?.Get<Collider>() is not { } body) return null;
        if (!Layers.Contains(layers, body.Object.Layer) || Camera.Main is not { } camera) return null;
        var place = body.Object.Position;
        return new Hit(body, place, Vector3.Up, Vector3.Distance(camera.Object.Position, place));
    }

    static bool IsSomebody(Hit? hit) => hit?.Object is { } thing && thing.Get<SelvaneNode>() is not null && !ClickWalk.IsPlayers(thing);

    static Hit? Cast(Vector2 point, float length, int layers) =>
        Camera.Main is { } camera && Physics.Pointed(camera.ScreenRay(point), out var hit, length, layers) ? hit : null;
}

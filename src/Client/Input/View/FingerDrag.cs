namespace Selvane;

/// <summary>The finger that turns the view: the first or second one, if it came down beside the windows.</summary>
sealed class FingerDrag
{
    /// <summary>With more of them on the screen, none turns the view.</summary>
    const int MostFingers = 2;

    int? owner;

    /// <summary>How far it moved in this frame, in pixels; nothing during a pinch. Call once a frame.</summary>
    public Vector2 Read(bool isOnZoom)
    {
        var touches = Input.Touches;
        if (touches.Count == 0) LetGo();
        var moved = Vector2.Zero;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (owner is null && i < MostFingers && CameDownOnTheWorld(touch)) owner = touch.Pointer;
            if (touch.Pointer != owner) continue;
            if (!touch.IsDown) LetGo();
            // Also in its first frame and its last: at few frames a second, a flick has no others.
            if (touches.Count <= MostFingers && !isOnZoom) moved = touch.Step;
        }
        return moved;
    }

    public void LetGo() => owner = null;

    /// <summary>By what happened in this frame, at the end of which a quick finger is elsewhere or up again.</summary>
    public static bool CameDownOnTheWorld(Touch touch)
    {
        foreach (var happened in Input.Events)
        {
            if (happened is { Kind: InputKind.PointerDown, Device: PointerDevice.Touch } && happened.Pointer == touch.Pointer)
                return Router.Pick(happened.Position) is null;
        }
        return false;
    }
}

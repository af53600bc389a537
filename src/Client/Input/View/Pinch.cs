namespace Selvane;

/// <summary>Two fingers that part or close. A third may rest on a stick meanwhile.</summary>
sealed class Pinch
{
    const float PixelsPerStep = 500;
    const int MostFingers = 3;

    /// <summary>The fingers that came down beside the windows.</summary>
    readonly HashSet<int> free = [];
    (int First, int Second, float Apart)? last;

    public bool isOnZoom => free.Count >= 2;

    /// <summary>How far they parted in this frame; nothing in their first one.</summary>
    public float Step { get; private set; }

    /// <summary>Call once a frame.</summary>
    public void HandleTouch()
    {
        var touches = Input.Touches;
        if (touches.Count == 0) free.Clear();
        Touch? first = null, second = null;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (i < MostFingers && FingerDrag.CameDownOnTheWorld(touch)) free.Add(touch.Pointer);
            if (!touch.IsDown) free.Remove(touch.Pointer);
            if (!free.Contains(touch.Pointer)) continue;
            if (first is null) first = touch;
            else second ??= touch;
        }
        var before = last;
        last = first is { } one && second is { } other && touches.Count <= MostFingers
            ? (one.Pointer, other.Pointer, Vector2.Distance(one.Position, other.Position))
            : null;
        Step = before is { } was && last is { } now && (was.First, was.Second) == (now.First, now.Second)
            ? (now.Apart - was.Apart) / PixelsPerStep
            : 0;
    }
}

namespace Qel;

/// <summary>Whether the pointer lies on a document, so that a click on a window does not also walk or turn the view.</summary>
public static class QelUIPointer
{
    // Cursor, camera and walking all ask in the same frame.
    static int cacheFrame = -1;
    static Vector2 cachePoint;

    /// <summary>The element that the last question found.</summary>
    public static Element? LastHit { get; private set; }

    /// <summary>Whether the first finger, or else the mouse, is over the UI.</summary>
    public static bool IsOverUI() => IsOverUI(Input.Touches.Count > 0 ? Input.Touches[0].Position : Input.Pointer);

    /// <param name="screenPoint">In pixels from the bottom left.</param>
    public static bool IsOverUI(Vector2 screenPoint)
    {
        if (cacheFrame != Clock.Frame || cachePoint != screenPoint)
        {
            cacheFrame = Clock.Frame;
            cachePoint = screenPoint;
            LastHit = Router.Pick(screenPoint) as Element;
        }
        return LastHit is not null;
    }

    [OnLoad(StartStep.GameParts)]
    static void ResetStatics() => Scenes.SceneLoaded += static (_, _) => (cacheFrame, LastHit) = (-1, null);
}

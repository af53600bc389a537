namespace Selvane;

/// <summary>
/// Tells the world's input whether the pointer is over the UI, so that a click on a window does not also walk or attack.
/// Windows register their rectangles, or their names while the pointer is over them.
/// </summary>
public static class SelvaneUiSystem
{
    // Places of the screen in pixels from its top left.
    static readonly OrderedDictionary<string, Rect> frames = [];
    static readonly List<string> uiWindows = [];

    /// <summary>While set, <see cref="MouseOverFrame"/> is the answer to everything.</summary>
    public static bool OverrideFrameDetection { get; set; }
    public static bool MouseOverFrame { get; set; }

    /// <summary>A name that is known already keeps its rectangle.</summary>
    public static void AddFrame(string name, Rect frame) => frames.TryAdd(name, frame);
    public static void RemoveFrame(string name, Rect frame) => frames.Remove(name);

    public static bool IsMouseOverFrame()
    {
        if (OverrideFrameDetection) return MouseOverFrame;
        var pointer = Input.Pointer;
        var point = new Vector2(pointer.X, Screen.Height - pointer.Y);
        foreach (var frame in frames.Values)
            if (frame.Contains(point)) return true;
        return IsOverUiWindow();
    }

    public static bool IsOverUiWindow() => uiWindows.Count > 0;

    public static void AddMouseOverWindow(string name)
    {
        if (!uiWindows.Contains(name)) uiWindows.Add(name);
    }

    public static void RemoveMouseOverWindow(string name) => uiWindows.Remove(name);
}

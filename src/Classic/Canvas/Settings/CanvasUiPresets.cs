namespace Selvane;

/// <summary>Makes a canvas, or some things on it, smaller where the screen is small. No played scene has it.</summary>
public sealed class CanvasUiPresets : Component
{
    const int LeastWidth = 1360, LeastHeight = 720;
    static readonly Vector2 ofASmallScreen = new(1366, 768);

    /// <summary>The whole canvas; else the objects that are listed.</summary>
    public bool scaleCanvas;
    public List<SceneObject> UIObjects = [], UIObjectsWidthResize = [];
    public float UIScale = 0.6f;
    /// <summary>So much narrower are the second ones on a small screen, and wider on a large one.</summary>
    public int UiWidthDeltaSize;

    readonly List<float> authored = [];
    int screenWidth, screenHeight;

    protected override void OnStarted() => authored.AddRange(UIObjectsWidthResize.Select(resized => resized.Box!.Width));

    protected override void OnFrame()
    {
        if ((screenWidth, screenHeight) == (Screen.Width, Screen.Height)) return;
        screenWidth = Screen.Width;
        screenHeight = Screen.Height;
        UpdateUiSacle(isSmall: screenWidth < LeastWidth || screenHeight < LeastHeight);
    }

    void UpdateUiSacle(bool isSmall)
    {
        if (scaleCanvas)
        {
            Get<Canvas>()?.DesignSize = isSmall ? ofASmallScreen : default;
            return;
        }
        foreach (var scaled in UIObjects) scaled.LocalScale = Vector3.One * (isSmall ? UIScale : 1);
        foreach (var (place, resized) in UIObjectsWidthResize.Index())
            resized.Box!.Width = authored[place] + (isSmall ? -UiWidthDeltaSize : UiWidthDeltaSize);
    }
}

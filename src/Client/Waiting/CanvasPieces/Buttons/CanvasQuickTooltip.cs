namespace Selvane;

/// <summary>The one bubble for short hints on a canvas. With an order of its own it stays in front of the windows.</summary>
public sealed class CanvasQuickTooltip : Component
{
    /// <summary>The label in it, when not set.</summary>
    public CanvasLabel? text;

    public static CanvasQuickTooltip? Instance { get => field.Live(); private set; }

    /// <param name="position">In the world, which for an overlay is the screen.</param>
    public static void Show(string text, Vector3 position)
    {
        if (Instance is not { } bubble) return;
        bubble.text?.Text = text;
        bubble.Object.Position = position;
        bubble.Object.Active = true;
    }

    public static void Hide() => Instance?.Object.Active = false;

    protected override void OnCreated()
    {
        Instance = this;
        text ??= GetInChildren<CanvasLabel>(inactive: true);
        Hide();
    }
}

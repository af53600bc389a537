/*
 * Shows one line of text that trails the pointer until it is hidden or its target can no longer be
 * seen. A caller sets the text and then calls Show, which places it once; from then on OnFrame
 * moves it through Follow. Hiding only sets the opacity to zero, so the text stays until it is set
 * again.
 */
namespace Selvane;

/// <summary>One line that follows the pointer beside the control it describes. Distances are pixels.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasMiniTooltip : CanvasPart
{
    const float Gap = 5, RoomAtTheRight = 50, PointerWidth = 30;

    public CanvasLabel? description, RichDescription;

    SceneObject? target;
    bool showing;

    public static CanvasMiniTooltip? Instance { get => field.Live(); private set; }

    Vector2 Size => Vector2.Scale(Box.Size, Object.Scale);
    static Vector3 Pointer => SelvaneInputSystemManager.Instance.ScreenPoint;

    public void SetDescription(string text) => (description, RichDescription).WriteOrDisable(text);

    /// <summary>For what a player has written.</summary>
    public void SetPlainDescription(string text)
    {
        SetDescription(text);
        (description, RichDescription).WritePlain(text);
    }

    public void Show(SceneObject? target)
    {
        Get<CanvasGroup>()!.Opacity = 1;
        // Kept on the screen by clamping here; from the next frame Follow changes sides instead.
        Object.Position = new(MathF.Min(Pointer.X + Gap, Screen.Width - Size.X), MathF.Min(Pointer.Y + Gap, Screen.Height - Size.Y), Pointer.Z);
        (description, RichDescription).DrawLast();
        SelvaneUIUtility.BringToFront(Object);
        this.target = target;
        showing = true;
    }

    public void Hide()
    {
        Get<CanvasGroup>()!.Opacity = 0;
        showing = false;
    }

    protected override void OnCreated()
    {
        // A second copy destroys itself, so the first keeps Instance while it lives.
        if (Instance is null) Instance = this;
        else Object.Destroy();
        Hide();
    }

    protected override void OnFrame()
    {
        if (!showing) return;
        if (CanvasTooltip.CanBeSeen(target)) Follow(Pointer, Size);
        else Hide();
    }

    void Follow(Vector3 pointer, Vector2 size)
    {
        // On a screen 1920 wide, with the pointer at 1850 and a width of 100, 1850 + 100 + 50
        // exceeds 1920, so it moves left by 105, to 1745.
        bool isLeft = pointer.X + size.X + RoomAtTheRight > Screen.Width, isBelow = pointer.Y + size.Y + Gap > Screen.Height;
        var across = isLeft ? -(size.X + Gap) : Gap + (isBelow ? PointerWidth : 0);
        Object.Position = pointer + new Vector3(across, isBelow ? -(size.Y + Gap) : Gap);
    }
}

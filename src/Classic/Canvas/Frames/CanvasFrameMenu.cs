namespace Selvane;

/// <summary>The menu of a frame. Of all of them one is open; Escape or a press elsewhere closes it.</summary>
public sealed class CanvasFrameMenu : ListeningComponent, IClickable, IMeaningful
{
    /// <summary>Above the player's target, which Escape clears.</summary>
    const float EscapeOrder = 33000;

    int openedIn = -1;

    public void Open()
    {
        // The second click of a double one would close it again.
        Router.CountOnce();
        openedIn = Clock.Frame;
        SelvaneSettings.Instance?.QmContextMenu(Object);
        Object.Active = true;
    }

    /// <summary>Beside the pointer, and within the screen.</summary>
    public void OpenAt(Vector2 pointer)
    {
        Open();
        var size = Vector2.Scale(Object.Box!.Size, Object.Scale);
        Object.Position = new(Math.Min(pointer.X, Screen.Width - size.X), Math.Max(pointer.Y, size.Y), 0);
    }

    public void Toggle()
    {
        Router.CountOnce();
        if (Object.Active) Close();
        else Open();
    }

    public void Close()
    {
        if (!Object.Active) return;
        Object.Active = false;
        SelvaneSettings.Instance?.QmContextMenu(null);
    }

    /// <summary>A click beside its buttons is none on the frame behind it.</summary>
    public void OnPointerClick(CanvasPointer pointer) { }

    protected override void Listen(Wiring wiring) => wiring.Escape(EscapeOrder, () =>
    {
        Close();
        return true;
    });

    // A press on the frame itself is left to the click that follows. A touchpad may press and let go within the frame in which that opens it.
    protected override void OnFrame()
    {
        if (Clock.Frame == openedIn) return;
        var isPressed = Input.WasPressed(Key.Mouse0) || Input.WasPressed(Key.Mouse1);
        if (isPressed && !Object.Parent!.Holds((Router.Pick(Input.Pointer) as CanvasBox)?.Object)) Close();
    }
}

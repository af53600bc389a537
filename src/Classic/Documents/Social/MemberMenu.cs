namespace Selvane;

/// <summary>The menu of somebody who was clicked, beside the pointer. It goes when something else in its window is pressed, and by Escape.</summary>
sealed class MemberMenu
{
    /// <summary>Before the windows: it lies above them.</summary>
    public const float EscapeOrder = 90;

    readonly Element menu, screen;

    public MemberMenu(Element menu, Element screen, Element window, Wiring wiring)
    {
        this.menu = menu;
        this.screen = screen;
        screen.Add(menu);
        Hide();
        wiring.On<PointerDown>(window, _ => Hide(), Way.Down);
        wiring.Escape(EscapeOrder, () =>
        {
            var wasOpen = menu.IsShown;
            Hide();
            return wasOpen;
        });
    }

    /// <summary>Within the screen.</summary>
    public void Show(string name)
    {
        menu.Need<Label>("member-name").Plain = name;
        menu.Displayed = true;
        var pointer = screen.Panel!.FromScreen(Input.Pointer);
        menu.Schedule.AfterLayout(() =>
        {
            var room = screen.Box.Size - menu.Box.Size;
            menu.Style.Translate = new Vector2(Math.Clamp(pointer.X, 0, Math.Max(0, room.X)), Math.Clamp(pointer.Y, 0, Math.Max(0, room.Y)));
        });
    }

    public void Hide() => menu.Displayed = false;
}

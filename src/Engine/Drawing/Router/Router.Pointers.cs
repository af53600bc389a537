namespace Diya;

public static partial class Router
{
    /// <summary>The mouse or one finger, and the layers that it is busy with.</summary>
    sealed class Pointer
    {
        public InputEvent Last;
        public IUiLayer? Over, Pressed, Holder;
        /// <summary>One bit for each that is down.</summary>
        public int Buttons;
        /// <summary>Pressed on the world, which has it until all buttons are up: no turn of the camera ends in a window.</summary>
        public bool OnWorld;
        /// <summary>Pressed too soon: until it is up again it only points, and the world does not get it either.</summary>
        public bool IsRefused;

        public void Forget(IUiLayer layer)
        {
            if (Over == layer) Over = null;
            if (Pressed == layer) Pressed = null;
            if (Holder == layer) Holder = null;
        }
    }

    static readonly List<Pointer> pointers = [];
    /// <summary>Those that pressed on the UI in this frame.</summary>
    static readonly List<int> pressing = [];

    /// <summary>Gives a layer everything that a pointer does from now on, wherever it is.</summary>
    public static void Hold(int pointer, IUiLayer layer)
    {
        if (Find(pointer) is { } found) found.Holder = layer;
    }

    public static void LetGo(int pointer, IUiLayer layer)
    {
        if (Find(pointer) is { } found && found.Holder == layer) found.Holder = null;
    }

    /// <summary>
    /// Whether any UI has this pointer: it is held, or lies above something that takes it. A press of this frame stays the UI's, even if it
    /// was let go at once and closed the window that it fell on.
    /// </summary>
    public static bool HasPointer(int pointer) =>
        pressing.Contains(pointer) || Find(pointer) is { } found && (found.IsRefused || (found.Holder ?? found.Over) is not null);

    static Pointer? Find(int id)
    {
        foreach (var pointer in pointers)
            if (pointer.Last.Pointer == id) return pointer;
        return null;
    }

    static void RoutePointer(in InputEvent happened)
    {
        var pointer = Find(happened.Pointer);
        if (pointer is null)
        {
            // The end of something whose beginning nobody saw.
            if (happened.Device == PointerDevice.Touch && happened.Kind != InputKind.PointerDown) return;
            pointers.Add(pointer = new());
        }
        pointer.Last = happened;
        var hit = Pick(happened.Position, out var layer);
        Follow(happened, layer, hit);
        switch (happened.Kind)
        {
            case InputKind.PointerDown when pointer is { Buttons: 0, Holder: null } && Refuses(happened):
                pointer.IsRefused = true;
                pointer.Buttons = 1 << happened.Button;
                Input.Spend(Key.Mouse0);
                break;
            case InputKind.PointerDown:
                if (pointer.Buttons == 0) (pointer.Pressed, pointer.OnWorld) = (layer, layer is null && pointer.Holder is null);
                pointer.Buttons |= 1 << happened.Button;
                if (!pointer.OnWorld) pressing.Add(happened.Pointer);
                if (pointer.OnWorld && happened.Button == 0) Keyboard = null;
                break;
            case InputKind.PointerUp: pointer.Buttons &= ~(1 << happened.Button); break;
            case InputKind.PointerCancel: pointer.Buttons = 0; break;
        }

        if (pointer.OnWorld && happened.Kind != InputKind.Wheel) GoOver(pointer, null, null);
        else if (pointer.IsRefused && happened.Kind != InputKind.Wheel) GoOver(pointer, layer, hit);
        else Tell(pointer, happened, layer, hit);

        if (pointer.Buttons != 0 || happened.Kind is not (InputKind.PointerUp or InputKind.PointerCancel)) return;
        // The release is no click on the world either.
        if (pointer.IsRefused) pressing.Add(happened.Pointer);
        pointer.Pressed = null;
        pointer.OnWorld = pointer.IsRefused = false;
        if (happened.Device != PointerDevice.Touch) return;
        GoOver(pointer, null, null);
        pointers.Remove(pointer);
    }

    /// <summary>The mouse is outside of the window: nothing lies below it any more. One that is pressed comes back.</summary>
    static void Leave(int id)
    {
        if (Find(id) is not { Buttons: 0, Holder: null } pointer) return;
        GoOver(pointer, null, null);
        pointers.Remove(pointer);
    }

    static void Tell(Pointer pointer, in InputEvent happened, IUiLayer? layer, object? hit)
    {
        if (pointer.Holder is { } holder)
        {
            holder.OnPointerOver(happened, hit);
            holder.OnPointer(happened, hit);
            return;
        }
        GoOver(pointer, layer, hit);
        if (happened.Kind is InputKind.PointerUp or InputKind.PointerCancel && pointer.Pressed != layer) pointer.Pressed?.OnPointer(happened, null);
        layer?.OnPointer(happened, hit);
    }

    static void GoOver(Pointer pointer, IUiLayer? layer, object? hit)
    {
        var left = pointer.Over;
        pointer.Over = layer;
        if (left != layer) left?.OnPointerOver(pointer.Last, null);
        layer?.OnPointerOver(pointer.Last, hit);
    }

    /// <summary>Windows open and lists scroll under a mouse that rests: what it lies above can change without it.</summary>
    static void LookAgain()
    {
        // In long frames the time of a change would be taken long after it, and presses refused that the player means.
        if (Clock.Frame % 4 != 0 && Clock.UnscaledStep < 0.05) return;
        foreach (var glance in glances) LookAt(glance);
        if (Find(0) is not { Holder: null, OnWorld: false } mouse) return;
        var hit = Pick(mouse.Last.Position, out var layer);
        GoOver(mouse, layer, hit);
    }
}

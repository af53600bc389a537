namespace Diya;

/// <summary>
/// Brings what the player does to the UI: each pointer to the topmost layer below it, keys to the one layer that has the keyboard.
/// What no layer takes is left to the world.
/// </summary>
public static partial class Router
{
    // From the farthest to the nearest.
    static readonly List<IUiLayer> layers = [];

    public static void Add(IUiLayer layer) => layers.Add(layer);

    /// <summary>Puts a layer above all others of its order.</summary>
    public static void Raise(IUiLayer layer)
    {
        if (layers.Remove(layer)) layers.Add(layer);
    }

    public static void Remove(IUiLayer layer)
    {
        if (!layers.Remove(layer)) return;
        foreach (var pointer in pointers) pointer.Forget(layer);
        if (Keyboard == layer) Keyboard = null;
    }

    /// <summary>
    /// The topmost thing of the whole UI at a point of the screen, in pixels from the bottom left; null where the world lies open.
    /// </summary>
    public static object? Pick(Vector2 pixels) => Pick(pixels, out _);

    static object? Pick(Vector2 pixels, out IUiLayer? layer)
    {
        Sort();
        for (var i = layers.Count - 1; i >= 0; i--)
        {
            layer = layers[i];
            if (layer.Pick(pixels) is { } hit) return hit;
        }
        layer = null;
        return null;
    }

    /// <summary>Orders change at any time, but few at once: then this is one walk through the list. Equal ones keep their places.</summary>
    static void Sort()
    {
        for (var i = 1; i < layers.Count; i++)
        {
            var layer = layers[i];
            var at = i;
            for (; at > 0 && layers[at - 1].Order > layer.Order; at--) layers[at] = layers[at - 1];
            layers[at] = layer;
        }
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        layers.Clear();
        pointers.Clear();
        pressing.Clear();
        glances.Clear();
        latest = null;
        escapes.Clear();
        returns.Clear();
        Keyboard = null;
        typedIn = -1;
        KeysLocked = false;
        Engine.Each(FrameStep.Windows, Route);
    }

    static void Route()
    {
        if (IsTyping) typedIn = Clock.Frame;
        taken.Clear();
        pressing.Clear();
        LookAgain();
        var events = Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var happened = events[i];
            try
            {
                switch (happened.Kind)
                {
                    // A quick mouse reports many steps a frame; where it is now is enough.
                    case InputKind.PointerMove when i + 1 < events.Count
                        && events[i + 1] is { Kind: InputKind.PointerMove } next && next.Pointer == happened.Pointer:
                        break;
                    case InputKind.PointerDown or InputKind.PointerMove or InputKind.PointerUp or InputKind.PointerCancel or InputKind.Wheel:
                        RoutePointer(happened);
                        break;
                    case InputKind.PointerGone:
                        Leave(happened.Pointer);
                        break;
                    case InputKind.KeyDown or InputKind.KeyUp or InputKind.Text or InputKind.Composition:
                        RouteKey(happened);
                        break;
                }
            }
            catch (Exception exception)
            {
                Log.Error($"The UI failed to handle {happened.Kind}", exception);
            }
        }
    }
}

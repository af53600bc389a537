namespace Diya;

/// <summary>The mouse or one finger, as the canvases know it. Points are pixels from the bottom left of the screen.</summary>
public sealed partial class CanvasPointer
{
    static readonly List<CanvasPointer> all = [];

    // What it lies on, the innermost first.
    readonly List<SceneObject> entered = [];
    InputEvent last;

    CanvasPointer(int id) => Id = id;

    /// <summary>0 is the mouse.</summary>
    public int Id { get; }

    public Vector2 Position => last.Position;
    public Vector2 PressPosition { get; private set; }

    /// <summary>Since the drag was last told of.</summary>
    public Vector2 Step { get; private set; }

    /// <summary>The one that was pressed last: 0 left, 1 right, 2 middle.</summary>
    public int Button { get; private set; }

    public int Clicks { get; private set; }
    public Modifiers Modifiers => last.Modifiers;

    /// <summary>In notches; positive Y turns towards the player.</summary>
    public Vector2 Wheel => last.Wheel;

    /// <summary>The topmost canvas element below it; null above a document or the world.</summary>
    public SceneObject? Hit { get; private set; }

    /// <summary>False when nothing but the world lies below it.</summary>
    public bool IsOverUi { get; private set; }

    /// <summary>The system has taken it away in the middle of a drag: nothing that it carried was let go on purpose.</summary>
    public bool IsLost { get; private set; }

    /// <summary>The object that is told of the drag from now on. Null ends it without a word.</summary>
    public SceneObject? Dragged { get => field.Live(); set; }

    internal static CanvasPointer Get(int id)
    {
        foreach (var pointer in all)
            if (pointer.Id == id) return pointer;
        all.Add(new(id));
        return all[^1];
    }

    internal static bool AnyIsOver(SceneObject element)
    {
        foreach (var pointer in all)
            if (pointer.entered.Contains(element)) return true;
        return false;
    }

    internal static bool AnyPresses(CanvasControl control)
    {
        foreach (var pointer in all)
            if (pointer.control == control) return true;
        return false;
    }

    internal void GoOver(in InputEvent happened, object? hit)
    {
        last = happened;
        Hit = (hit as CanvasBox)?.Object;
        IsOverUi = hit is not null;
        for (var i = 0; i < entered.Count;)
        {
            var left = entered[i];
            if (!left.Destroyed && left.Holds(Hit))
            {
                i++;
                continue;
            }
            entered.RemoveAt(i);
            Tell<IHoverable>(left, static (one, pointer) => one.OnPointerExit(pointer));
        }

        var place = 0;
        for (var element = Hit; element is not null; element = element.Parent, place++)
        {
            if (entered.Contains(element)) continue;
            entered.Insert(Math.Min(place, entered.Count), element);
            Tell<IHoverable>(element, static (one, pointer) => one.OnPointerEnter(pointer));
        }
    }

    /// <summary>The nearest element at or above one that has a role.</summary>
    static SceneObject? Nearest<T>(SceneObject? element) where T : class
    {
        for (; element is not null; element = element.Parent)
        {
            foreach (var part in element.Components)
                if (part is T && part.IsActive) return element;
        }
        return null;
    }

    void Tell<T>(SceneObject? element, Action<T, CanvasPointer> tell) where T : class
    {
        if (element is not { ActiveInTree: true } || element.Get<T>() is null) return;
        foreach (var part in element.Components.ToArray())
            if (part is T && part.IsActive) part.Guard(one => tell((T)(object)one, this));
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => all.Clear();
}

namespace Diya;

[Flags]
public enum ControlStates { None = 0, Highlighted = 1, Pressed = 2, Disabled = 4, Focused = 8, On = 16 }

/// <summary>
/// Buttons, fields, sliders and whatever else the player works with. A control tints one graphic for its state; those below it change by their
/// <see cref="CanvasStateLook"/>.
/// </summary>
public abstract class CanvasControl : CanvasPart
{
    public bool Interactable { get; set; } = true;

    /// <summary>The graphic that is tinted; the one on its own object when not set.</summary>
    public CanvasGraphic? Target { get => field ?? Get<CanvasGraphic>(); set; }

    public Colour NormalColour { get; set; } = Colour.White;
    public Colour HighlightedColour { get; set; } = Colour.White;
    public Colour PressedColour { get; set; } = Colour.White;
    public Colour DisabledColour { get; set; } = Colour.White;

    /// <summary>Active and interactable, and not locked by a group.</summary>
    public bool IsUsable => IsActive && Interactable && Groups.Of(Object).Interactable;

    public ControlStates States => StatesWithin(Groups.Of(Object).Interactable);

    /// <summary>It follows the pointer from the first pixel on, not only when a press has become a drag.</summary>
    internal virtual bool DragsAtOnce => false;

    private protected virtual ControlStates OwnStates => default;

    /// <summary>Makes it the selected element; a field begins to take keys.</summary>
    public void Select() => CanvasFocus.Selected = Object;

    /// <summary>The left button went down on it. The press goes on to the window around it, which comes to the front.</summary>
    internal virtual void Press(CanvasPointer pointer) { }

    /// <summary>Called for each frame in which it can be seen.</summary>
    internal ControlStates Show(bool isUnlocked)
    {
        var states = StatesWithin(isUnlocked);
        Target?.StateTint = (states & ControlStates.Disabled) != 0 ? DisabledColour
            : (states & ControlStates.Pressed) != 0 ? PressedColour
            : (states & ControlStates.Highlighted) != 0 ? HighlightedColour
            : NormalColour;
        return states;
    }

    ControlStates StatesWithin(bool isUnlocked)
    {
        if (!Interactable || !isUnlocked) return OwnStates | ControlStates.Disabled;
        var isOver = CanvasPointer.AnyIsOver(Object);
        var isPressed = CanvasPointer.AnyPresses(this) && (isOver || DragsAtOnce);
        return OwnStates | (isOver ? ControlStates.Highlighted : 0) | (isPressed ? ControlStates.Pressed : 0);
    }
}

namespace Diya;

/// <summary>The player or the game gave a control another value.</summary>
public sealed class ValueChange<T> : UiEvent
{
    public T Previous { get; set; } = default!;
    public T Value { get; set; } = default!;

    public static ValueChange<T> Of(T previous, T value)
    {
        var change = Take<ValueChange<T>>();
        change.Previous = previous;
        change.Value = value;
        return change;
    }
}

/// <summary>A text element shows another text.</summary>
public sealed class TextChange : UiEvent
{
    public string Previous { get; set; } = "";
    public string Text { get; set; } = "";
}

/// <summary>A link in a text was clicked.</summary>
public sealed class LinkClick : UiEvent
{
    /// <summary>The address that the text's tag gives, such as "item#12".</summary>
    public string Link { get; set; } = "";
}

/// <summary>An event for the element itself alone.</summary>
public abstract class OwnEvent : UiEvent
{
    protected override void Begin() => GoesDown = GoesUp = false;
}

/// <summary>The layout gave the element another place or size.</summary>
public sealed class GeometryChange : OwnEvent
{
    public Rect Previous { get; set; }
    public Rect Place { get; set; }
}

/// <summary>The element is part of a panel now.</summary>
public sealed class Attach : OwnEvent
{
    public Panel? Panel { get; set; }
}

/// <summary>The element left its panel.</summary>
public sealed class Detach : OwnEvent
{
    public Panel? Panel { get; set; }
}

/// <summary>The element's style was worked out anew; custom properties can be read.</summary>
public sealed class StyleChange : OwnEvent;

/// <summary>A style property has reached the end of its transition.</summary>
public sealed class TransitionEnd : UiEvent
{
    public string Property { get; set; } = "";
}

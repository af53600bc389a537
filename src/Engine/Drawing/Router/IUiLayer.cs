namespace Diya;

/// <summary>One layer of UI between the player and the world: a panel of documents, or a canvas.</summary>
public interface IUiLayer
{
    /// <summary>A higher one lies nearer to the player; of equal ones the later.</summary>
    float Order { get; }

    /// <summary>Whether keys write text here now, so that no hotkey may have them.</summary>
    bool IsTyping { get; }

    /// <summary>The topmost thing that takes the pointer at a point of the screen, in pixels from the bottom left; null lets it through.</summary>
    object? Pick(Vector2 pixels);

    /// <summary>
    /// What a press on a hit means as a whole: the window, card or question around it, or what that asks now. Null for all that stays in its place
    /// around the view, and for things whose coming and going surprises nobody.
    /// </summary>
    object? MeaningOf(object hit);

    /// <summary>
    /// A pointer did something above <paramref name="hit"/>, or while this layer holds it; then the hit may be missing or belong to another layer.
    /// A layer on which a pointer was pressed also hears of its release elsewhere, without a hit.
    /// </summary>
    void OnPointer(in InputEvent happened, object? hit);

    /// <summary>
    /// Tells what lies below a pointer now, before anything it does and when the UI may have moved below it; null when it has left this layer.
    /// </summary>
    void OnPointerOver(in InputEvent happened, object? hit);

    /// <summary>A key or text while this layer has the keyboard. True when it made use of it.</summary>
    bool OnKey(in InputEvent happened);

    /// <summary>Gives the keyboard to the first thing that takes it around a hit, or to the last one. False when there is none.</summary>
    bool TakeKeyboard(object hit, bool last);

    /// <summary>Another layer has the keyboard now, or the world.</summary>
    void OnKeyboardLost();
}

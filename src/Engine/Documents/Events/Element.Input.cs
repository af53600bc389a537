using System.Diagnostics.CodeAnalysis;

namespace Diya;

public partial class Element
{
    /// <summary>
    /// Has everything that a pointer does sent to this element, wherever it goes, until it is let go or <see cref="ReleaseCapture"/> is
    /// called.
    /// </summary>
    public void Capture(int pointer) => DocumentPointer.Get(pointer).Hold(this);
    public void ReleaseCapture(int pointer) => DocumentPointer.Get(pointer).LetGo(this);
    public bool HasCapture(int pointer) => DocumentPointer.Get(pointer).IsHeldBy(this);

    /// <summary>Whether the mouse or a finger is down on this element or a part of it, and may yet click there.</summary>
    public bool IsPressed => DocumentPointer.IsAnyDownOn(this);

    /// <summary>Gives this element the keyboard; the game's hotkeys rest while it writes text.</summary>
    public void Focus() => KeyboardFocus.Move(this);

    /// <summary>Gives the keyboard away, when this element or a part of it has it.</summary>
    public void Blur()
    {
        if (HasFocus) KeyboardFocus.Move(null);
    }

    public bool HasFocus => KeyboardFocus.Element is { } focused && (focused == this || focused == FocusTarget);

    /// <summary>A press here, or on something below that takes no keyboard itself, leaves the keyboard with who has it.</summary>
    public bool KeepsFocus { get; set; }

    /// <summary>
    /// What a press here, or on a part of it, means to the player: set it where that can change below a resting pointer, as what a question asks. A
    /// press that comes too soon after such a change does nothing. Equal values mean the same.
    /// </summary>
    public object? Meaning { get; set; }

    /// <summary>Tells which elements come and go over others, as windows do. Each of them means itself.</summary>
    public static Func<Element, bool>? IsWindow { get; set; }

    internal bool IsDisabled => (States & ElementStates.Disabled) != 0;

    /// <summary>Whether the player can do anything with it: it is in a panel, enabled, and neither it nor anything above it is hidden.</summary>
    [MemberNotNullWhen(true, nameof(Panel))]
    internal bool IsUsable => Panel is not null && !IsDisabled && Now.Visibility != Visibility.Hidden && IsDisplayedInTree;

    /// <summary>The part that has the keyboard for this element.</summary>
    protected internal virtual Element FocusTarget => this;

    /// <summary>Whether keys write text here.</summary>
    internal virtual bool WritesText => false;

    /// <summary>Whether a press does something by itself, as on a button.</summary>
    internal virtual bool IsPressable => false;

    /// <summary>Does what a press does.</summary>
    internal virtual void Press() { }

    partial void Attached(Panel panel)
    {
        if (Parent is null) PanelInput.Open(panel);
        if (!IsHeard<Attach>()) return;
        var attach = UiEvent.Take<Attach>();
        attach.Panel = panel;
        Send(attach);
    }

    partial void Detached(Panel panel)
    {
        DocumentPointer.Forget(this, panel);
        KeyboardFocus.Forget(this, panel);
        if (IsHeard<Detach>())
        {
            var detach = UiEvent.Take<Detach>();
            detach.Panel = panel;
            Send(detach);
        }
        if (this == panel.Root) PanelInput.Close(panel);
    }

    partial void GeometryChanged(Rect before, Rect now)
    {
        if (!IsHeard<GeometryChange>()) return;
        var change = UiEvent.Take<GeometryChange>();
        change.Previous = before;
        change.Place = now;
        Send(change);
    }

    partial void StyleResolved()
    {
        if (IsHeard<StyleChange>()) Send(UiEvent.Take<StyleChange>());
    }

    partial void TransitionEnded(string property)
    {
        var end = UiEvent.Take<TransitionEnd>();
        end.Property = property;
        Send(end);
    }
}

/*
 * Holds the position of one choice and shows its text in the caption. Pointer and keys lead to
 * Press or Respond, which open a DropDownList, move its mark, or change the value. The open list
 * calls back into Choose and Close, and the list field alone tells whether it is open. Every new
 * value passes through Limit before it is shown.
 */
namespace Diya;

/// <summary>One of several choices, taken from a list that opens below the control. The value is the choice's position; -1 is none.</summary>
public class DropDown : Control<int>
{
    public const string ClassName = "drop-down";
    IReadOnlyList<string> choices = [];
    DropDownList? list;

    public DropDown() : base(-1)
    {
        Classes.Add(ClassName);
        Focusable = true;
        AddInner(Caption);
        AddInner(Arrow);
        On<Detach>(_ => Close());
    }

    public Label Caption { get; } = Part(new Label(), "drop-down__text");
    public Element Arrow { get; } = Part(new Element(), "drop-down__arrow");

    public IReadOnlyList<string> Choices
    {
        get => choices;
        set
        {
            choices = value;
            // An open list has built its rows from the old choices, so it must go.
            Close();
            // Limits the old position to the new choices and renews the caption: position 4 among
            // three choices becomes -1. Listeners of ValueChange are not told.
            SetSilently(Value);
        }
    }

    // Comes after the choices, since layout documents set attributes in this order.
    public override int Value { get => base.Value; set => base.Value = value; }

    /// <summary>The text of the chosen one; null for none.</summary>
    public string? Choice => Value >= 0 ? choices[Value] : null;

    /// <summary>Shown while nothing is chosen.</summary>
    public string Placeholder { get; set => Show(field = value); } = "";

    public bool IsOpen => list is not null;

    /// <summary>
    /// Choice indexes without a check of its upper bound and relies on this range.
    /// </summary>
    protected override int Limit(int value) => value >= 0 && value < choices.Count ? value : -1;
    protected override void ShowValue() => Show(Placeholder);

    void Show(string placeholder)
    {
        Caption.Text = Choice ?? placeholder;
        Classes.Set("drop-down--empty", Choice is null);
    }

    public void Open()
    {
        if (IsOpen || choices.Count == 0 || Panel is null) return;
        // The list's constructor puts itself into the document, so nothing has to be added here.
        list = new(this);
        Classes.Add("drop-down--open");
        Router.OnEscape(Panel.Order, CloseByEscape);
    }

    public void Close()
    {
        if (list is not { } last) return;
        // Forgotten before it is removed, so that a Close called during the removal returns at
        // once.
        list = null;
        Classes.Remove("drop-down--open");
        Router.OffEscape(CloseByEscape);
        last.RemoveFromParent();
    }

    bool CloseByEscape()
    {
        // Read before closing, since the result says whether there was a list to close.
        var open = IsOpen;
        Close();
        return open;
    }

    internal void Choose(int index)
    {
        Close();
        Value = index;
    }

    internal override bool IsPressable => true;

    internal override void Press()
    {
        if (IsOpen) Close();
        else Open();
    }

    protected internal override void Respond(UiEvent happened)
    {
        // Events that rise from inner parts are ignored, except Submit.
        if (happened.Target != this && happened is not Submit) return;
        switch (happened)
        {
            case FocusOut: Close(); break;
            // Only while the list is open; otherwise these keys fall through to the default case.
            case KeyDown { Key: Key.Return or Key.KeypadEnter or Key.Space, Repeated: false } when list is not null:
                Choose(list.Marked);
                happened.Prevent();
                break;
            case KeyDown { Key: Key.UpArrow or Key.DownArrow } key:
                var step = key.Key == Key.UpArrow ? -1 : 1;
                // In an open list only the mark moves, and the value waits for Choose. When
                // closed, the value changes at once: from -1, either arrow gives 0.
                if (list is not null) list.Mark(list.Marked + step);
                else if (choices.Count > 0) Value = Math.Clamp(Value + step, 0, choices.Count - 1);
                happened.Prevent();
                break;
            default: Pressing.ByKey(this, happened); break;
        }
    }
}

namespace Diya;

/// <summary>
/// One box of a document: it has a name, classes that style sheets speak of, children, and a place that the layout gives it.
/// It works detached too: build, style and fill it before it is added to a panel.
/// </summary>
public partial class Element
{
    string name = "";
    bool enabled = true;

    public Element() => Classes = new(this);

    /// <summary>Not unique and often empty; letters' case counts.</summary>
    public string Name
    {
        get => name;
        set
        {
            if (name == value) return;
            MarkMatching("#" + name);
            name = value;
            MarkMatching("#" + name);
        }
    }

    public Classes Classes { get; }

    /// <summary>Whatever the game wants to find again at this element.</summary>
    public object? UserData { get; set; }

    /// <summary>Where the shown data comes from, such as "Portrait/Health"; for code that fills elements by their key.</summary>
    public string ViewKey { get; set; } = "";

    /// <summary>A few plain words that show when the mouse rests on the element, also on a disabled one.</summary>
    public string Tooltip { get; set; } = "";

    /// <summary>The pointer passes through to what lies behind; children still take it.</summary>
    public bool IgnoresPointer { get; set; }

    /// <summary>The pointer passes through it and through all below it, which look as they did: for what is on its way out.</summary>
    public bool IsInert { get; set; }

    /// <summary>Takes the keyboard when it is pressed or reached by the Tab key.</summary>
    public bool Focusable { get; set; }

    /// <summary>A disabled element, and all below it, takes no input and has the state "disabled".</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            RefreshDisabledState();
        }
    }

    /// <summary>False takes the element out of sight and out of the layout, true brings it back, whatever the sheets say.</summary>
    public bool Displayed
    {
        get => (Style.Display ?? Now.Display) != Display.None;
        set => Style.Display = value ? Display.Flex : Display.None;
    }

    public bool EnabledInTree => enabled && (Parent?.EnabledInTree ?? true);

    /// <summary>The states that style sheets call <c>:hover</c>, <c>:pressed</c>, <c>:focus</c> and <c>:disabled</c>.</summary>
    public ElementStates States { get; private set; }

    internal void SetState(ElementStates state, bool on)
    {
        var next = on ? States | state : States & ~state;
        if (next == States) return;
        States = next;
        MarkMatching(state);
    }

    void RefreshDisabledState()
    {
        var isDisabled = !enabled || Parent is { } parent && (parent.States & ElementStates.Disabled) != 0;
        // What is below follows from this state and its own.
        if (isDisabled == ((States & ElementStates.Disabled) != 0)) return;
        SetState(ElementStates.Disabled, isDisabled);
        foreach (var child in Inner) child.RefreshDisabledState();
    }

    public override string ToString() =>
        $"{GetType().Name}{(name.Length > 0 ? $" \"{name}\"" : "")}{string.Concat(Classes.Select(one => "." + one))}";
}

[Flags]
public enum ElementStates : byte { None = 0, Hover = 1, Pressed = 2, Focus = 4, Disabled = 8, FocusRing = 16, Empty = 32 }

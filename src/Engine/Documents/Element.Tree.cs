namespace Diya;

// Parents and children. A control that brings parts of its own keeps them as inner children and names the one that holds what others add.
public partial class Element
{
    internal readonly List<Element> Inner = [];

    public Element? Parent { get; private set; }

    /// <summary>The panel this element is shown in; null while it is detached.</summary>
    public Panel? Panel { get; private set; }

    /// <summary>Where children go that are added from outside; a scroll view names its content here.</summary>
    public virtual Element Content => this;

    /// <summary>In drawing order: later ones lie on top.</summary>
    public IReadOnlyList<Element> Children => Content.Inner;

    /// <summary>All direct children, also the parts that a control made for itself.</summary>
    public IReadOnlyList<Element> InnerChildren => Inner;

    public void Add(Element child) => Content.InsertInner(Content.Inner.Count, child);
    public void Insert(int index, Element child) => Content.InsertInner(index, child);
    public void Remove(Element child) => Content.RemoveInner(child);
    public void Clear() => Content.ClearInner();

    /// <summary>
    /// A layout document has made this element with its attributes and all that stands in it: the moment to build parts of one's own.
    /// </summary>
    protected internal virtual void OnLoaded() { }

    protected void AddInner(Element child) => InsertInner(Inner.Count, child);

    void InsertInner(int index, Element child)
    {
        if (child.Parent == this)
        {
            child.MoveTo(Inner.IndexOf(child) < index ? index - 1 : index);
            return;
        }
        for (var above = this; above is not null; above = above.Parent)
            if (above == child) throw new InvalidOperationException($"{child} cannot hang below itself.");
        child.RemoveFromParent();
        Inner.Insert(Math.Clamp(index, 0, Inner.Count), child);
        child.Parent = this;
        child.Enter(Panel);
        MarkLayout();
    }

    void RemoveInner(Element child)
    {
        if (child.Parent != this) return;
        child.DisturbAll();
        Inner.Remove(child);
        child.Parent = null;
        child.Enter(null);
        MarkLayout();
    }

    void ClearInner()
    {
        while (Inner.Count > 0) RemoveInner(Inner[^1]);
    }

    public void RemoveFromParent() => Parent?.RemoveInner(this);

    public int IndexInParent => Parent?.Inner.IndexOf(this) ?? -1;

    public void BringToFront() => MoveTo(int.MaxValue);
    public void SendToBack() => MoveTo(0);

    void MoveTo(int index)
    {
        if (Parent is not { } parent) return;
        index = Math.Clamp(index, 0, parent.Inner.Count - 1);
        if (parent.Inner[index] == this) return;
        DisturbAll();
        parent.Inner.Remove(this);
        parent.Inner.Insert(index, this);
        parent.MarkLayout();
    }

    /// <summary>The topmost element above this one, or itself.</summary>
    public Element Topmost => Parent?.Topmost ?? this;

    /// <summary>The way from this element up to the topmost.</summary>
    public IEnumerable<Element> SelfAndAncestors
    {
        get
        {
            for (var element = this; element is not null; element = element.Parent) yield return element;
        }
    }

    /// <summary>Whether the other element is this one or lies below it.</summary>
    public bool Holds(Element? other)
    {
        for (; other is not null; other = other.Parent)
            if (other == this) return true;
        return false;
    }

    void Enter(Panel? panel)
    {
        RefreshDisabledState();
        if (Panel == panel) return;
        if (Panel is { } left)
        {
            EndStyles(left);
            schedule?.Rest();
            Panel = null;
            Detached(left);
        }
        Panel = panel;
        if (panel is not null)
        {
            BeginStyles();
            EnterPanel();
            schedule?.GoOn();
            Attached(panel);
        }
        foreach (var child in Inner.ToArray())
            if (child.Parent == this) child.Enter(panel);
    }

    /// <summary>It is part of a panel now, and everything above it as well.</summary>
    private protected virtual void EnterPanel() { }

    internal void BecomeRootOf(Panel panel) => Enter(panel);
    internal void LeavePanel() => Enter(null);
}

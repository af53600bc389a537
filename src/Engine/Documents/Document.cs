namespace Diya;

/// <summary>
/// Shows a layout on a panel while it is enabled. Each enabling builds a fresh tree, each disabling removes it, so that whoever fills the
/// tree wires its listeners anew.
/// </summary>
public sealed class Document : Component
{
    Element? root;
    Panel? own;

    /// <summary>A document has built a fresh tree, whose top is told: for what is to be alike in all documents.</summary>
    public static event Action<Element>? Built;

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => Built = null;

    public Layout? Layout
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (root is null) return;
            Remove();
            Build();
        }
    }

    /// <summary>The surface that shows the document; nobody sees it without one. Another panel takes the tree over as it is.</summary>
    public Panel? Panel
    {
        get;
        set
        {
            if (field == value) return;
            field?.Hide(this);
            field = value;
            if (root is not null) field?.Show(this);
        }
    }

    /// <summary>
    /// Moves the document to a copy of its panel, at a height of its own. The copy has the panel's name with a label behind it, "Windows
    /// (Trade)", and goes with the document.
    /// </summary>
    public void TakeOwnPanel(string label, float order)
    {
        if (Panel is not { } shared) return;
        var last = own;
        own = shared.Copy($"{shared.Name} ({label})");
        own.Order = order;
        Panel = own;
        last?.Destroy();
    }

    /// <summary>Among the documents of one panel; higher ones lie on top, of equal ones the later.</summary>
    public float Order
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (root is not null) Panel?.Show(this);
        }
    }

    /// <summary>Goes above the documents and panels of equal order.</summary>
    public void BringToFront()
    {
        if (root is not null) Panel?.Show(this);
    }

    /// <summary>The top of this document's own tree; null while it is not shown.</summary>
    public Element? Root
    {
        get
        {
            // Another component of the same object may ask before this one was told that it is enabled.
            if (root is null && IsActive) Build();
            return root;
        }
    }

    protected internal override void OnEnabled()
    {
        if (root is null) Build();
    }

    protected internal override void OnDisabled() => Remove();
    protected internal override void OnDestroyed() => own?.Destroy();

    void Build()
    {
        root = Layout?.Create() ?? new Element();
        root.Classes.Add("document");
        root.IgnoresPointer = true;
        Built?.Invoke(root);
        Panel?.Show(this);
    }

    void Remove()
    {
        Panel?.Hide(this);
        root = null;
    }
}

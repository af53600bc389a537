namespace Diya;

/// <summary>Shows a layout on a panel while it is enabled. Each enabling builds a fresh tree, each disabling removes it.</summary>
[Order(-1000)]
public sealed class Document : Component
{
    Element? root;
    float order;

    public Layout? Layout { get; set; }
    public Panel? Panel { get; set; }

    /// <summary>Among the documents of one panel; higher ones lie on top.</summary>
    public float Order
    {
        get => order;
        set => order = value;
    }

    /// <summary>The top of this document's own tree; null while it is not shown.</summary>
    public Element? Root
    {
        get
        {
            if (root is null && IsActive) Build();
            return root;
        }
    }

    protected internal override void OnEnabled()
    {
        if (root is null) Build();
    }

    protected internal override void OnDisabled()
    {
        root?.RemoveFromParent();
        root = null;
    }

    void Build()
    {
        root = Layout?.Create() ?? new();
        Panel?.Root.Add(root);
    }
}

namespace Selvane;

// Under the pointer it lights up, and a click harvests it.
public sealed partial class ResourceNode : IPointerTarget
{
    public bool highlight = true;
    public Colour highlightColour = new(0, 1, 1);
    /// <summary>Which colour of its materials shines.</summary>
    public string highlightParam = Highlighting.Tint;
    /// <summary>It stays lit when the pointer leaves.</summary>
    public bool selected;

    bool mouseOver;

    public void Highlight()
    {
        if (highlight) Highlighting.Show(Object, highlightColour, highlightParam);
    }

    public void ResetHighlight()
    {
        if (highlight) Highlighting.Show(Object, null, highlightParam);
    }

    void IPointerTarget.OnPointerOver()
    {
        if (mouseOver || !Active) return;
        mouseOver = true;
        if (Get<SelvaneNode>() is { } node) SelvaneCursor.Instance?.SetMouseOverObject(node, cursorIcon, maxDistanceInteraction);
        Highlight();
    }

    public void OnPointerLeft()
    {
        if (!mouseOver) return;
        mouseOver = false;
        if (Get<SelvaneNode>() is { } node) SelvaneCursor.Instance?.ClearMouseOverObject(node);
        if (!selected) ResetHighlight();
    }

    /// <summary>Harvests it; a player who walks by clicks does so on arrival.</summary>
    public void OnPointerPressed()
    {
        if (!InteractiveObject.IsAiming && !ClickToMoveTargetableObject.WaitsForRelease(Object)) WorldUse.Press(Object, HarvestResource);
    }

    protected override void OnFrame()
    {
        if (mouseOver && Input.WasPressed(Key.Mouse1) && !SelvaneCursor.PointsAtUI) HarvestResource();
    }

    protected override void OnDisabled() => OnPointerLeft();
}

namespace Selvane;

/// <summary>The picture that the pointer has while it is over a thing with uses of its own.</summary>
/// <param name="reach">From further off the picture is dimmed; in metres.</param>
sealed class HoverPicture(Component thing, float reach = 4)
{
    public bool IsOver { get; private set; }

    public void Show(Texture? picture)
    {
        if (!IsOver) SelvaneCursor.Instance?.SetMouseOverObject(thing.Object.GetOrAdd<SelvaneNode>(), picture, reach);
        IsOver = true;
    }

    public void Hide()
    {
        if (!IsOver) return;
        IsOver = false;
        if (thing.Get<SelvaneNode>() is { } node) SelvaneCursor.Instance?.ClearMouseOverObject(node);
    }
}

namespace Selvane;

// Keeps the labels over their drops, and off each other.
public sealed partial class GroundLootManager
{
    /// <summary>In layout units from the top: there the target has its bar, and a boss leaves more than would fit below it.</summary>
    const float TargetBar = 190;

    /// <summary>The parent of the labels; without it drops have none.</summary>
    public Element? uiItemCanvas;

    readonly LabelStack stack = new();
    // The labels that want to be seen with the places that they wish for, now and in the pass before.
    List<(UISelvaneGroundItemDisplay Label, Rect Wish)> wishes = [], lastWishes = [];

    // After the camera has moved, or labels would trail behind their drops.
    protected override void OnLateFrame()
    {
        if (!settings.useCoroutineToCheckLabels) CheckPositionsOfLabels();
    }

    public void CheckPositionsOfLabels()
    {
        (wishes, lastWishes) = (lastWishes, wishes);
        wishes.Clear();
        if (itemsSpawned.Count == 0 || Camera.Main is not { } camera) return;
        PlaceCanvasLabels(camera);
        if (uiItemCanvas is null) return;
        var screen = new Rect(0, 0, uiItemCanvas.Place.Width, uiItemCanvas.Place.Height);
        foreach (var display in itemsSpawned.Values)
        {
            if (display.Live()?.uiElementItem is not { IsShown: true } label) continue;
            if (WishOf(label, camera.WorldToViewport(display.getPointPosition()), screen) is { } wish) wishes.Add((label, wish));
            else label.PlaceAt(null);
        }
        if (!WishesHaveChanged()) return;
        stack.Begin(Rect.FromEdges(0, TargetBar, screen.Width, screen.Height));
        foreach (var (label, wish) in wishes) label.PlaceAt(stack.Add(wish));
    }

    void AddLabel(GroundItemDisplay display)
    {
        AddCanvasLabel(display);
        if (uiItemCanvas is null || settings.uiElementItemPrefab is not { } layout) return;
        display.uiElementItem = new(layout.Create(), display);
        uiItemCanvas.Add(display.uiElementItem.m_Root);
    }

    /// <summary>Null for a label that has no size yet, is out of view, or behind the camera, where it would appear mirrored.</summary>
    static Rect? WishOf(UISelvaneGroundItemDisplay label, Vector3 inView, Rect screen)
    {
        var (width, height) = (label.m_Root.Place.Width, label.m_Root.Place.Height);
        if (inView.Z <= 0 || !(width > 0)) return null;
        // In whole units, so that a camera that only breathes moves nothing.
        var left = MathF.Round(inView.X * screen.Width - width / 2);
        var top = MathF.Round((1 - inView.Y) * screen.Height - height / 2);
        var wish = new Rect(left, top, width, height);
        return wish.Overlaps(screen) ? wish : null;
    }

    bool WishesHaveChanged()
    {
        if (wishes.Count != lastWishes.Count) return true;
        for (var i = 0; i < wishes.Count; i++)
            if (wishes[i] != lastWishes[i]) return true;
        return false;
    }
}

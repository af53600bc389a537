namespace Selvane;

// The same for the labels on a canvas, where a label that would cover another rises by its own height.
public sealed partial class GroundLootManager
{
    const float CanvasLabelGap = 5;

    /// <summary>Where the label of a drop behind the camera waits: it would appear mirrored.</summary>
    static readonly Vector2 outOfSight = new(-10_000, -10_000);

    /// <summary>The parent of the canvas labels; without it drops have none.</summary>
    public SceneObject? itemCanvas;

    readonly List<CanvasBox> placedLabels = [];

    public static bool CheckOverlap(CanvasBox? rectA, CanvasBox? rectB) => rectA is not null && rectB is not null
        && Around(rectA).Overlaps(Around(rectB));

    static Rect Around(CanvasBox label) => label.Rect.Moved(label.Object.LocalPosition);

    void AddCanvasLabel(GroundItemDisplay display)
    {
        if (itemCanvas.Live() is not { } holder || settings.itemUiPrefab is not { } template) return;
        display.uiElement = template.Make(holder).Get<GroundItemDisplayCanvas>();
        display.uiElement?.groundItemDisplay = display;
    }

    void PlaceCanvasLabels(Camera camera)
    {
        placedLabels.Clear();
        foreach (var display in itemsSpawned.Values)
        {
            if (display.Live()?.uiElement.Live() is not { IsActive: true, text.Enabled: true, Box: var label }) continue;
            var anchor = camera.WorldToScreen(display.getPointPosition());
            label.Object.Position = anchor.Z > 0 ? (Vector2)anchor : outOfSight;
            if (anchor.Z <= 0) continue;
            RaiseAboveOthers(label);
            placedLabels.Add(label);
        }
    }

    /// <summary>It only ever rises, so it passes each of the others once at most.</summary>
    void RaiseAboveOthers(CanvasBox label)
    {
        var rises = 0;
        for (var i = 0; i < placedLabels.Count && rises < placedLabels.Count; i++)
        {
            if (!CheckOverlap(label, placedLabels[i])) continue;
            label.Object.LocalPosition =
                label.Object.LocalPosition with { Y = placedLabels[i].Object.LocalPosition.Y + label.Height + CanvasLabelGap };
            i = -1;
            rises += 1;
        }
    }
}

namespace Qel;

/// <summary>The classes that show the player what is being carried, and which place would take it.</summary>
sealed class DropMarks
{
    public const string Droppable = "droppable", Dragging = "draggable--dragging";
    const string MayDrop = "draggable--can-drop", MayTake = "droppable--can-drop";

    Element? lastDroppable;

    /// <summary>
    /// Looks through what is carried for an element of a class, at or above what lies at a point of the panel.
    /// Without one, <paramref name="droppable"/> is what lies there.
    /// </summary>
    public static bool Find(Element? carried, Vector2 position, string droppableId, out Element? droppable)
    {
        droppable = carried?.Panel?.PickAll(position).Find(hit => !carried.Holds(hit));
        for (var at = droppable; at is not null; at = at.Parent)
        {
            if (!at.Classes.Has(droppableId)) continue;
            droppable = at;
            return true;
        }
        return false;
    }

    public void Show(Element carried, Element? droppable)
    {
        carried.Classes.Set(MayDrop, droppable is not null);
        if (droppable != lastDroppable) lastDroppable?.Classes.Remove(MayTake);
        droppable?.Classes.Add(MayTake);
        lastDroppable = droppable;
    }

    public void Clear(Element carried)
    {
        Show(carried, null);
        carried.Classes.Remove(Dragging);
    }
}

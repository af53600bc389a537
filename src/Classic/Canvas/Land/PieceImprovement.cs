namespace Selvane;

/// <summary>Builds one thing of what was dropped into the selected piece. The icon goes home; the server says what is left.</summary>
static class PieceImprovement
{
    public static void Drop(CanvasPointer pointer)
    {
        if (pointer.Dragged?.Get<CanvasSelvaneActivatable>() is not { Link: null, ActivatableType: ActivatableType.Item,
            item: { } item } icon) return;
        if (icon.Source is not { SlotBehaviour: not DraggableBehaviour.Temporary } || ClaimDesk.Piece is not { } piece) return;
        WorldBuilder.Instance!.ImproveBuildObject(piece.Object, item, 1);
        icon.PreventDiscard();
    }
}

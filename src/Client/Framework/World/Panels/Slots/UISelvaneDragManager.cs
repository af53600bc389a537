using Qel;

namespace Selvane;

/// <summary>Shows what is dragged under the pointer, and offers it to the slot on which it is let go.</summary>
public sealed class UISelvaneDragManager : Component
{
    Element m_Root = null!;
    ActivatableFace face = null!;
    UISelvaneDraggableSlot? source;
    bool beingDragged;

    public static UISelvaneDragManager? Instance { get => field.Live(); private set; }

    Vector2 Pointer => m_Root.Panel!.FromScreen(Input.Pointer);

    public void StartDrag(Activatable? obj, UISelvaneDraggableSlot? source)
    {
        this.source = source;
        face.Show(obj, source);
        SetDragging(true);
    }

    /// <summary>
    /// Only the slot that is seen under the pointer is offered the drop, and only over the open world is the icon thrown away; over
    /// anything else it goes home. Of several calls for one drag only the first does anything.
    /// </summary>
    /// <param name="letGo">In pixels; where the button came up. The pointer may be elsewhere by now.</param>
    public void EndDrag(Vector2? letGo = null)
    {
        if (!beingDragged) return;
        var from = source;
        var below = Router.Pick(letGo ?? Input.Pointer);
        SetDragging(false);
        try
        {
            if (below is null) from?.Discarded();
            else SlotAt(below as Element)?.OnDrop();
        }
        finally
        {
            Forget();
        }
    }

    /// <summary>The icon goes home, wherever the pointer is.</summary>
    public void CancelDrag()
    {
        if (!beingDragged) return;
        SetDragging(false);
        Forget();
    }

    protected override void OnStarted()
    {
        Instance = this;
        m_Root = Get<Document>()!.Root!.Need("root-item");
        m_Root.IsInert = true;
        face = new(m_Root, static seconds => $"{seconds}");
        SetDragging(false);
    }

    // Late, so that the icon itself is the first to hear of the release.
    protected override void OnLateFrame()
    {
        if (!beingDragged) return;
        var size = m_Root.Box.Size;
        var room = m_Root.Parent!.Box.Size;
        var corner = Pointer - size / 2;
        m_Root.Style.Translate = new Vector2(MathF.Max(0, MathF.Min(corner.X, room.X - size.X)), MathF.Max(0, MathF.Min(corner.Y, room.Y - size.Y)));
        if (!Input.IsHeld(Key.Mouse0)) EndDrag();
    }

    protected override void OnDestroyed() => DragDropManager.CurrentlyDraggedObject = null;

    /// <summary>A slot is an element itself, or the data of the one that shows it.</summary>
    static UISelvaneDraggableSlot? SlotAt(Element? element) =>
        element?.SelfAndAncestors.Select(at => at.UserData as UISelvaneDraggableSlot ?? at as UISelvaneDraggableSlot)
            .FirstOrDefault(slot => slot is not null);

    void Forget()
    {
        DragDropManager.CurrentlyDraggedObject?.Show();
        face.Show(null, null);
        source = null;
        DragDropManager.CurrentlyDraggedObject = null;
    }

    void SetDragging(bool now)
    {
        beingDragged = now;
        // It keeps its room, so that its size is known in the first frame.
        m_Root.Style.Visibility = now ? Visibility.Visible : Visibility.Hidden;
        SelvaneCursor.Instance?.CanvasIconBeingDragged = now;
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/drag", DocumentUi.Dragged);
        owner.Add<UISelvaneDragManager>();
    }
}

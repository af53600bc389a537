using Qel;

namespace Selvane;

/// <summary>Shows what is dragged under the pointer, and offers it to the slots on which it is let go.</summary>
public sealed class UISelvaneDragManager : Component
{
    /// <summary>Above windows and cards.</summary>
    const float Order = 70;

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

    /// <summary>Whether any slot was offered the drop. Of several calls for one drag only the first does anything.</summary>
    public bool EndDrag()
    {
        if (!beingDragged) return false;
        SetDragging(false);
        DragDropManager.CurrentlyDraggedObject?.Show();
        try
        {
            var below = SelvaneSettings.Instance?.getAllElement(Pointer.X, Pointer.Y) ?? [];
            var slots = below.Select(element => element.UserData ?? element).OfType<UISelvaneDraggableSlot>().Distinct().ToList();
            foreach (var slot in slots) slot.OnDrop();
            if (slots.Count == 0) source?.Discarded();
            return slots.Count > 0;
        }
        finally
        {
            face.Show(null, null);
            (source, DragDropManager.CurrentlyDraggedObject) = (null, null);
        }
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
        var (size, room) = (m_Root.Box.Size, m_Root.Parent!.Box.Size);
        var corner = Pointer - size / 2;
        m_Root.Style.Translate = new Vector2(MathF.Max(0, MathF.Min(corner.X, room.X - size.X)), MathF.Max(0, MathF.Min(corner.Y, room.Y - size.Y)));
        if (!Input.IsHeld(Key.Mouse0)) EndDrag();
    }

    protected override void OnDestroyed() => DragDropManager.CurrentlyDraggedObject = null;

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
        WindowPanel.Show(owner, "framework/drag", "Drag", Order);
        owner.Add<UISelvaneDragManager>();
    }
}

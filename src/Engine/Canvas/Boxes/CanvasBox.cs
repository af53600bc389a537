namespace Diya;

/// <summary>
/// The rectangle that makes a scene object an element of a canvas. Y grows upwards. Its size is what its anchors span of the parent plus
/// an offset; its anchored position and the local and world positions of its object are three views of where its pivot is.
/// </summary>
public sealed partial class CanvasBox : Component
{
    static readonly Vector2 middle = new(0.5f, 0.5f);

    Vector2 lower = middle, upper = middle, pivot = middle, offset = new(100, 100), size = new(100, 100);
    Vector2 anchored, anchorPoint;

    // What this box last made of its object's position. When that is another one now, somebody has moved the object itself.
    Vector2 placed;

    /// <summary>After its size has changed.</summary>
    public event Action? Resized;

    /// <summary>In shares of the parent, from its bottom left.</summary>
    public Vector2 LowerAnchor { get => lower; set => Change(ref lower, value); }

    public Vector2 UpperAnchor { get => upper; set => Change(ref upper, value); }

    /// <summary>The point that its position speaks of and that it turns about, in shares of itself.</summary>
    public Vector2 Pivot { get => pivot; set => Change(ref pivot, value); }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            Settle();
            TakeUpMove();
            return anchored;
        }
        set => Change(ref anchored, value);
    }

    /// <summary>How much larger it is than what its anchors span: with equal anchors, its size.</summary>
    public Vector2 SizeOffset
    {
        get
        {
            Settle();
            return offset;
        }
        set => Change(ref offset, value);
    }

    /// <summary>Never negative. Setting it changes the offset and leaves the anchors alone.</summary>
    public Vector2 Size
    {
        get
        {
            Settle();
            return size;
        }
        set => SizeOffset = value - Span;
    }

    public float Width { get => Size.X; set => SizeOffset = new(value - Span.X, offset.Y); }
    public float Height { get => Size.Y; set => SizeOffset = new(offset.X, value - Span.Y); }

    /// <summary>In its own units, from its pivot. As Y grows upwards, the rectangle's <see cref="Rect.Bottom"/> is its upper edge.</summary>
    public Rect Rect
    {
        get
        {
            Settle();
            return Area;
        }
    }

    public CanvasBox? Parent => Object.Parent?.Box;

    /// <summary>The nearest canvas at or above it.</summary>
    public Canvas? Canvas => GetInParents<Canvas>();

    /// <summary>Its opacity with that of all groups at and above it.</summary>
    public float DrawnOpacity => Groups.Of(Object).Opacity;

    /// <summary>Active, and not faded away by a group.</summary>
    public bool IsShown => IsActive && DrawnOpacity > 0;

    /// <summary>The rectangle as it is, for those who have settled the tree or are doing so.</summary>
    internal Rect Area => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    Rect ParentArea => Parent?.Area ?? default;
    Vector2 Span => Vector2.Scale(upper - lower, ParentArea.Size);

    /// <summary>Puts both anchors and the pivot on one point, such as (0, 1) for the upper left corner.</summary>
    public void AnchorAt(Vector2 share) => LowerAnchor = UpperAnchor = Pivot = share;

    /// <summary>Fills the parent but for a margin.</summary>
    public void Stretch(Sides<float> margin = default)
    {
        LowerAnchor = Vector2.Zero;
        UpperAnchor = Vector2.One;
        SizeOffset = new(-margin.Left - margin.Right, -margin.Bottom - margin.Top);
        AnchoredPosition = new Vector2(margin.Left, margin.Bottom) + Vector2.Scale(offset, pivot);
    }

    private protected override void Attached()
    {
        Object.Box = this;
        Rehang(keptWorldPlace: false);
    }

    protected internal override void OnCopied(Component original)
    {
        var box = (CanvasBox)original;
        box.TakeUpMove();
        lower = box.lower;
        upper = box.upper;
        pivot = box.pivot;
        offset = box.offset;
        anchored = box.anchored;
        Place();
    }

    /// <summary>It has another parent. Either its object's place holds, or its anchored position.</summary>
    internal void Rehang(bool keptWorldPlace)
    {
        if (keptWorldPlace) anchored = (Vector2)Object.LocalPosition - AnchorPoint();
        else TakeUpMove();
        Place();
    }

    void Change(ref Vector2 setting, Vector2 value)
    {
        TakeUpMove();
        // What is no number would spread to every box below.
        value = new(float.IsFinite(value.X) ? value.X : setting.X, float.IsFinite(value.Y) ? value.Y : setting.Y);
        if (setting.Equals(value)) return;
        var before = Area;
        setting = value;
        Place(before);
    }

    void TakeUpMove()
    {
        Vector2 now = Object.LocalPosition;
        if (!now.Equals(placed)) (anchored, placed) = (now - anchorPoint, now);
    }

    Vector2 AnchorPoint()
    {
        var parent = ParentArea;
        return parent.Position + Vector2.Scale(lower + Vector2.Scale(upper - lower, pivot), parent.Size);
    }

    void Place(Rect? before = null)
    {
        anchorPoint = AnchorPoint();
        placed = anchorPoint + anchored;
        Object.LocalPosition = new(placed.X, placed.Y, Object.LocalPosition.Z);
        var sizeBefore = size;
        size = Vector2.Max(Vector2.Zero, Span + offset);
        if (Area == before) return;

        var children = Object.Children;
        for (var i = 0; i < children.Count; i++) children[i].Box?.FollowParent();
        Unsettle();
        if (!size.Equals(sizeBefore)) Guarded.Raise(Resized);
    }

    void FollowParent()
    {
        TakeUpMove();
        Place(Area);
    }
}

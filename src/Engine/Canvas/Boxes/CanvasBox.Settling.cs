namespace Diya;

/// <summary>The sides of a box that are as long as its content asks: its stack, its grid or its text.</summary>
[Flags]
public enum BoxFit { None = 0, Width = 1, Height = 2, Both = Width | Height }

/// <summary>A part that can say how much room it needs, such as a label.</summary>
interface IBoxContent
{
    bool Enabled { get; }

    /// <summary>Heights are asked for when all widths stand.</summary>
    float Wanted(BoxFit side);
}

// Anchors are followed at once. Stacks, grids and boxes that fit their content wait until somebody reads a box of their tree.
public sealed partial class CanvasBox
{
    /// <summary>How often listeners of <see cref="Resized"/> may undo what was just laid out.</summary>
    const int MostPasses = 6;

    static bool isSettling;

    // Set from a changed box up to the top, so that the way down to it is known.
    bool isUnsettled;

    public BoxFit Fit { get; set => Wish(ref field, value); }

    /// <summary>For a box that fits its content or grows.</summary>
    public Vector2 LeastSize { get; set => Wish(ref field, value); }

    /// <summary>For a box that fits its content; 0 for a side without a limit.</summary>
    public Vector2 MostSize { get; set => Wish(ref field, value); }

    /// <summary>Its share of the room that a stack has to spare.</summary>
    public float Grow { get; set => Wish(ref field, value); }

    /// <summary>The stack or grid around it leaves it to its anchors.</summary>
    public bool IsLoose { get; set => Wish(ref field, value); }

    internal void Unsettle()
    {
        for (var box = this; box is not null; box = box.Parent) box.isUnsettled = true;
    }

    internal void Settle()
    {
        if (isSettling) return;
        var top = this;
        while (top.Parent is { } parent) top = parent;
        isSettling = true;
        try
        {
            for (var pass = 0; pass < MostPasses && top.isUnsettled; pass++)
            {
                top.Settle(BoxFit.Width, isGiven: false);
                top.Settle(BoxFit.Height, isGiven: false);
            }
        }
        finally
        {
            isSettling = false;
        }
    }

    /// <summary>How long one side is when nobody stretches it.</summary>
    internal float Wanted(BoxFit side)
    {
        if ((Fit & side) == 0) return size.Along(side);
        var content = Get<CanvasArranger>() ?? Get<IBoxContent>();
        var wanted = content is { Enabled: true } ? content.Wanted(side) : 0;
        if (MostSize.Along(side) is > 0 and var most) wanted = MathF.Min(wanted, most);
        return MathF.Max(LeastSize.Along(side), wanted);
    }

    /// <summary>For stacks and grids: puts one side at a distance from the parent's left or upper edge.</summary>
    internal void Put(BoxFit side, float start, float length)
    {
        LowerAnchor = UpperAnchor = Vector2.Up;
        SetLength(side, length);
        AnchoredPosition = side == BoxFit.Width
            ? new(start + pivot.X * length, anchored.Y)
            : new(anchored.X, -start - (1 - pivot.Y) * length);
    }

    void Settle(BoxFit side, bool isGiven)
    {
        if (!isGiven && (Fit & side) != 0) SetLength(side, Wanted(side));
        var arranger = Get<CanvasArranger>() is { Enabled: true } own ? own : null;
        arranger?.Arrange(side);
        if (side == BoxFit.Height) isUnsettled = false;

        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Box is { isUnsettled: true } child) child.Settle(side, isGiven: arranger is not null && !child.IsLoose);
    }

    void SetLength(BoxFit side, float length)
    {
        if (side == BoxFit.Width) Width = length;
        else Height = length;
    }

    void Wish<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value)) return;
        setting = value;
        Unsettle();
    }
}

static class BoxSides
{
    public static float Along(this Vector2 size, BoxFit side) => side == BoxFit.Width ? size.X : size.Y;
    public static float Before(this Sides<float> margin, BoxFit side) => side == BoxFit.Width ? margin.Left : margin.Top;
    public static float Along(this Sides<float> margin, BoxFit side) =>
        side == BoxFit.Width ? margin.Left + margin.Right : margin.Top + margin.Bottom;
}

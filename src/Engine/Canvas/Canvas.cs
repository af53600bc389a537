namespace Diya;

public enum CanvasSpace
{
    /// <summary>Lies over the whole screen. Its world units are pixels from the bottom left.</summary>
    Overlay,
    /// <summary>Stands in the world, as large as its box and its object's scale make it. What leaves the box is cut off.</summary>
    World,
}

/// <summary>How a canvas in the world turns to whoever looks at it.</summary>
public enum CanvasFacing { Fixed, Camera, Upright }

/// <summary>The root of a tree of canvas boxes, which are drawn together and lie over one another in the order of the tree.</summary>
public sealed partial class Canvas : CanvasPart
{
    public CanvasSpace Space { get; set; }
    public CanvasFacing Facing { get; set; }

    /// <summary>
    /// Its height among canvases and panels; of equal ones the panel lies on top. Within another canvas, one without an order
    /// is drawn in its place in the tree.
    /// </summary>
    public float? Order
    {
        get;
        set
        {
            if (field != value) TakeOffTheScreen();
            field = value;
        }
    }

    /// <summary>The size in units that an overlay always has room for; without one a unit is a pixel.</summary>
    public Vector2 DesignSize
    {
        get;
        set
        {
            field = value;
            FollowScreen();
        }
    }

    /// <summary>A factor on top of what the design size gives.</summary>
    public float Zoom
    {
        get;
        set
        {
            field = value > 0 && float.IsFinite(value) ? value : 1;
            FollowScreen();
        }
    } = 1;

    /// <summary>How large the lines and corners of pictures are drawn that know their own edges.</summary>
    public float PictureScale { get; set; } = 1;

    /// <summary>The camera that a canvas in the world faces and is pointed at through; the main one when not set.</summary>
    public Camera? Viewer { get; set; }

    /// <summary>The outermost canvas at or above this one.</summary>
    public Canvas Root => Object.Parent?.GetInParents<Canvas>()?.Root ?? this;

    /// <summary>Pixels to a unit.</summary>
    public float Scale => Root.Object.LocalScale.X;

    /// <summary>The camera that turns points of the screen into points of the canvas; null for an overlay, whose world is the screen.</summary>
    public Camera? Eye => Root is { Space: CanvasSpace.World } root ? root.Viewer.Live() ?? Camera.Main : null;

    /// <summary>Brings every stack and grid up to date. Reading a box does so too; reading the place of its object does not.</summary>
    public static void LayOutNow()
    {
        for (var i = 0; i < all.Count; i++)
        {
            all[i].FollowScreen();
            all[i].Box.Settle();
        }
    }

    /// <summary>Every box of all canvases that takes the pointer at a point of the screen, the topmost first.</summary>
    public static List<CanvasBox> PickAll(Vector2 pixels)
    {
        var found = new List<CanvasBox>();
        foreach (var canvas in Enumerable.Reverse(all).OrderByDescending(canvas => canvas.Input.Order)) canvas.Input.Pick(pixels, found);
        return found;
    }

    /// <summary>Adds all graphics that can be seen over the world, each with its area in pixels from the top left. Allocates nothing.</summary>
    /// <param name="from">The order of the lowest canvas.</param>
    /// <param name="below">The order that all of them lie below.</param>
    public static void FindShown(List<(CanvasGraphic Graphic, Rect Area)> into, float from = float.NegativeInfinity, float below = float.PositiveInfinity)
    {
        for (var i = 0; i < Overlays.Count; i++)
            if (Overlays[i].Input.Order is var order && order >= from && order < below) Overlays[i].Drawing.FindShown(into);
    }

    void FollowScreen()
    {
        if (!Running || Space != CanvasSpace.Overlay || Root != this) return;
        var fit = DesignSize is { X: > 0, Y: > 0 } ? MathF.Min(Screen.Width / DesignSize.X, Screen.Height / DesignSize.Y) : 1;
        var scale = MathF.Max(fit * Zoom, 0.01f);
        Box.Pivot = Vector2.Zero;
        Box.SizeOffset = new Vector2(Screen.Width, Screen.Height) / scale;
        Object.Position = Vector3.Zero;
        Object.LocalScale = Vector3.One * scale;
    }

    void FaceViewer()
    {
        if (Facing == CanvasFacing.Fixed || Eye?.Object is not { } eye) return;
        if (Facing == CanvasFacing.Camera) Object.Rotation = eye.Rotation;
        else Object.Forward = new(eye.Forward.X, 0, eye.Forward.Z);
    }
}

namespace Diya;

/// <summary>How a camera clears the old picture before it draws.</summary>
public enum CameraClear
{
    /// <summary>Draws the sky over it; the background colour where there is no sky.</summary>
    Sky,
    /// <summary>Fills it with the background colour.</summary>
    Colour,
    /// <summary>Draws over it, in front of everything that stands there.</summary>
    Depth,
    /// <summary>Draws into it, as one more of the things that stand there.</summary>
    Nothing,
}

/// <summary>
/// Draws what it sees on the screen or into a <see cref="RenderTarget"/>: in every frame while enabled, and whenever <see cref="DrawNow"/>
/// is called.
/// </summary>
public sealed partial class Camera : Component
{
    static readonly List<Camera> all = [];

    /// <summary>All active cameras in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>
    /// The player's view: the first camera tagged "MainCamera", else the first that draws on the screen; null when there is none yet.
    /// </summary>
    public static Camera? Main
    {
        get
        {
            Camera? any = null;
            foreach (var camera in all)
            {
                if (camera.Object.Tag == "MainCamera") return camera;
                if (camera.Target is null) any ??= camera;
            }
            return any;
        }
    }

    /// <summary>The camera that is drawing right now.</summary>
    public static Camera? Current { get; private set; }

    /// <summary>A camera is about to draw: the last chance to move things for it, or to add drawings of its own.</summary>
    public static event Action<Camera>? AboutToDraw;

    /// <summary>The picture is drawn: the listener puts it from the first target into the second, changed as it likes.</summary>
    public event Action<RenderTarget, RenderTarget>? ImagePass;

    public CameraClear Clear { get; set; } = CameraClear.Sky;
    public Colour Background { get; set; } = new(0.05f, 0.06f, 0.1f);
    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public bool IsOrthographic { get; set; }
    /// <summary>Half the height that an orthographic camera sees, in metres.</summary>
    public float OrthographicSize { get; set; } = 5;
    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 500;
    /// <summary>The part of the picture it draws in, 0 to 1 from the bottom left.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);
    /// <summary>Lower ones draw first.</summary>
    public float Order
    {
        get;
        set
        {
            field = value;
            if (all.Remove(this)) Enlist();
        }
    }

    /// <summary>The place that the camera is kept on: what stands <see cref="InTheWay"/> gives way.</summary>
    public Vector3? Subject { get; set; }
    /// <summary>Another point that is to be seen, such as a foe. Buildings and trees give way to both.</summary>
    public Vector3? SecondSubject { get; set; }
    /// <summary>The layers it sees.</summary>
    public int Mask { get; set; } = Layers.World;
    /// <summary>The light that comes from everywhere, in place of the world's and its fog.</summary>
    public Air? Air { get; set; }
    /// <summary>Whether the effects of a <see cref="PostVolume"/> are for its picture. Its own <see cref="ImagePass"/> does not ask.</summary>
    public bool TakesVolumes { get; set; } = true;
    /// <summary>The picture it draws into; the screen when null.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Gives it a new target of its own when the last has another size; true then.</summary>
    public bool FitTarget(int width, int height, int samples)
    {
        if (Target.Live() is { } last && (last.Width, last.Height, last.Samples) == (width, height, samples)) return false;
        Target?.Destroy();
        Target = new(width, height, Object.Name) { Samples = samples };
        return true;
    }

    /// <summary>Takes over everything another camera is set to, except its place and its target.</summary>
    public void CopyFrom(Camera other)
    {
        Clear = other.Clear;
        Background = other.Background;
        FieldOfView = other.FieldOfView;
        IsOrthographic = other.IsOrthographic;
        OrthographicSize = other.OrthographicSize;
        Near = other.Near;
        Far = other.Far;
        Viewport = other.Viewport;
        Order = other.Order;
        Mask = other.Mask;
        Air = other.Air;
    }

    // Measures

    /// <summary>Where it draws, in pixels from the bottom left.</summary>
    public Rect PixelArea
    {
        get
        {
            float width = Target?.Width ?? Screen.Width, height = Target?.Height ?? Screen.Height;
            return new(Viewport.X * width, Viewport.Y * height, Viewport.Width * width, Viewport.Height * height);
        }
    }

    public float Aspect => PixelArea is { IsEmpty: false } area ? area.Width / area.Height : 1;

    /// <summary>Takes points of the world into the camera's space, Z forward.</summary>
    public Matrix View => Matrix.From(Object.Position, Object.Rotation, Vector3.One).Inverse;

    /// <summary>Takes the camera's space to -1 to 1 on every axis.</summary>
    public Matrix Projection
    {
        get
        {
            var depth = Far - Near;
            if (IsOrthographic)
            {
                return new(new(1 / (OrthographicSize * Aspect), 0, 0, 0), new(0, 1 / OrthographicSize, 0, 0),
                    new(0, 0, 2 / depth, 0), new(0, 0, -(Far + Near) / depth, 1));
            }
            var zoom = 1 / MathF.Tan(FieldOfView * Maths.Radians / 2);
            return new(new(zoom / Aspect, 0, 0, 0), new(0, zoom, 0, 0), new(0, 0, (Far + Near) / depth, 1), new(0, 0, -2 * Far * Near / depth, 0));
        }
    }

    /// <summary>
    /// The place of a point in the picture, 0 to 1 from the bottom left, and in Z its distance along the view, negative behind the camera.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var near = View.Point(point);
        var seen = Projection * new Vector4(near.X, near.Y, near.Z, 1);
        var w = MathF.Abs(seen.W) < 1e-6f ? 1e-6f : seen.W;
        return new(seen.X / w / 2 + 0.5f, seen.Y / w / 2 + 0.5f, near.Z);
    }

    /// <summary>As <see cref="WorldToViewport"/>, in pixels.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var place = WorldToViewport(point);
        var area = PixelArea;
        return new(area.X + place.X * area.Width, area.Y + place.Y * area.Height, place.Z);
    }

    /// <summary>The point that lies at a place of the picture, Z metres along the view.</summary>
    public Vector3 ViewportToWorld(Vector3 place)
    {
        var height = IsOrthographic ? OrthographicSize : place.Z * MathF.Tan(FieldOfView * Maths.Radians / 2);
        return Object.Position + Object.Rotation * new Vector3((place.X * 2 - 1) * height * Aspect, (place.Y * 2 - 1) * height, place.Z);
    }

    public Vector3 ScreenToWorld(Vector3 place)
    {
        var area = PixelArea;
        return ViewportToWorld(new((place.X - area.X) / area.Width, (place.Y - area.Y) / area.Height, place.Z));
    }

    /// <summary>The line from a point of the screen into the world, beginning at the near plane.</summary>
    public Ray ScreenRay(Vector2 point)
    {
        var origin = ScreenToWorld(new(point.X, point.Y, Near));
        return new(origin, ScreenToWorld(new(point.X, point.Y, Near + 1)) - origin);
    }

    public bool Sees(Bounds box) => new Frustum(Projection * View).Meets(box);

    protected internal override void OnEnabled() => Enlist();
    protected internal override void OnDisabled() => all.Remove(this);

    void Enlist()
    {
        var place = all.Count;
        while (place > 0 && all[place - 1].Order > Order) place--;
        all.Insert(place, this);
    }
}

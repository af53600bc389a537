namespace Diya;

// How the enabled canvases take part in a frame.
public sealed partial class Canvas
{
    static readonly List<Canvas> all = [];

    /// <summary>Those that are painted onto the screen in this frame, from the farthest to the nearest.</summary>
    internal static List<Canvas> Overlays { get; } = [];

    internal CanvasInput Input => field ??= new(this);
    internal CanvasDrawing Drawing { get; } = new();

    /// <summary>Whether it is painted and pointed at by itself, and not as a part of the canvas around it.</summary>
    internal bool IsLayer => Running && (Root == this || Order is not null && Root.Space == CanvasSpace.Overlay);

    protected internal override void OnEnabled()
    {
        all.Add(this);
        Router.Add(Input);
        if (Space == CanvasSpace.World && Root == this) Object.GetOrAdd<CanvasInWorld>();
        FollowScreen();
    }

    protected internal override void OnDisabled()
    {
        all.Remove(this);
        Overlays.Remove(this);
        Router.Remove(Input);
        TakeOffTheScreen();
    }

    /// <summary>Clears the whole drawing; canvases that are still there in the next frame are painted anew.</summary>
    void TakeOffTheScreen() => Drawing.Clear(Space == CanvasSpace.Overlay ? ScreenPainter.Picture : null);

    static void Update()
    {
        LayOutNow();
        foreach (var canvas in all) canvas.FaceViewer();
    }

    static void Survey()
    {
        Overlays.Clear();
        if (!Screen.IsVisible || ScreenPainter.Picture is not { } picture) return;
        foreach (var canvas in all)
        {
            if (!canvas.IsLayer) canvas.TakeOffTheScreen();
            else if (canvas.Root.Space == CanvasSpace.World) canvas.Get<CanvasInWorld>()?.Paint(canvas);
            else canvas.SurveyOverlay(picture);
        }
    }

    void SurveyOverlay(UiPicture picture)
    {
        var place = Object.ToWorld;
        var toPixels = new Affine(place.X.X, -place.X.Y, place.Y.X, -place.Y.Y, place.W.X, Screen.Height - place.W.Y);
        Drawing.Survey(this, toPixels, new(0, 0, Screen.Width, Screen.Height), picture);
        var at = Overlays.Count;
        while (at > 0 && Overlays[at - 1].Input.Order > Input.Order) at--;
        Overlays.Insert(at, this);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        all.Clear();
        Overlays.Clear();
        Engine.Each(FrameStep.CanvasPlaces, LayOutNow);
        Engine.Each(FrameStep.CanvasLayout, Update);
        Engine.Each(FrameStep.Canvases, Survey);
    }
}

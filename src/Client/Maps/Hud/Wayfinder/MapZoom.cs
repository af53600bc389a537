namespace Qel;

/// <summary>
/// How far the wayfinder's map is enlarged and moved within its frame: a point p of the picture shows at p × zoom + pan.
/// The picture always covers the frame.
/// </summary>
public sealed class MapZoom
{
    public const float ZoomMin = 1, ZoomMax = 4;

    public float Zoom { get; private set; } = ZoomMin;
    public Vector2 Pan { get; private set; }

    /// <summary>The size of the frame.</summary>
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            Set(Zoom, Pan);
        }
    }

    public event Action? Changed;

    public Vector2 FrameToMap(Vector2 inFrame) => (inFrame - Pan) / Zoom;
    public Vector2 MapToFrame(Vector2 onMap) => onMap * Zoom + Pan;

    public void Reset() => Set(ZoomMin, Vector2.Zero);
    public void Move(Vector2 by) => Set(Zoom, Pan + by);
    public void ZoomCentre(float zoom) => ZoomAbout(Size / 2, Size / 2, zoom);

    /// <summary>Zooms, and moves the map's place from one point of the frame to another.</summary>
    public void ZoomAbout(Vector2 before, Vector2 after, float zoom) => Put(FrameToMap(before), after, zoom);

    public void FocusOn(Vector2 onMap, float zoom) => Put(onMap, Size / 2, zoom);

    void Put(Vector2 onMap, Vector2 inFrame, float zoom)
    {
        zoom = Math.Clamp(zoom, ZoomMin, ZoomMax);
        Set(zoom, inFrame - onMap * zoom);
    }

    void Set(float zoom, Vector2 pan)
    {
        Zoom = zoom;
        Pan = Vector2.Max(Vector2.Min(pan, Vector2.Zero), Size * (1 - zoom));
        Changed?.Invoke();
    }
}

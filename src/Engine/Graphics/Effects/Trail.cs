using System.Runtime.InteropServices;

namespace Diya;

/// <summary>The band of light that something leaves behind on its way.</summary>
public sealed class Trail : Ribbon
{
    readonly List<Vector3> points = [];
    readonly List<double> times = [];

    /// <summary>How long a part of the trail lasts, in seconds.</summary>
    public float Time { get; set; } = 1;
    /// <summary>In metres, multiplied by <see cref="WidthAlong"/>.</summary>
    public float Width { get; set; } = 0.2f;
    /// <summary>From the head, 0, to the tail, 1.</summary>
    public Curve? WidthAlong { get; set; }
    /// <summary>A new point is set when the head has moved so far.</summary>
    public float Step { get; set; } = 0.05f;
    /// <summary>Off, the trail grows no longer and fades away.</summary>
    public bool Emits { get; set; } = true;

    public int Count => points.Count;
    public override Bounds Bounds => Around(CollectionsMarshal.AsSpan(points), Width);

    public void Clear()
    {
        points.Clear();
        times.Clear();
    }

    // The head comes first, so that colours and widths run from it to the tail.
    protected internal override void OnLateFrame()
    {
        while (times.Count > 0 && times[^1] < Clock.Time - Time)
        {
            points.RemoveAt(points.Count - 1);
            times.RemoveAt(times.Count - 1);
        }
        if (!Emits) return;
        var head = Object.Position;
        if (points.Count < 2 || Vector3.Distance(points[1], head) >= Step)
        {
            points.Insert(0, head);
            times.Insert(0, Clock.Time);
        }
        else
        {
            points[0] = head;
            times[0] = Clock.Time;
        }
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    internal override void Collect(DrawList list, in Viewpoint from) =>
        Draw(list, from, CollectionsMarshal.AsSpan(points));

    private protected override float WidthAt(float at) => Width * (WidthAlong?.At(at) ?? 1);
}

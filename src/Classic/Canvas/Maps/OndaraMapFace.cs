using Qel;

namespace Selvane;

/// <summary>The face of the canvas's map: the picture, the way ahead, places and people, the pin and the player.</summary>
public sealed class OndaraMapFace : CanvasShape
{
    const float BeadGap = 16, BeadSize = 7, LastBeadSize = 14, ArrowLength = 15, ArrowWidth = 9, FanReach = 74;
    /// <summary>The share of the radar's radius within which it has marks.</summary>
    const float RadarShare = 0.94f;

    public Colour pathColor = new(0.45f, 0.95f, 1, 0.9f);
    public float pinSize = 40;

    static readonly OndaraMarkerKind[] kinds = Enum.GetValues<OndaraMarkerKind>();

    readonly MapSheet sheet = new();
    /// <summary>By kind. It draws in nearly every frame, and should not ask for them each time.</summary>
    readonly Picture?[] icons = [.. kinds.Select(Destination.IconOf)];
    readonly List<(Vector3 World, OndaraMarkerKind Kind, float Size)> marks = [];
    readonly List<Vector3> beads = [];
    OndaraMapCoords? coords;
    MinimapView view;
    Vector3 player;
    float heading;

    /// <summary>The small map: a disc, with a fan that says where the player looks.</summary>
    public bool IsRadar { get; set; }

    /// <summary>Where the pin stands; null for none.</summary>
    public Vector3? Pin { get; set; }

    public void ClearMarks() => marks.Clear();

    public void Mark(Vector3 world, OndaraMarkerKind kind, float size)
    {
        if (view.Shows(world)) marks.Add((world, kind, size));
    }

    /// <summary>Asked a few times a second: the way is planned anew at each bend.</summary>
    public void LayBeads() => Journeys.BeadsAhead(player, BeadGap * view.MetresPerUnit, beads);

    public void Show(OndaraMapCoords coords, MinimapView view, Vector3 player, float heading)
    {
        this.coords = coords;
        this.view = view;
        this.player = player;
        this.heading = heading;
        Repaint();
    }

    protected override void Draw(Brush brush)
    {
        if (coords?.mapImage is { } picture) sheet.Draw(brush, coords, view, picture);
        for (var i = 0; i < beads.Count; i++)
            if (Shows(beads[i])) Dot(brush, view.DiscPoint(beads[i]), i < beads.Count - 1 ? BeadSize : LastBeadSize);
        foreach (var (world, kind, size) in marks)
            if (Shows(world) && icons[(int)kind] is { } icon) brush.Draw(icon, Around(view.DiscPoint(world), size));
        if (Pin is { } pin && Shows(pin) && icons[(int)OndaraMarkerKind.Pin] is { } sign)
            brush.Draw(sign, Around(view.DiscPoint(pin) - new Vector2(0, pinSize / 2), pinSize));
        DrawPlayer(brush, view.DiscPoint(player), heading - view.Yaw);
    }

    /// <summary>Nothing is cut in two by the rim.</summary>
    bool Shows(Vector3 world) =>
        view.Shows(world) && (!IsRadar || Vector2.Distance(view.DiscPoint(world), Vector2.One * view.Radius) <= RadarShare * view.Radius);

    static Rect Around(Vector2 middle, float size) => new(middle.X - size / 2, middle.Y - size / 2, size, size);

    void Dot(Brush brush, Vector2 at, float size)
    {
        brush.BeginPath();
        brush.Arc(at, size / 2, 0, 360);
        brush.Fill(pathColor);
    }

    void DrawPlayer(Brush brush, Vector2 at, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * Maths.Radians);
        var ahead = new Vector2(sin, -cos);
        var aside = new Vector2(cos, sin);
        if (IsRadar)
        {
            brush.BeginPath();
            brush.MoveTo(at);
            brush.LineTo(at + (ahead - aside * 0.5f) * FanReach);
            brush.LineTo(at + (ahead + aside * 0.5f) * FanReach);
            brush.ClosePath();
            brush.Fill(new(1, 0.96f, 0.86f, 0.13f));
        }
        brush.BeginPath();
        brush.MoveTo(at + ahead * ArrowLength);
        brush.LineTo(at - ahead * ArrowWidth + aside * ArrowWidth);
        brush.LineTo(at - ahead * (ArrowWidth / 2));
        brush.LineTo(at - ahead * ArrowWidth - aside * ArrowWidth);
        brush.ClosePath();
        brush.Stroke(3, new(0.05f, 0.04f, 0.03f, 0.85f), join: LineJoin.Round);
        brush.Fill(new(1, 0.96f, 0.86f));
    }
}

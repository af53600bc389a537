/*
 * Draws the wheel in layers and keeps the prizes, their icons and the current angle. SetPrizes
 * builds one icon per prize, and PlaceSlots lays them out once the element has a size, and again
 * when that size changes. Turn is the one place where the angle is set; it moves the sectors and
 * icons under a pointer and a wedge that stand still. The spin in the other half of the class
 * drives Turn over time and calls SetHighlight on landing. ResumeFx and StopFx start and halt the
 * glint as the page comes and goes.
 */
namespace Qel;

/// <summary>The wheel of fortune. It is told where to land. Angles are degrees, clockwise from the right.</summary>
public sealed partial class QelDailiesWheel : Element
{
    public const string Common = "common", Rare = "rare", Legendary = "legendary";

    // In shares of the shorter side.
    const float SlotRadius = 0.29296875f, SlotSize = 0.123046875f, FaceOuter = 0.455f, FaceInner = 0.085f;
    const int ArcSteps = 10;
    const float Up = -90;

    static readonly Colour SectorA = new(0.098f, 0.071f, 0.063f, 0.92f), SectorB = new(0.169f, 0.106f, 0.086f, 0.92f);
    static readonly Colour Divider = new(0.769f, 0.639f, 0.416f, 0.85f);

    readonly Element sectors, rotor, wedge, glint, pointer;
    readonly List<Element> slots = [];
    List<SpinPrize> prizes = [];
    /// <summary>
    /// −1 means that no sector is lit; PaintWedge then draws nothing.
    /// </summary>
    int wedgeIndex = -1;
    Colour wedgeTint;
    ScheduledJob? glintAnim;

    /// <summary>
    /// Sectors and rotor are layers of their own because Turn rotates both, while the wedge, frame
    /// and pointer must stay put.
    /// </summary>
    public QelDailiesWheel()
    {
        Classes.Add("wheel");
        IgnoresPointer = true;
        Layer("wheel__halo");
        Layer("wheel__plate");
        sectors = Layer("wheel__sectors");
        rotor = Layer("wheel__rotor");
        wedge = Layer("wheel__wedge");
        Layer("wheel__frame");
        glint = Layer("wheel__glint");
        Layer("wheel__medal");
        pointer = Layer("wheel__pointer");

        rotor.Name = "wheel_rotor";
        sectors.AddPaintStep(PaintSectors);
        wedge.AddPaintStep(PaintWedge);
        // The icons are placed in pixels, so they must be laid out again whenever the size
        // changes.
        On<GeometryChange>(_ => PlaceSlots());
    }

    public int Count => prizes.Count;

    /// <summary>The angle of the wheel, which grows by whole turns while it spins.</summary>
    public float Angle { get; private set; }

    /// <summary>
    /// With 8 prizes this is 45. An empty table makes it infinite, so check Has or Count before
    /// using it.
    /// </summary>
    float Step => 360f / Count;

    /// <summary>
    /// Ignores case, so "RARE" is rare; null, empty and unknown texts are common. The result is
    /// always one of the three constants and can be used in class names.
    /// </summary>
    public static string Tier(string? text) => text?.ToLowerInvariant() is (Legendary or Rare) and var tier ? tier : Common;

    /// <summary>
    /// Takes a copy of the list, and a null list empties the wheel. iconOf is asked first and
    /// fallbackOf only if it gives null. The icons are built anew, so PlaceSlots must follow to
    /// give them a position and the current rotation.
    /// </summary>
    public void SetPrizes(IEnumerable<SpinPrize>? list, Func<SpinPrize, Picture?>? iconOf, Func<SpinPrize, Picture?>? fallbackOf)
    {
        prizes = [.. list ?? []];
        rotor.Clear();
        slots.Clear();
        foreach (var (index, prize) in prizes.Index())
        {
            var slot = new Element { Name = $"wheel_slot_{index}", Classes = { "wheel__slot", $"wheel__slot--{Tier(prize.tier)}" } };
            slot.IgnoresPointer = true;
            slot.Style.BackgroundImage = iconOf?.Invoke(prize) ?? fallbackOf?.Invoke(prize);
            slots.Add(slot);
            rotor.Add(slot);
        }
        PlaceSlots();
    }

    /// <summary>Lights the sector under the pointer in the colour of this prize; a place outside the table puts the light out.</summary>
    public void SetHighlight(int index)
    {
        wedgeIndex = Has(index) ? index : -1;
        if (wedgeIndex >= 0) wedgeTint = Tier(prizes[index].tier) switch
        {
            Legendary => new(1, 0.9f, 0.62f, 0.34f),
            Rare => new(0.76f, 0.62f, 0.96f, 0.32f),
            _ => new(0.86f, 0.74f, 0.5f, 0.26f),
        };
        wedge.Repaint();
    }

    /// <summary>The icons stay upright.</summary>
    public void Turn(float degrees)
    {
        // Icons sit inside the rotor, so each is turned back by the same angle: at 90 the rotor
        // adds 90, the icon −90, and the picture stays level.
        rotor.Style.Rotate = sectors.Style.Rotate = Angle = degrees;
        foreach (var slot in slots) slot.Style.Rotate = -degrees;
    }

    public void ResumeFx()
    {
        // Stops the former job first, so that repeated calls do not leave two of them ticking.
        glintAnim?.Pause();
        glintAnim = QelDailiesFx.SpinGlint.Play(glint);
        // Must come after Play, which shows the element on its first frame even under calm motion;
        // this line then hides it.
        glint.Displayed = !CalmMotion.IsOn;
    }

    /// <summary>A spin stands still without ending; <see cref="SnapTo"/> ends it.</summary>
    public void StopFx()
    {
        glintAnim?.Pause();
        glintAnim = null;
        anim?.Pause();
    }

    bool Has(int index) => index >= 0 && index < Count;

    Element Layer(string look)
    {
        var layer = new Element { Classes = { "wheel__layer", look }, IgnoresPointer = true };
        Add(layer);
        return layer;
    }

    /// <summary>
    /// Up to 14 prizes have full-sized icons; from 15 on the share of the circle, 1.841 / 15 =
    /// 0.1227, is below SlotSize and they shrink.
    /// </summary>
    void PlaceSlots()
    {
        var side = MathF.Min(Resolved.Width, Resolved.Height);
        // Written as a negation so that a NaN size, like a zero one, also ends here.
        if (!(side > 0)) return;
        // On a crowded wheel the icons shrink, so that none covers its neighbour.
        var size = MathF.Min(SlotSize, MathF.Tau * SlotRadius / Count) * side;
        var centre = new Vector2(Resolved.Width, Resolved.Height) / 2;
        foreach (var (index, slot) in slots.Index())
        {
            // Prize 0 sits at the top and the rest follow clockwise: with 8 prizes, prize 2 is at
            // 2 × 45 − 90 = 0, the right-hand side.
            var middle = FxMesh.Around(centre, SlotRadius * side, float.DegreesToRadians(Step * index + Up));
            slot.PlaceAt(new(middle.X - size / 2, middle.Y - size / 2, size, size));
        }
        Turn(Angle);
        sectors.Repaint();
        wedge.Repaint();
    }

    void PaintSectors(Brush brush)
    {
        if (Count < 2) return;
        var mesh = brush.Mesh();
        var side = MathF.Min(brush.Area.Width, brush.Area.Height);
        // The two colours alternate; with an odd count the first and last sectors share one, and
        // only the divider parts them.
        for (var i = 0; i < Count; i++) AddSector(mesh, brush.Area, Step * i + Up, i % 2 == 0 ? SectorA : SectorB);

        var halfWidth = MathF.Max(1.5f, 0.0035f * side);
        for (var i = 0; i < Count; i++)
        {
            // Half a step back from a prize's middle lies the border with its neighbour, so
            // dividers run between the icons.
            var along = FxMesh.Around(Vector2.Zero, 1, float.DegreesToRadians(Step * (i - 0.5f) + Up));
            var across = new Vector2(-along.Y, along.X) * halfWidth;
            Vector2 inner = brush.Area.Centre + along * FaceInner * side, outer = brush.Area.Centre + along * FaceOuter * side;
            mesh.Rung(inner + across, inner - across, Divider);
            mesh.Grid(mesh.Rung(outer + across, outer - across, Divider) - 3, 2, 2);
        }
    }

    void PaintWedge(Brush brush)
    {
        // Drawn at the top whatever the index, since the wheel itself brings the prize there; the
        // index only decides whether to draw.
        if (wedgeIndex >= 0 && Count >= 2) AddSector(brush.Mesh(), brush.Area, Up, wedgeTint);
    }

    void AddSector(BrushMesh mesh, Rect area, float middle, Colour colour)
    {
        var side = MathF.Min(area.Width, area.Height);
        var (from, to) = (float.DegreesToRadians(middle - Step / 2), float.DegreesToRadians(middle + Step / 2));
        mesh.Sector(area.Centre, from, to, ArcSteps, (FaceInner * side, colour), (FaceOuter * side, colour));
    }
}

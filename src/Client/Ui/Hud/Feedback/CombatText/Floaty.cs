/*
 * Carries one number or word until its release, after which QelCombatText's pool can show it again
 * with new contents. Show fixes contents, width and start; Origin projects the point above the
 * head and stores it; Place, called each frame, moves and fades the row or releases it at the end
 * of its life. Area builds on the stored origin, so Origin must have run first, as FindRoom sees
 * to. Through IHangs it reports its screen rectangle, and the Clarity of its Hanging dims it.
 */
using Selvane;

namespace Qel;

/// <summary>One number or word that rises from a head. It is laid out once; from then on it is only moved, scaled and faded.</summary>
sealed class Floaty : IHangs
{
    const float CritGrows = 0.2f, CritSettles = 0.6f, PopSettles = 0.3f;

    readonly Element row = new() { Name = "floaty", IgnoresPointer = true, Classes = { "ctx", "qel-in-world" } };
    readonly QelCombatText settings;
    readonly Hanging room;
    Vector3 anchor;
    /// <summary>
    /// In layout units. Y of origin grows downwards but that of start upwards, hence the
    /// subtraction where the two are combined.
    /// </summary>
    Vector2 origin, start;
    double born;
    float head, width, alpha;
    bool crit;

    public Floaty(Element layer, QelCombatText settings)
    {
        this.settings = settings;
        layer.Add(row);
        room = new(this);
    }

    public bool Active { get; private set; }
    public long Oid { get; private set; }
    public string Text { get; private set; } = "";
    public float Age => (float)(Clock.UnscaledTime - born);

    /// <summary>Where it is by now, as large as it swells; in layout units. All rise equally fast, so two that are apart stay apart.</summary>
    public Rect Area
    {
        get
        {
            // Claims the peak size for the whole swell, so that room found early still suffices at
            // the peak. With digitSize 58 and critScale 1.5 the box is 87 high until 0.8 s, 14.5
            // beyond the row above and below.
            var swells = crit ? Age < CritGrows + CritSettles ? settings.critScale : 1 : Age < PopSettles ? settings.popScale : 1;
            var size = new Vector2(width, settings.digitSize) * swells;
            return new(origin.X + start.X - size.X / 2, origin.Y - start.Y - settings.riseSpeed * Age - (settings.digitSize + size.Y) / 2, size.X, size.Y);
        }
    }

    /// <summary>The point above the head from which it rises; null while that is behind the camera.</summary>
    public Vector2? Origin(Camera camera)
    {
        // Once the object is gone, its last known position keeps serving.
        if (settings.followTarget) anchor = ClientAPI.GetObjectNode(Oid)?.Position ?? anchor;
        var seen = camera.WorldToScreen(anchor + Vector3.Up * (head + settings.headLift));
        return seen.Z > 0 && row.Panel is { } panel ? origin = panel.FromScreen(new(seen.X, seen.Y)) : null;
    }

    /// <param name="aside">Where it begins: to the right of the head, and above it.</param>
    public void Show(SelvaneObjectNode target, Figures figures, Vector2 aside, bool isCritical, float opacity)
    {
        Active = true;
        Oid = target.Oid;
        Text = figures.Text;
        born = Clock.UnscaledTime;
        anchor = target.Position;
        head = HeadHeight(target);
        start = aside;
        alpha = opacity;
        crit = isCritical;
        width = figures.LayInto(row, settings.digitSize);
        row.Displayed = room.Hangs = true;
    }

    public void Move(Vector2 by) => start += by;

    public void Release() => row.Displayed = Active = room.Hangs = false;

    public void Place(Camera camera)
    {
        var life = crit ? settings.critLifeSeconds : settings.lifeSeconds;
        if (Age >= life || row.Panel is null)
        {
            Release();
            return;
        }
        var isInView = Origin(camera) is not null;
        row.Style.Visibility = isInView ? Visibility.Visible : Visibility.Hidden;
        if (!isInView) return;

        row.Style.Translate = origin + new Vector2(start.X - width / 2, -start.Y - settings.riseSpeed * Age - settings.digitSize);
        row.Style.Scale = Vector2.One * ScaleAt(Age);
        // Full strength for the first half of its life, then a linear fade: with a life of 2 s,
        // half at 1.5 s.
        row.Style.Opacity = alpha * Maths.Clamp01(2 * (1 - Age / life)) * room.Clarity;
    }

    bool IHangs.Wish(Camera camera, Hanging place)
    {
        if (!Active || row.Panel is not { } panel || row.Style.Visibility == Visibility.Hidden) return false;
        var area = Area;
        var scale = panel.PixelsPerUnit;
        // Screen y grows upwards, so the lower left corner in layout is the origin of the screen
        // rectangle.
        var foot = panel.ToScreen(new(area.X, area.Bottom));
        place.Text = new(foot.X, foot.Y, area.Width * scale, area.Height * scale);
        place.Weight = Weight.Number;
        return true;
    }

    /// <summary>
    /// A critical number grows from 1 to critScale in 0.2 s and is back at 1 by 0.8 s; any other
    /// starts at popScale and reaches 1 at 0.3 s.
    /// </summary>
    float ScaleAt(float age) =>
        !crit ? Maths.Lerp(settings.popScale, 1, age / PopSettles)
        : age < CritGrows ? Maths.Lerp(1, settings.critScale, age / CritGrows)
        : Maths.Lerp(settings.critScale, 1, (age - CritGrows) / CritSettles);

    /// <summary>
    /// Takes the first usable height: the mover's bounds, then the mob's name height, then 2, also
    /// when there is no scene object.
    /// </summary>
    static float HeadHeight(SelvaneObjectNode node) => node.SceneObject switch
    {
        { } body when body.Get<Mover>() is { Height: > 0.05f } mover => mover.Bounds.Size.Y,
        { } body when body.Get<SelvaneMobController>() is { nameHeight: > 0 } mob => mob.nameHeight,
        _ => 2,
    };
}

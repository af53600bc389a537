using Selvane;

namespace Qel;

/// <summary>One number or word that rises from a head. It is laid out once; from then on it is only moved, scaled and faded.</summary>
sealed class Floaty
{
    const float CritGrows = 0.2f, CritSettles = 0.6f, PopSettles = 0.3f;

    readonly Element row = new() { Name = "floaty", IgnoresPointer = true, Classes = { "ctx", "qel-in-world" } };
    readonly QelCombatText settings;
    Vector3 anchor;
    Vector2 start;
    double born;
    float head, width, alpha;
    bool crit;

    public Floaty(Element layer, QelCombatText settings)
    {
        this.settings = settings;
        layer.Add(row);
    }

    public bool Active { get; private set; }
    public long Oid { get; private set; }
    public string Text { get; private set; } = "";
    public float Age => (float)(Clock.UnscaledTime - born);

    /// <summary>How far it is above the head by now, in layout units.</summary>
    public float Height => start.Y + settings.riseSpeed * Age;

    /// <param name="aside">Where it begins: to the right of the head, and above it.</param>
    public void Show(SelvaneObjectNode target, Figures figures, Vector2 aside, bool isCritical, float opacity)
    {
        (Active, Oid, Text, born) = (true, target.Oid, figures.Text, Clock.UnscaledTime);
        (anchor, head, start, alpha, crit) = (target.Position, HeadHeight(target), aside, opacity, isCritical);
        width = figures.LayInto(row, settings.digitSize);
        row.Displayed = true;
    }

    public void Release() => row.Displayed = Active = false;

    public void Place(Camera camera)
    {
        var life = crit ? settings.critLifeSeconds : settings.lifeSeconds;
        if (Age >= life || row.Panel is not { } panel)
        {
            Release();
            return;
        }
        if (settings.followTarget) anchor = ClientAPI.GetObjectNode(Oid)?.Position ?? anchor;
        var seen = camera.WorldToScreen(anchor + Vector3.Up * (head + settings.headLift));
        row.Style.Visibility = seen.Z > 0 ? Visibility.Visible : Visibility.Hidden;
        if (seen.Z <= 0) return;

        row.Style.Translate = panel.FromScreen(new(seen.X, seen.Y)) + new Vector2(start.X - width / 2, -Height - settings.digitSize);
        row.Style.Scale = Vector2.One * ScaleAt(Age);
        row.Style.Opacity = alpha * Maths.Clamp01(2 * (1 - Age / life));
    }

    float ScaleAt(float age) =>
        !crit ? Maths.Lerp(settings.popScale, 1, age / PopSettles)
        : age < CritGrows ? Maths.Lerp(1, settings.critScale, age / CritGrows)
        : Maths.Lerp(settings.critScale, 1, (age - CritGrows) / CritSettles);

    static float HeadHeight(SelvaneObjectNode node) => node.SceneObject switch
    {
        { } body when body.Get<Mover>() is { Height: > 0.05f } mover => mover.Bounds.Size.Y,
        { } body when body.Get<SelvaneMobController>() is { nameHeight: > 0 } mob => mob.nameHeight,
        _ => 2,
    };
}

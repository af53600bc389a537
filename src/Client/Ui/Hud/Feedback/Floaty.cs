/*
 * Shows a text label above an object's head for two seconds. Show stores the target and restyles
 * the label; Place then has to be called each frame to follow the target, rise, scale and fade,
 * and it calls Release when the life is over or the element has no panel. The elements stay in the
 * layer after release, so the same object can be shown again.
 */
using Selvane;

namespace Qel;

/// <summary>One number or word that rises from a head. It is laid out once; from then on it is only moved, scaled and faded.</summary>
sealed class Floaty
{
    const float Life = 2, RiseSpeed = 55, HeadLift = 0.25f, CritScale = 1.5f, PopScale = 1.25f;

    readonly Element holder = new() { Name = "floaty", IgnoresPointer = true, Classes = { "ctx" } };
    readonly Label label = new() { IgnoresPointer = true };
    Vector3 anchor;
    Vector2 jitter;
    float head, alpha;
    bool crit;

    public Floaty(Element layer)
    {
        holder.Add(label);
        layer.Add(holder);
    }

    public bool Active { get; private set; }
    public long Oid { get; private set; }
    public double Born { get; private set; }

    public void Show(SelvaneObjectNode target, string text, CombatTone tone, Vector2 aside, float opacity)
    {
        (Active, Oid, Born) = (true, target.Oid, Clock.UnscaledTime);
        (anchor, head, jitter, alpha, crit) = (target.Position, HeadHeight(target), aside, opacity, tone == CombatTone.Critical);
        label.Plain = text;
        // The label is reused, so the tone class of its last showing has to go first.
        label.Classes.Clear();
        label.Classes.AddAll($"ctx__text ctx__text--{tone.ToString().ToLowerInvariant()}");
        holder.Displayed = true;
    }

    public void Release() => holder.Displayed = Active = false;

    public void Place(Camera camera)
    {
        var age = (float)(Clock.UnscaledTime - Born);
        if (age >= Life || holder.Panel is not { } panel)
        {
            Release();
            return;
        }
        // Keeps the last known position when the object is gone.
        anchor = ClientAPI.GetObjectNode(Oid)?.Position ?? anchor;
        var seen = camera.WorldToScreen(anchor + Vector3.Up * (head + HeadLift));
        holder.Style.Visibility = seen.Z > 0 ? Visibility.Visible : Visibility.Hidden;
        if (seen.Z <= 0) return;

        // A critical text swells from 1 to 1.5 in 0.2 s and is back at 1 by 0.8 s, passing 1.25 at
        // 0.5 s; any other shrinks from 1.25 to 1 in 0.3 s.
        var scale = crit
            ? 1 + (CritScale - 1) * (age < 0.2f ? age / 0.2f : 1 - Maths.Clamp01((age - 0.2f) / 0.6f))
            : PopScale + (1 - PopScale) * Maths.Clamp01(age / 0.3f);
        holder.Style.Translate = panel.FromScreen(new(seen.X, seen.Y)) + jitter - new Vector2(0, RiseSpeed * age);
        holder.Style.Scale = Vector2.One * scale;
        holder.Style.Opacity = alpha * Maths.Clamp01(2 * (1 - age / Life));
    }

    static float HeadHeight(SelvaneObjectNode node) => node.SceneObject switch
    {
        { } body when body.Get<Mover>() is { Height: > 0.05f } mover => mover.Bounds.Size.Y,
        { } body when body.Get<SelvaneMobController>() is { nameHeight: > 0 } mob => mob.nameHeight,
        _ => 2,
    };
}

/// <summary>
/// The lower-cased names end up in style classes such as ctx__text--critical, and Critical also
/// selects the swelling scale.
/// </summary>
enum CombatTone { Dealt, Taken, Critical, Success }

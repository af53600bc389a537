namespace Diya;

/// <summary>A transition under way: one property of one element on its way to another value.</summary>
abstract class Glide(Property property, in Transition how)
{
    double starts = Clock.UnscaledTime + how.Delay;
    readonly float duration = how.Duration;
    readonly Easing.Curve curve = how.Curve;

    public Property Property => property;

    public bool IsOver => Clock.UnscaledTime >= starts + duration;

    /// <summary>0 at the start, 1 at the end; some curves leave that range on their way.</summary>
    protected float Share => IsOver ? 1 : Clock.UnscaledTime <= starts ? 0 : curve((float)((Clock.UnscaledTime - starts) / duration));

    /// <summary>Has it begun so many seconds ago.</summary>
    public void Advance(float seconds) => starts -= seconds;

    public abstract bool EndsAt(StyleData style);

    /// <summary>Writes the value of this moment.</summary>
    public abstract void Write(StyleData into);
}

sealed class Glide<T>(Property<T> property, T from, T to, Func<T, T, float, T> blend, in Transition how) : Glide(property, how)
{
    readonly Property<T> place = property;

    public override bool EndsAt(StyleData style) => Property<T>.Same(place.In(style), to);
    public override void Write(StyleData into) => place.In(into) = IsOver ? to : blend(from, to, Share);
}

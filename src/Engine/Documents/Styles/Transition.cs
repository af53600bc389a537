namespace Diya;

/// <summary>
/// Lets a style property glide to its next value. The name is the one in style sheets, such as "opacity", "border-color" or "all"; times
/// are seconds.
/// </summary>
public readonly record struct Transition(string Property, float Duration, Easing.Curve? Curve = null, float Delay = 0)
{
    public Easing.Curve Curve { get; } = Curve ?? Easing.Ease;
}

namespace Selvane;

/// <summary>Hands what the pointer does to a part on to the whole.</summary>
public sealed class ObjectChildMouseDetector : Component, IPointerTarget
{
    public IPointerTarget? target;

    void IPointerTarget.OnPointerOver() => target?.OnPointerOver();
    void IPointerTarget.OnPointerLeft() => target?.OnPointerLeft();
    void IPointerTarget.OnPointerPressed() => target?.OnPointerPressed();
}

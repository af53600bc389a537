namespace Selvane;

/// <summary>Hands what the pointer does to a part on to the whole.</summary>
public sealed class ObjectChildMouseDetector : Component, IPointerTarget
{
    public IPointerTarget? target;

    /// <summary>Lets every part below a usable thing answer for it. A station among them answers for itself.</summary>
    public static void AddBelow<T>(T whole) where T : Component, IPointerTarget
    {
        foreach (var collider in whole.Object.GetAllInChildren<Collider>(inactive: true))
            if (collider.Object != whole.Object && collider.Get<CraftingStation>() is null)
                collider.Object.GetOrAdd<ObjectChildMouseDetector>().target = whole;
    }

    void IPointerTarget.OnPointerOver() => target?.OnPointerOver();
    void IPointerTarget.OnPointerLeft() => target?.OnPointerLeft();
    void IPointerTarget.OnPointerPressed() => target?.OnPointerPressed();
}

namespace Selvane;

/// <summary>The mark on the ground while an area is placed, with one look in range and one out of it.</summary>
public sealed class AoeAbilityObject : Component
{
    /// <summary>The template for abilities that name none that exists.</summary>
    public const string Usual = "AoeAbilityMarkerPrefab";

    public SceneObject? posivive, nagative;

    public void SetPositive() => Show(isInRange: true);
    public void SetNegative() => Show(isInRange: false);

    void Show(bool isInRange)
    {
        posivive?.Active = isInRange;
        nagative?.Active = !isInRange;
    }
}

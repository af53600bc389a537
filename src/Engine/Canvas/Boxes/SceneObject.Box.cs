namespace Diya;

// What makes an object an element of a canvas.
public sealed partial class SceneObject
{
    /// <summary>Its rectangle; null for an object that is no canvas element.</summary>
    public CanvasBox? Box { get; internal set; }

    partial void ChildrenChanged() => Box?.Unsettle();
    partial void Rehung(bool keptWorldPlace) => Box?.Rehang(keptWorldPlace);
}

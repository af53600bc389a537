namespace Selvane;

/// <summary>Gives what is hung below it its own size, whatever it was scaled by before.</summary>
public sealed class FixChildScaleOnAdd : Component
{
    int previousChildCount;

    protected override void OnFrame()
    {
        var children = Object.Children;
        for (var i = previousChildCount; i < children.Count; i++) children[i].LocalScale = Vector3.One;
        previousChildCount = children.Count;
    }
}

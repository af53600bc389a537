namespace Selvane;

/// <summary>Makes texts that stand over things in the world.</summary>
static class OverheadText
{
    /// <summary>On the layer for texts, which the pointer passes through.</summary>
    public static SceneObject Child(SceneObject parent, string name)
    {
        var child = parent.Child(name);
        child.Layer = Layers.Number(SelvaneCursor.Instance?.layerForTexts ?? "") is >= 0 and var layer ? layer : Layers.IgnoreRays;
        return child;
    }

    /// <summary>Letters grow with their distance, so that they shrink but little to the eye.</summary>
    public static float SizeAt(float distance, float near, float far, float reach) => near + distance * (far - near) / reach;
}

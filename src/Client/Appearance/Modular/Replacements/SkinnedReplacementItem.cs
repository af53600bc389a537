namespace Brightfen.Selvane;

/// <summary>
/// Names the model that is worn in place of a part. It is a resource under "SkinnedReplacementItems", called like that part.
/// </summary>
public sealed class SkinnedReplacementItem
{
    public SceneObject? modelReplacement;
    public Material? modelMaterial;
}

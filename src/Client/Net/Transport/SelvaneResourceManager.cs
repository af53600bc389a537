namespace Selvane;

/// <summary>
/// Finds the templates of world objects and effects elsewhere than among the built-in resources. A login scene that has one derives its
/// own.
/// </summary>
public abstract class SelvaneResourceManager : Component
{
    /// <summary>The model of a world object, or null for none. The folder ends in "/" or is empty.</summary>
    public abstract Template? LoadAsset(SelvaneObjectNode node, string folder, string fileName);

    /// <summary>A coordinated effect with these arguments, or null for none.</summary>
    public abstract Template? LoadAsset(Dictionary<string, EncodedValue> properties, string folder, string fileName);
}

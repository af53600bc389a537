namespace Selvane;

/// <summary>Finds portraits for the frames.</summary>
public static class UTILS
{
    /// <summary>The portrait of an object of the world; null for none.</summary>
    public static Picture? GetPortrait(SelvaneObjectNode? node)
    {
        if (PortraitManager.Instance is not { } portraits || node?.SceneObject?.Get<SelvaneNode>() is not { } shown) return null;
        if (portraits.LoadPortrait(shown) is { } found) return found;
        string[] named = [PROPS.PORTRAIT, PROPS.CHARACTER_CUSTOM("portrait")];
        return named.FirstOrDefault(shown.PropertyExists) is { } property ? portraits.LoadPortrait(shown.GetProperty(property).ToString()) : null;
    }
}

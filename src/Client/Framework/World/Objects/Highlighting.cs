namespace Selvane;

/// <summary>The light in which a usable thing stands while the pointer is on it.</summary>
static class Highlighting
{
    public const string Tint = "_Color";

    /// <summary>Brighter than white, which is what most materials have.</summary>
    public static readonly Colour Lamplight = new(2.2f, 1.75f, 1.1f);

    /// <param name="light">Null for its own colours.</param>
    /// <param name="tint">The colour of the material that shines.</param>
    public static void Show(SceneObject thing, Colour? light, string tint = Tint)
    {
        foreach (var renderer in thing.Get<Renderer>() is { } own ? [own] : thing.GetAllInChildren<Renderer>(inactive: true))
            if (light is { } colour) renderer.Overrides.Set(tint, colour);
            else renderer.Overrides.Remove(tint);
    }
}

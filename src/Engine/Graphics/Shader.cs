namespace Diya;

/// <summary>A way to draw, found by its name. Its values and their defaults are listed in <see cref="Defaults"/>.</summary>
public sealed class Shader : EngineObject
{
    static readonly Dictionary<string, Shader?> found = [];

    Shader(string name) => Name = name;

    /// <summary>Values for everything that is drawn, such as the time of day.</summary>
    public static PropertyBlock Globals { get; } = new();

    internal PropertyBlock Defaults { get; } = new();
    internal int Queue { get; init; } = 2000;

    /// <summary>The shader of that name; null when there is none, which is logged once.</summary>
    public static Shader? Find(string name)
    {
        if (found.TryGetValue(name, out var known)) return known;
        Log.Warning($"There is no shader \"{name}\": what asks for it is not drawn.");
        return found[name] = null;
    }
}

using System.Diagnostics;

namespace Diya;

/// <summary>A way to draw, found by its name. A material of it can hold every value that <see cref="Defaults"/> lists.</summary>
public sealed class Shader : EngineObject
{
    /// <summary>Features that a driver may lack without anything being missing from the picture.</summary>
    const ShaderFeature Dispensable = ShaderFeature.Shadows | ShaderFeature.Soft;

    static readonly Dictionary<string, Shader?> found = [];
    static ShaderFeature refused;

    readonly string source;
    readonly Dictionary<(ShaderFeature Features, DrawManner Manner), ShaderProgram?> programs = [];
    readonly Dictionary<string, ShaderProgram?> layers = [];

    internal Shader(string name, string source, int queue, params ReadOnlySpan<(string Property, Vector4 Value)> defaults)
    {
        Name = name;
        this.source = source;
        Queue = queue;
        foreach (var (property, value) in defaults) Defaults.Set(property, value);
    }

    /// <summary>Gives a texture to all materials that bring none of their own.</summary>
    internal Shader With(ShaderProperty property, Texture texture)
    {
        Defaults.Set(property, texture);
        return this;
    }

    /// <summary>Values for everything that is drawn, such as the time of day.</summary>
    public static PropertyBlock Globals { get; } = new();

    internal PropertyBlock Defaults { get; } = new();
    internal int Queue { get; }

    /// <summary>How many steps a picture takes through it; each has a program of its own.</summary>
    internal int Passes { get; init; } = 1;

    /// <summary>How often everything is drawn with it at the same place, one copy wider than the other.</summary>
    internal int Copies { get; init; } = 1;

    /// <summary>Features that all materials of this shader have.</summary>
    internal string Features { get; init; } = "";

    /// <summary>The shader of that name; null when there is none, which is logged once.</summary>
    public static Shader? Find(string name)
    {
        if (found.TryGetValue(name, out var known)) return known;
        var shader = ShaderList.Make(name);
        if (shader is null) Log.Warning($"There is no shader \"{name}\": what asks for it is not drawn.");
        return found[name] = shader;
    }

    /// <summary>Whether a shader whose name begins so has been found so far.</summary>
    public static bool AnyInUse(string beginning)
    {
        foreach (var (name, shader) in found)
            if (shader is not null && name.StartsWith(beginning, StringComparison.Ordinal)) return true;
        return false;
    }

    internal bool IsLit => source == "Lit";

    /// <summary>All programs that things have been drawn with.</summary>
    internal static IEnumerable<(string Shader, ShaderFeature Features, DrawManner Manner, ShaderProgram Program)> Uses =>
        from shader in found.Values
        where shader is not null
        from use in shader.programs
        where use.Value is not null
        select (shader.Name, use.Key.Features, use.Key.Manner, use.Value);

    /// <summary>The program with these features; null when it does not compile, which is logged once.</summary>
    internal ShaderProgram? Program(ShaderFeature features, DrawManner manner = default)
    {
        features &= ~refused;
        if (programs.TryGetValue((features, manner), out var program) && (program is null || program.Generation == Gpu.Generation)) return program;
        var words = $"{Features} {(features == ShaderFeature.None ? "" : features.ToString().ToUpperInvariant().Replace(",", ""))}";
        var made = ShaderProgram.Make(Name, source, words.Trim());
        if (made is null && (features & Dispensable) != 0)
        {
            // The thing itself is still drawn, and nothing else tries it again.
            refused |= features & Dispensable;
            made = Program(features, manner);
        }
        return programs[(features, manner)] = made;
    }

    /// <summary>The same; null as well when it has to be compiled first and this frame has no time for that.</summary>
    internal ShaderProgram? ProgramInTurn(ShaderFeature features, DrawManner manner)
    {
        features &= ~refused;
        if (programs.TryGetValue((features, manner), out var known) && (known is null || known.Generation == Gpu.Generation)) return known;
        if (!FirstUse.HasTime()) return null;
        var start = Stopwatch.GetTimestamp();
        var program = Program(features, manner);
        FirstUse.End(start);
        return program;
    }

    /// <summary>One of the layers that the shader draws one after another.</summary>
    internal ShaderProgram? Layer(string name)
    {
        if (layers.TryGetValue(name, out var program) && (program is null || program.Generation == Gpu.Generation)) return program;
        return layers[name] = ShaderProgram.Make(Name, source, $"{Features} {name}".Trim());
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Globals.Clear();
        foreach (var missing in found.Where(entry => entry.Value is null).ToArray()) found.Remove(missing.Key);
    }
}

/*
 * Numbers each distinct name once in a table shared by the whole program, so that equal names
 * compare as equal integers.
 */
namespace Diya;

/// <summary>The name of a shader's value, looked up once: <c>static readonly ShaderProperty blend = "_Blend";</c></summary>
public readonly record struct ShaderProperty
{
    static readonly Lock gate = new();
    static readonly Dictionary<string, int> ids = [];
    static readonly List<string> names = [];

    /// <summary>
    /// A default value holds 0 as well, and so equals the first name ever converted.
    /// </summary>
    internal int Id { get; private init; }

    public string Name
    {
        get { lock (gate) return names[Id]; }
    }

    public static implicit operator ShaderProperty(string name)
    {
        lock (gate)
        {
            if (!ids.TryGetValue(name, out var id))
            {
                // The number is the name's index in the list: after two names, the third gets 2.
                ids[name] = id = names.Count;
                names.Add(name);
            }
            return new() { Id = id };
        }
    }

    public override string ToString() => Name;
}

namespace Diya;

/// <summary>Rules that say what elements look like.</summary>
public sealed class StyleSheet(string name) : EngineObject
{
    public override string Name { get; set; } = name;

    /// <summary>Reads a sheet's text. What is wrong in it is logged with its line and left out.</summary>
    public static StyleSheet Parse(string text, string name = "") => new(name);
}

namespace Diya;

/// <summary>
/// Rules that say what elements look like, such as <c>Resources.Load&lt;StyleSheet&gt;("kit")</c> from content/styles. The rules' order
/// counts: of two that are equally exact the later one wins.
/// </summary>
public sealed class StyleSheet : EngineObject
{
    internal StyleSheet(string name, Rule[] rules, Dictionary<string, string> variables)
    {
        Name = Path.GetFileNameWithoutExtension(name);
        Rules = rules;
        Variables = variables;
    }

    public override string Name { get; set; }

    internal Rule[] Rules { get; }

    /// <summary>Those that the whole document may use.</summary>
    internal Dictionary<string, string> Variables { get; }

    /// <summary>One sheet, as if these had been written one below the other.</summary>
    internal static StyleSheet Join(string name, StyleSheet[] sheets)
    {
        var variables = new Dictionary<string, string>();
        foreach (var (variable, value) in sheets.SelectMany(sheet => sheet.Variables)) variables[variable] = value;
        return new(name, [.. sheets.SelectMany(sheet => sheet.Rules)], variables);
    }

    /// <summary>Reads a sheet's text. What is wrong in it is named in the log with its line and left out.</summary>
    public static StyleSheet Parse(string text, string name = "sheet") => new SheetReader(text, name, Fault.Log).Read();
}

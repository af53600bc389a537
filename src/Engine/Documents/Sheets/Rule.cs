namespace Diya;

/// <summary>A selector of a sheet with what it sets.</summary>
sealed class Rule(Selector selector, Declaration[] declarations, Dictionary<string, string>? variables)
{
    public Selector Selector => selector;
    public Declaration[] Declarations => declarations;
    public Dictionary<string, string>? Variables => variables;
}

/// <summary>A property with its value as a sheet gives it. A value with variables in it is read for each set of variables anew.</summary>
sealed class Declaration(string name, string text, string file, int line)
{
    Setter[]? setters;

    public string Text => text;
    public bool HasVariables { get; } = text.Contains("var(");

    /// <summary>The properties that it sets; none when its value cannot be read, which is reported once.</summary>
    public Setter[] For(Variables variables) => HasVariables ? Read(variables, Fault.Log) : setters ??= Read(variables, Fault.Log);

    public Setter[] Read(Variables variables, Action<Fault> report)
    {
        try
        {
            var value = HasVariables ? variables.Fill(text) : text;
            return Shorthands.Has(name)
                ? [.. Shorthands.Expand(name, value).Select(part => Properties.Named(part.Name)!.Read(part.Value))]
                : [Properties.Named(name)!.Read(value)];
        }
        catch (FormatException exception)
        {
            report(new(file, line, $"{name}: {exception.Message}"));
            return [];
        }
    }
}

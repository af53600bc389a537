namespace Diya;

/// <summary>One set of rules taken together. Elements to which the same rules apply share it.</summary>
sealed class Look
{
    readonly Rule[] rules;
    readonly Dictionary<string, string> own = [];
    readonly Dictionary<Variables, Variables> inside = [];
    readonly Dictionary<Variables, GivenStyle> styles = [];
    readonly bool readsVariables;
    GivenStyle? style;

    public Look(Rule[] rules)
    {
        this.rules = rules;
        readsVariables = rules.Any(rule => rule.Declarations.Any(declaration => declaration.HasVariables));
        foreach (var rule in rules)
            foreach (var (name, value) in rule.Variables ?? []) own[name] = value;
    }

    /// <summary>The variables that hold for the element and below it.</summary>
    public Variables Inside(Variables above)
    {
        if (own.Count == 0) return above;
        return inside.TryGetValue(above, out var variables) ? variables : inside[above] = new(own, above);
    }

    public GivenStyle For(Variables variables)
    {
        if (!readsVariables) return style ??= Make(variables);
        return styles.TryGetValue(variables, out var found) ? found : styles[variables] = Make(variables);
    }

    GivenStyle Make(Variables variables)
    {
        var data = new StyleData();
        var given = new PropertySet();
        foreach (var rule in rules)
            foreach (var declaration in rule.Declarations)
                foreach (var setter in declaration.For(variables)) setter.Apply(data, ref given);
        return new(data, given);
    }
}

/// <summary>The sheets' values for an element, which cover some of the properties.</summary>
sealed record GivenStyle(StyleData Data, PropertySet Given)
{
    public static readonly GivenStyle Nothing = new(StyleData.Initial, default);
}

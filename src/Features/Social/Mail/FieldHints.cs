namespace Qel;

/// <summary>The labels that stand in text fields while these are empty.</summary>
sealed class FieldHints
{
    readonly NamedParts parts;
    readonly (string Field, string Hint)[] hints;

    public FieldHints(NamedParts parts, params (string Field, string Hint)[] hints)
    {
        this.parts = parts;
        this.hints = hints;
        foreach (var (field, _) in hints) parts.Get<TextField>(field).OnChange(_ => Paint());
    }

    /// <summary>Shows the hints of empty fields. It is called also after a field was filled in silence.</summary>
    public void Paint()
    {
        foreach (var (field, hint) in hints) parts.Show(hint, parts.Get<TextField>(field).Value.Length == 0);
    }
}

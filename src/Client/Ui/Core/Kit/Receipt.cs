namespace Qel;

/// <summary>A line that says what became of the player's last request, and stays until the next one.</summary>
/// <param name="block">The class of the line; its kinds are states of that, as in "fw__receipt--good".</param>
public sealed class Receipt(Element line, string block)
{
    public enum Kind { Plain, Work, Good, Bad }

    /// <summary>Two lines.</summary>
    const int Longest = 150;

    readonly Label label = line as Label ?? line.Find<Label>() ?? new();

    /// <summary>The text is not read as markup.</summary>
    public void Show(string text, Kind kind = Kind.Plain)
    {
        label.Plain = QelLocalize.T(text).Clipped(Longest);
        line.Displayed = text.Length > 0;
        line.Classes.Set($"{block}--work", kind == Kind.Work);
        line.Classes.Set($"{block}--good", kind == Kind.Good);
        line.Classes.Set($"{block}--bad", kind == Kind.Bad);
    }
}

namespace Qel;

/// <summary>Reads the amounts that players type into the questions of guild windows.</summary>
public static class TypedAmount
{
    /// <summary>The longest amount there is has so many digits.</summary>
    public const int MostLetters = 19;
    public const string NoNumber = "Enter a whole number of at least 1.";

    /// <summary>All of the text counts: a number too large to hold is the largest, and whatever is no whole number is 0.</summary>
    public static long Read(string text)
    {
        text = text.Trim();
        return text.Length == 0 || !text.All(char.IsAsciiDigit) ? 0 : long.TryParse(text, out var amount) ? amount : long.MaxValue;
    }

    /// <summary>A field for an amount, in which the most that can be had stands already.</summary>
    public static QuestionEntry Entry(long cap, Func<string, string> tooMuch) => new()
    {
        Text = $"{Math.Max(1, cap)}", Objection = text => Objection(text, cap, tooMuch),
    };

    /// <summary>Why an amount will not do; null when it will.</summary>
    /// <param name="cap">Less than 1 for none.</param>
    public static string? Objection(string text, long cap, Func<string, string> tooMuch) => Read(text) switch
    {
        < 1 => NoNumber,
        var amount when cap > 0 && amount > cap => tooMuch(QelNum.N(cap)),
        // Without a cap, what is beyond all counting is no number.
        > int.MaxValue when cap < 1 => NoNumber,
        _ => null,
    };
}

namespace Qel;

/// <summary>A line that the player writes in a question.</summary>
public sealed class QuestionEntry
{
    /// <summary>The field's first words, and from the yes on those of the player.</summary>
    public string Text { get; set; } = "";

    /// <summary>In letters; 0 for any length.</summary>
    public int Longest { get; init; }

    /// <summary>Says why a text will not do: the note then stands below the field, and the question with it. Null lets it pass.</summary>
    public Func<string, string?>? Objection { get; init; }
}

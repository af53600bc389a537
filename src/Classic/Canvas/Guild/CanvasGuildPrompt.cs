namespace Selvane;

/// <summary>Asks for one line: a name, an amount, a message, or a word that shows that the player means it.</summary>
public sealed class CanvasGuildPrompt : CanvasPart
{
    /// <param name="Title">Shown as it stands, like all of these: others may have written a part of it.</param>
    /// <param name="Verb">The caption of the yes.</param>
    public sealed record Question(string Title, string Note, string Verb)
    {
        public string Text { get; init; } = "";
        /// <summary>Stands in the field while it is empty.</summary>
        public string Hint { get; init; } = "";
        public int Longest { get; init; } = 64;
        public bool IsNumber { get; init; }
        /// <summary>Says what the text would come to.</summary>
        public Func<string, string>? Outcome { get; init; }
    }

    const float LeastTitle = 19;

    public CanvasLabel noteText = null!, outcomeText = null!, confirmLabel = null!;
    public CanvasField written = null!;
    public Colour wrongColour = new(1, 0, 0);

    Question? asked;
    Func<string, string?> take = static _ => null;
    Colour usualColour;

    CanvasPopup Popup => field ??= Get<CanvasPopup>()!;

    /// <param name="take">Answers why the text will not do; null when it has been taken.</param>
    public void Ask(Question question, Func<string, string?> take)
    {
        asked = question;
        this.take = take;
        Popup.titleBar!.titleText!.Plain = question.Title;
        noteText.Plain = question.Note;
        confirmLabel.Text = question.Verb;
        written.Limit = question.Longest;
        written.IsWholeNumber = question.IsNumber;
        written.Placeholder!.Text = question.Hint;
        written.SetSilently(question.Text);
        Foretell(question.Text);
        Popup.Show();
        written.Select();
    }

    /// <summary>For what cannot be undone: the player has to type the word.</summary>
    public void AskTyped(string title, string note, string word, string verb, Action act) =>
        Ask(new(title, note, verb) { Hint = $"Type {word} to approve" }, text =>
        {
            if (!text.Equals(word, StringComparison.OrdinalIgnoreCase)) return $"Not confirmed — type {word} exactly to approve.";
            act();
            return null;
        });

    public void Confirm()
    {
        var before = asked;
        if (take(written.Text.Trim()) is { } objection) Tell(objection, wrongColour);
        // What was taken may have led to another question.
        else if (asked == before) Popup.Hide();
    }

    public void Foretell(string text) => Tell(asked?.Outcome?.Invoke(text.Trim()) ?? "", usualColour);

    protected override void OnCreated() => usualColour = outcomeText.Colour;

    // Titles name what somebody else has called so.
    protected override void OnStarted() => Popup.titleBar!.titleText!.LeastFontSize = LeastTitle;

    void Tell(string text, Colour colour)
    {
        outcomeText.Plain = text;
        outcomeText.Colour = colour;
        outcomeText.Object.Active = text.Length > 0;
    }
}

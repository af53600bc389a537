namespace Diya;

/// <summary>
/// An element that shows a text. What is shown comes from <see cref="Text"/> through translation and letter case, so code reads back what it wrote.
/// </summary>
public abstract class TextElement : Element
{
    string text = "";

    public string Text
    {
        get => text;
        set
        {
            if (ReferenceEquals(text, value) || text == value) return;
            var before = text;
            SetTextSilently(value);
            TextChanged(before);
        }
    }

    /// <summary>What stands on the screen.</summary>
    public string ShownText { get; private set; } = "";

    /// <summary>Reads tags such as <c>&lt;b&gt;</c> in the text.</summary>
    public bool RichText { get; set; } = true;

    /// <summary>Sets the text without telling anyone.</summary>
    public void SetTextSilently(string value)
    {
        text = value;
        RefreshShownText();
    }

    /// <summary>Called after <see cref="Text"/> was changed.</summary>
    protected virtual void TextChanged(string before)
    {
        if (Panel is null && !IsHeard<TextChange>()) return;
        var change = UiEvent.Take<TextChange>();
        (change.Previous, change.Text) = (before, text);
        Send(change);
    }

    /// <summary>Turns a text into the player's language; asked whenever a text is set and when the language changes.</summary>
    public static Func<TextElement, string, string>? Translate { get; set; }

    /// <summary>Turns a translated text into its final letter case.</summary>
    public static Func<TextElement, string, string>? SetCase { get; set; }

    internal void RefreshShownText()
    {
        var shown = Translate?.Invoke(this, text) ?? text;
        ShownText = SetCase?.Invoke(this, shown) ?? shown;
    }
}

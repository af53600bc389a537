using System.Text;

namespace Selvane;

/// <summary>Takes out of a field what may not stand in it, while the player types.</summary>
public sealed class RichInputSanitizer : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasField? inputField;
    public int maxCharacters = 20;
    public string blockedCharacters = "#";
    /// <summary>With everything from a "&lt;" to the next "&gt;".</summary>
    public bool stripRichTextTags = true;

    public string Sanitize(string input)
    {
        var clean = new StringBuilder();
        var isTag = false;
        foreach (var letter in input)
        {
            if (clean.Length >= maxCharacters) break;
            if (stripRichTextTags && (isTag || letter == '<')) isTag = letter != '>';
            else if (!blockedCharacters.Contains(letter)) clean.Append(letter);
        }
        // Half a character is none.
        if (clean.Length > 0 && char.IsHighSurrogate(clean[^1])) clean.Length--;
        return clean.ToString();
    }

    public void OnValueChanged(string value)
    {
        if (inputField.Live() is not { } field || Sanitize(value) is var clean && clean == value) return;
        var caret = field.CaretPosition + clean.Length - value.Length;
        field.SetSilently(clean);
        field.CaretPosition = Math.Clamp(caret, 0, clean.Length);
    }

    protected override void OnCreated()
    {
        inputField ??= Get<CanvasField>();
        if (inputField is null) Enabled = false;
    }

    protected override void OnEnabled() => inputField?.Changed += OnValueChanged;
    protected override void OnDisabled() => inputField?.Changed -= OnValueChanged;
}

namespace Qel;

/// <summary>The line under a form that says how it goes.</summary>
static class StatusLine
{
    /// <summary>More letters would push the form's buttons off the screen.</summary>
    const int Longest = 200;

    /// <summary>Whatever is neither progress nor an instruction is shown as an error. The web site's words are shown as they are.</summary>
    public static void Write(Label? line, string? message)
    {
        message ??= "";
        var isCalm = message.Length == 0 || message.EndsWith("...", StringComparison.Ordinal) || message.EndsWith('…')
            || message.StartsWith("Enter the 6-digit", StringComparison.Ordinal);
        line?.RichText = false;
        line?.Text = message.Length > Longest ? message[..Longest] + "…" : message;
        line?.Classes.Set("qel-reg-status--error", !isCalm);
    }
}

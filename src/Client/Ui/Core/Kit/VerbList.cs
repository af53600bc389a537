namespace Qel;

/// <summary>Something that the player can do, or a reason why not.</summary>
/// <param name="Reason">Null when it can be done; else the button is off, and an empty reason is not shown.</param>
/// <param name="Look">A class for the button, such as "k-b--go".</param>
public sealed record Verb(string Label, Action Run, string? Reason = null, string Look = "")
{
    public const string Bright = "k-b--go", Risky = "k-b--danger";
}

/// <summary>Buttons that change with what is selected. Those that stay are kept, so news costs no press.</summary>
/// <param name="layout">One whose labels "text" and "reason" are filled, as those of "kit/verb".</param>
public sealed class VerbList(Element host, string layout = "kit/verb")
{
    readonly KeyedList<string, Verb> list = new(host, layout, static verb => verb.Label, Bind)
    {
        SelectedClass = null,
        // The second half of a double click may find a verb for somebody else.
        Clicked = static (verb, click) =>
        {
            if (verb.Reason is not null || click.Clicks > 1) return;
            Router.CountOnce();
            QelUIAudio.Tick();
            verb.Run();
        },
    };

    public void Show(IEnumerable<Verb> verbs) => list.Show(verbs);

    static void Bind(Element button, Verb verb)
    {
        button.Need<Label>("text").Text = verb.Label;
        button.Need<Label>("reason").Text = verb.Reason ?? "";
        button.Enabled = verb.Reason is null;
        foreach (var look in (string[])[Verb.Bright, Verb.Risky]) button.Classes.Set(look, look == verb.Look);
    }
}

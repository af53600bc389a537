using Qel;

namespace Selvane;

/// <summary>A small window in which the player writes one text about a guild. An empty one only closes it.</summary>
/// <param name="opens">The event that opens it.</param>
public abstract class UISelvaneGuildWords(string layout, string opens, string field, string button) : UISelvaneWindowBase(layout)
{
    protected UITextField Text { get; private set; } = null!;

    protected static GuildSource Guild => UISelvaneGuildPanel.Guild;

    public override void Show()
    {
        base.Show();
        Text.FocusInput();
    }

    /// <summary>False when it was held back: then the window stays, with what was typed.</summary>
    protected abstract bool Send(string text);

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        Text = window.Need<UITextField>(field);
        Wiring.Click(window.Need(button), Finish);
        if (!Text.MultiLine) Wiring.Return(Text, Finish);
        // A second press of what has opened it.
        Wiring.Event(opens, Toggle);
        return true;
    }

    void Finish()
    {
        if (Text.Value.Trim() is not { Length: > 0 } text || Send(text)) Hide();
    }
}

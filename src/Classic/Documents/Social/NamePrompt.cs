/*
 * Asks for a name and passes it, trimmed, to the submit action. Open and Close set IsOpen, and the
 * owner must call Fade in each frame to bring the panel's opacity after it.
 */
namespace Selvane;

/// <summary>A card over a window that asks for a player's name. It comes and goes in steps, one in each frame.</summary>
sealed class NamePrompt
{
    readonly Element panel;
    readonly UITextField field;
    readonly Action<string> submit;

    public NamePrompt(Element panel, string button, Action<string> submit, Wiring wiring)
    {
        this.panel = panel;
        this.submit = submit;
        field = panel.Need<UITextField>("player-name");
        panel.Displayed = false;
        wiring.Click(panel.Need(button), Submit);
        wiring.Click(panel.Need("Window-close-button"), Close);
        wiring.Return(field, Submit);
        wiring.Escape(MemberMenu.EscapeOrder, () =>
        {
            // Read before Close clears it, so that Escape is reported as used only when there was
            // a card to close.
            var wasOpen = IsOpen;
            Close();
            return wasOpen;
        });
    }

    public bool IsOpen { get; private set; }

    public void Open()
    {
        IsOpen = panel.Displayed = true;
        field.SetSilently("");
        panel.Schedule.AfterLayout(field.FocusInput);
    }

    /// <summary>
    /// Only the flag changes here; the panel stays displayed while Fade takes it away.
    /// </summary>
    public void Close() => IsOpen = false;

    /// <summary>Waits for a name.</summary>
    public void Submit()
    {
        // A name of nothing but spaces leaves the card open and submits nothing.
        if (field.Value.Trim() is not { Length: > 0 } name) return;
        Close();
        submit(name);
    }

    public void Fade()
    {
        var opacity = UITools.OpacityOf(panel);
        if (IsOpen && opacity < 1) UITools.FadeInElement(panel);
        else if (!IsOpen && opacity > 0) UITools.FadeOutElement(panel);
    }
}

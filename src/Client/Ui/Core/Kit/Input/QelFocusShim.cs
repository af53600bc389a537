namespace Qel;

/// <summary>Where typed keys go, between the documents and the older canvas windows.</summary>
public static class QelFocusShim
{
    /// <summary>Sends keys to the focused element of a panel. Focusing an element has done that already.</summary>
    public static void SelectPanelForKeyboard(Panel? panel) => panel.Live()?.Focused?.Focus();

    /// <summary>Whether the player writes in a field that belongs to no document.</summary>
    public static bool LegacyInputSelected() => Router.Keyboard is { IsTyping: true } && KeyboardFocus.Element is null;
}

namespace Selvane;

/// <summary>The player's place before a world that is full.</summary>
public sealed class CanvasQueue : ListeningComponent
{
    public SceneObject? queuePanel;
    public CanvasLabel? countText, messageText;

    /// <summary>Ends the login that waits. Whoever has left one world for another goes back to the login.</summary>
    public void Leave()
    {
        if (SelvaneClient.Instance is { SelvaneState: GameState.Login } client) client.CancelLogin();
        else SelvaneClient.Instance?.ProcessServerLogout(connectToLoginServer: false);
        Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.LOGIN_QUEUE, place => Show(place.eventArgs.ElementAtOrDefault(0), place.eventArgs.ElementAtOrDefault(1)));
        // Either way the waiting is over.
        wiring.Event(EVENTS.LOGIN_RESPONSE, Hide);
        wiring.Event("World_Error", Hide);
    }

    void Show(string? position, string? message)
    {
        queuePanel?.Active = true;
        countText?.Plain = string.IsNullOrEmpty(position) ? "" : $"{Translations.Say("You are")} {position}";
        messageText?.Plain = message ?? "";
    }

    void Hide() => queuePanel?.Active = false;
}

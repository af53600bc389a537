/*
 * Shows the worlds when SHOW_SERVER_LIST arrives, keeps the selected one and connects to it on
 * request. The connection runs as a task that OnFrame polls, because its outcome decides between
 * the character selection and a return to the login. Escape and Return are taken over in Show and
 * given back in Hide, so the two have to stay paired.
 */
namespace Selvane;

/// <summary>The worlds that the player can choose from.</summary>
public sealed class CanvasServerList : VyList<CanvasServerListEntry>
{
    public CanvasButton? connectButton;
    public SceneObject? panel;

    const float KeyOrder = 32000;

    readonly Wiring wiring = new();
    List<WorldServerEntry> serverEntries = [];
    Task<bool>? connectTask;

    public WorldServerEntry? selectedEntry { get; private set; }

    public void Show()
    {
        panel?.Active = true;
        Router.OnEscape(KeyOrder, Dismiss);
        Router.OnReturn(KeyOrder, TakeReturn);
        ClearAllCells();
        Refresh();
    }

    public void Hide()
    {
        panel?.Active = false;
        StopListening();
    }

    /// <summary>Closes the list without a choice, and ends the login that waits for one.</summary>
    public void Cancel()
    {
        Hide();
        SelectEntry(null);
        SelvaneClient.Instance!.CancelLogin();
    }

    bool Dismiss()
    {
        Cancel();
        return true;
    }

    bool TakeReturn()
    {
        ConnectToSelectedServer();
        return true;
    }

    void StopListening()
    {
        Router.OffEscape(Dismiss);
        Router.OffReturn(TakeReturn);
    }

    /// <summary>
    /// Redraws the list as well, because each cell compares its own name with the selection to
    /// place the mark.
    /// </summary>
    public void SelectEntry(WorldServerEntry? entry)
    {
        selectedEntry = entry;
        connectButton?.Interactable = entry is not null;
        Refresh();
    }

    public void ConnectToSelectedServer()
    {
        if (selectedEntry is not { } world) return;
        Hide();
        connectTask = SelvaneClient.Instance?.ConnectToGameServer(world.Name);
        SelectEntry(null);
    }

    /// <summary>
    /// Takes a new snapshot at each count. UpdateCell indexes that same list, so the count has to
    /// be asked for before cells are filled.
    /// </summary>
    public override int NumberOfCells() => (serverEntries = ListedWorld.All()).Count;

    public override void UpdateCell(int index, CanvasServerListEntry cell) => cell.SetServerDetails(serverEntries[index], this);

    protected override void OnStarted()
    {
        wiring.Event(EVENTS.SHOW_SERVER_LIST, Show);
        SelectEntry(null);
        Hide();
    }

    protected override void OnDestroyed()
    {
        wiring.Dispose();
        StopListening();
    }

    protected override void OnFrame()
    {
        if (connectTask is not { IsCompleted: true } finished) return;
        // Cleared first, so that one outcome is handled once. A failed or cancelled task counts as
        // a refusal, and its Result is not read, which would throw.
        connectTask = null;
        if (CharacterSelectionCreationManager.Instance is not { } characters) return;
        if (finished is { IsCompletedSuccessfully: true, Result: true }) characters.StartCharacterSelection();
        // Who has left the queue is on the way there already.
        else if (SelvaneClient.Instance is { SelvaneState: not GameState.Login } client) client.ReturnToLogin();
    }
}

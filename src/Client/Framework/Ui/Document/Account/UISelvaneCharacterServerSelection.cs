namespace Selvane;

/// <summary>The list of worlds: the player picks one and connects to it.</summary>
public sealed class UISelvaneCharacterServerSelection : UISelvaneWindowBase
{
    public Layout? listElementTemplate;

    readonly List<WorldServerEntry> serverEntries = [];
    ListView? list;
    Button? connectButton;
    Task<bool>? connectTask;

    public UISelvaneCharacterServerSelection() => hideOnEscKey = true;

    /// <summary>The player has closed the list without a choice.</summary>
    public event Action? Cancelled;
    /// <summary>The player is at another world now, and has other characters there.</summary>
    public event Action? Connected;
    /// <summary>The player is at no world any more. Why has been told.</summary>
    public event Action? Lost;

    public WorldServerEntry? selectedEntry { get; private set; }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        list = uiScreen?.Find<ListView>("server-list");
        list?.MakeRow = () => new UISelvaneServerListEntry(listElementTemplate!.CreateOne()).Row;
        list?.BindRow = (row, index) => ((UISelvaneServerListEntry)row.UserData!).SetServerDetails(serverEntries[index], this);
        connectButton = uiScreen?.Find<Button>("connect-button");
        connectButton?.Enabled = false;
        if (connectButton is not null) Wiring.Click(connectButton, ConnectToSelectedServer);
        if (uiScreen?.Find<Button>("cancel-button") is { } cancel) Wiring.Click(cancel, serverCancel);
        if (uiScreen is not null) Wiring.On<KeyDown>(uiScreen, OnKey, Way.Down);
        return true;
    }

    protected override void registerEvents() => SelvaneEventSystem.RegisterEvent(EVENTS.SHOW_SERVER_LIST, OnEvent);
    protected override void unregisterEvents() => SelvaneEventSystem.UnregisterEvent(EVENTS.SHOW_SERVER_LIST, OnEvent);

    public override void OnEvent(SelvaneEventData eData) => Show();

    public override void Show()
    {
        base.Show();
        UpdateData();
        // Or keys would go on writing into the form behind it.
        uiScreen?.Focus();
    }

    public override void UpdateData()
    {
        serverEntries.Clear();
        serverEntries.AddRange(ListedWorld.All());
        list?.Items = serverEntries;
        list?.Refresh();
    }

    public void SelectEntry(WorldServerEntry entry)
    {
        selectedEntry = entry;
        connectButton?.Enabled = true;
        list?.Refresh();
    }

    /// <summary>The arrows step through the worlds that take players. Return connects, and where none is chosen it first chooses one.</summary>
    void OnKey(KeyDown key)
    {
        if (key.Key is Key.UpArrow) Step(-1);
        else if (key.Key is Key.DownArrow) Step(1);
        else if (key.Key is not (Key.Return or Key.KeypadEnter)) return;
        else if (!key.Repeated && selectedEntry is null) Step(1);
        else if (!key.Repeated) ConnectToSelectedServer();
        key.Stop();
    }

    void Step(int direction)
    {
        var open = serverEntries.FindAll(static world => new ListedWorld(world).CanBeChosen);
        if (open.Count == 0) return;
        var last = open.FindIndex(world => world.Name == selectedEntry?.Name);
        SelectEntry(open[Math.Clamp(last + direction, 0, open.Count - 1)]);
    }

    protected internal override void onWindowCloseButtonClicked() => serverCancel();

    void serverCancel()
    {
        Hide();
        Cancelled?.Invoke();
    }

    void ConnectToSelectedServer()
    {
        if (selectedEntry is not { } world) return;
        Hide();
        connectTask = SelvaneClient.Instance?.ConnectToGameServer(world.Name);
        selectedEntry = null;
        connectButton?.Enabled = false;
    }

    protected override void OnFrame()
    {
        if (connectTask is not { IsCompleted: true } finished) return;
        connectTask = null;
        if (finished is not { IsCompletedSuccessfully: true, Result: true })
        {
            Lost?.Invoke();
            return;
        }
        CharacterSelectionCreationManager.Instance?.StartCharacterSelection();
        Hide();
        Connected?.Invoke();
    }
}

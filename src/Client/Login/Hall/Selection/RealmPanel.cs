/*
 * Shows the realms, lets the player select one and connects to it. The selection is shared by the
 * bound documents, so a click in one rebuilds the rows and the caption in all. The owner has to
 * call ObserveRealmConnection regularly, since nothing else here notices the end of a connection.
 * It learns of the course through two callbacks: leaving before the connection starts, arrived
 * after it has ended, with or without success.
 */
using Selvane;

namespace Qel;

/// <summary>The list of realms, with the way to another one.</summary>
/// <param name="leaving">The player gives up the present realm, and whatever was begun in it.</param>
/// <param name="arrived">The connection has come about, or has failed.</param>
sealed class RealmPanel(HallStatus status, Action leaving, Action arrived) : HallPiece<RealmPanel.BoundRoot>(static root => new(root))
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Button? realmToggleButton = screen.Find<Button>("qel_cs_realmPill");
        public readonly Label? realmName = screen.Find<Label>("qel_cs_realmNameLabel");
        public readonly Element? realmPanel = screen.Find("qel_cs_realmsOverlay");
        public readonly Element? realmList = screen.Find("qel_cs_realmListContainer");
        public readonly Label? realmEmptyLabel = screen.Find<Label>("qel_cs_realmEmptyLabel");
        public readonly Button? realmCloseButton = screen.Find<Button>("qel_cs_realmsBackButton");
        public readonly Button? realmConnectButton = screen.Find<Button>("qel_cs_realmsConnectButton");
    }

    const string NoWayToRealm = "Unable to connect to that realm.";

    Task<bool>? realmConnectTask;
    /// <summary>
    /// Kept only for the message of success, since the selection may have moved on by then.
    /// </summary>
    string? pendingRealmName;
    string selectedRealmName = "";

    static string CurrentRealm => SelvaneClient.Instance?.WorldId ?? "";

    /// <summary>
    /// Stays true after the task has ended, until ObserveRealmConnection or Forget clears the
    /// field; the screen counts as busy until then.
    /// </summary>
    public bool IsConnecting => realmConnectTask is not null;
    /// <summary>
    /// Reads the first document only, as the panel is opened and closed in all of them at once.
    /// </summary>
    public bool IsRealmPanelShown => boundRoots is [{ realmPanel.Displayed: true }, ..];

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        toElements.ClickIfAny(bound.realmToggleButton, ToggleRealmPanel);
        toElements.ClickIfAny(bound.realmCloseButton, HideRealmPanel);
        toElements.ClickIfAny(bound.realmConnectButton, ConnectSelectedRealm);
        // A newly bound document starts with the list closed, whatever its layout says.
        bound.realmPanel?.Displayed = false;
    }

    public override void Unbind()
    {
        // The rows carry callbacks into this panel, so they are removed while the roots are still
        // at hand.
        foreach (var bound in boundRoots) bound.realmList?.Clear();
        base.Unbind();
    }

    /// <summary>The outcome of a connection is not awaited any more.</summary>
    public void Forget()
    {
        // This only stops the watching. The task itself is not cancelled and may still connect.
        realmConnectTask = null;
        pendingRealmName = null;
    }

    /// <summary>Whether the way to the list stands on the screen at all.</summary>
    public void ShowPill(bool isShown)
    {
        foreach (var bound in boundRoots) bound.realmToggleButton?.Displayed = isShown;
    }

    void ToggleRealmPanel()
    {
        if (IsRealmPanelShown) HideRealmPanel();
        else ShowRealmPanel();
    }

    public void ShowRealmPanel()
    {
        // Read anew at each opening, so that status, load and queue are not those of the last
        // time.
        RebuildRealmLists();
        foreach (var bound in boundRoots) bound.realmPanel?.Displayed = true;
    }

    public void HideRealmPanel()
    {
        foreach (var bound in boundRoots) bound.realmPanel?.Displayed = false;
    }

    void SelectRealm(string worldId)
    {
        selectedRealmName = worldId;
        RebuildRealmLists();
        // The row that the keyboard was on has been replaced.
        foreach (var bound in boundRoots) bound.realmList?.Children.FirstOrDefault(row => row.ViewKey == worldId)?.Focus();
    }

    public void RebuildRealmLists()
    {
        var realms = ReadRealms();
        // Names are compared exactly, with case. If the list could not be read, the selection
        // falls back to the current realm, which is "" without a client.
        if (!realms.Exists(realm => realm.Name == selectedRealmName)) selectedRealmName = CurrentRealm;
        // Without a name there is nothing to fill in, so the caption stays general.
        var caption = selectedRealmName.Length > 0
            ? QelLocalize.T("ENTER {0}").Replace("{0}", RichText.Escape(selectedRealmName.ToUpperInvariant()))
            : "ENTER REALM";
        foreach (var bound in boundRoots)
        {
            bound.realmName?.Plain = CurrentRealm.Length > 0 ? CurrentRealm : QelLocalize.T("SERVER");
            // A selected realm that is not listed gives null from Find, which fails the pattern
            // and disables the button.
            bound.realmConnectButton?.Enabled = realms.Find(realm => realm.Name == selectedRealmName) is { RealmSelectable: true };
            bound.realmConnectButton?.Text = caption;
            bound.realmEmptyLabel?.Displayed = realms.Count == 0;
            bound.realmList?.Clear();
            foreach (var (index, realm) in realms.Index())
                bound.realmList?.Add(realm.Build(index, isSelected: realm.Name == selectedRealmName, () => SelectRealm(realm.Name)));
        }
    }

    static List<RealmRow> ReadRealms()
    {
        var realms = new List<RealmRow>();
        try
        {
            foreach (var entry in ListedWorld.All())
                if (!string.IsNullOrEmpty(entry.Name)) realms.Add(new(entry, CurrentRealm));
        }
        catch (Exception fault)
        {
            Log.Warning("[QelCharacterSelectionUI] Could not read realm map", fault);
        }
        // Sorted without regard to case, so "alba" comes before "Borea". The position also numbers
        // the row's elements.
        return [.. realms.OrderBy(realm => realm.Name, StringComparer.OrdinalIgnoreCase)];
    }

    void ConnectSelectedRealm() => ConnectToRealm(selectedRealmName);

    void ConnectToRealm(string worldId)
    {
        // Nothing happens without a client, without a name or while another connection is pending,
        // so a second click cannot start a second task.
        if (SelvaneClient.Instance is not { } client || worldId.Length == 0 || realmConnectTask is not null) return;
        if (worldId == CurrentRealm)
        {
            HideRealmPanel();
            return;
        }
        // Comes before the attempt, so whatever was begun is given up even if the client then
        // returns no task.
        leaving();
        realmConnectTask = client.ConnectToGameServer(worldId);
        // IsConnecting stays false here, so the screen is not held busy by a connection that never
        // began.
        if (realmConnectTask is null)
        {
            status.ShowStatus("Realm switching is not available at this point in login.");
            return;
        }
        pendingRealmName = worldId;
        status.ShowStatus($"Connecting to {worldId}...", isBusy: true);
        HideRealmPanel();
    }

    public void ObserveRealmConnection()
    {
        // Leaves at once while the task is running, so that reading Result below cannot block the
        // frame.
        if (realmConnectTask is not { IsCompleted: true } ended) return;
        // The order of the cases matters: Result throws on a cancelled or failed task. A failure
        // that wraps "Timed out" shows just those words; one with an empty message shows
        // NoWayToRealm.
        status.ShowStatus(ended switch
        {
            { IsCanceled: true } => "Realm connection was cancelled.",
            { Exception: { } fault } => fault.GetBaseException().Message is { Length: > 0 } reason ? reason : NoWayToRealm,
            { Result: true } => $"Connected to {pendingRealmName}.",
            _ => NoWayToRealm,
        });
        // After the message, which needs the name, and before arrived, so that the owner no longer
        // finds a connection pending.
        Forget();
        // Also after a failure: the former realm's characters may be gone by then.
        arrived();
        // The current realm may be another one now, which changes the marks, the caption and the
        // button.
        RebuildRealmLists();
    }
}

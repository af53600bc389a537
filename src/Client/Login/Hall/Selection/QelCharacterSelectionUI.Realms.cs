/*
 * Lists the realms, connects to the selected one and shows the queue. Selecting a row only stores
 * its name and rebuilds the lists; ConnectToRealm starts the task. ObserveRealmConnection polls
 * that task without waiting for it, and once it has ended reports the outcome, clears the pending
 * state and starts the character selection again.
 */
using Selvane;

namespace Qel;

// The list of realms with the way to another one, and the queue before a full one.
public sealed partial class QelCharacterSelectionUI
{
    const string NoWayToRealm = "Unable to connect to that realm.";

    /// <summary>
    /// Set from the start of a connection until its outcome has been told; meanwhile ConnectToRealm
    /// refuses another.
    /// </summary>
    Task<bool>? realmConnectTask;
    string? pendingRealmName;
    string selectedRealmName = "";

    static string CurrentRealm => SelvaneClient.Instance?.WorldId ?? "";

    /// <summary>
    /// The first document answers for all, since the panels are shown and hidden together. Without
    /// a document or a panel the answer is false.
    /// </summary>
    bool IsRealmPanelShown => boundRoots is [{ realmPanel.Displayed: true }, ..];

    void ToggleRealmPanel()
    {
        if (IsRealmPanelShown) HideRealmPanel();
        else ShowRealmPanel();
    }

    void ShowRealmPanel()
    {
        RebuildRealmLists();
        foreach (var bound in boundRoots) bound.realmPanel?.Displayed = true;
    }

    void HideRealmPanel()
    {
        foreach (var bound in boundRoots) Hide(bound.realmPanel);
    }

    void SelectRealm(string worldId)
    {
        selectedRealmName = worldId;
        RebuildRealmLists();
        // The row that the keyboard was on has been replaced.
        foreach (var bound in boundRoots) bound.realmList?.Children.FirstOrDefault(row => row.ViewKey == worldId)?.Focus();
    }

    void RebuildRealmLists()
    {
        var realms = ReadRealms();
        // A name that is no longer listed, or still empty, gives way to the current realm.
        if (!realms.Exists(realm => realm.Name == selectedRealmName)) selectedRealmName = CurrentRealm;
        // The name goes in after translation, so one key serves each realm: "Aster" gives "ENTER
        // ASTER".
        var caption = selectedRealmName.Length > 0
            ? QelLocalize.T("ENTER {0}").Replace("{0}", RichText.Escape(selectedRealmName.ToUpperInvariant()))
            : "ENTER REALM";
        foreach (var bound in boundRoots)
        {
            bound.realmName?.Plain = CurrentRealm.Length > 0 ? CurrentRealm : QelLocalize.T("SERVER");
            // Disabled for the current realm as well, since RealmSelectable excludes it.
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
            // Entries without a name are passed over, because selecting and connecting both go by
            // name.
            foreach (var entry in ListedWorld.All())
                if (!string.IsNullOrEmpty(entry.Name)) realms.Add(new(entry, CurrentRealm));
        }
        catch (Exception fault)
        {
            // The rows read before the failure are kept, so the list may come out short or empty
            // but is still drawn.
            Log.Warning("[QelCharacterSelectionUI] Could not read realm map", fault);
        }
        return [.. realms.OrderBy(realm => realm.Name, StringComparer.OrdinalIgnoreCase)];
    }

    void ConnectSelectedRealm() => ConnectToRealm(selectedRealmName);

    void ConnectToRealm(string worldId)
    {
        if (SelvaneClient.Instance is not { } client || worldId.Length == 0 || realmConnectTask is not null) return;
        if (worldId == CurrentRealm)
        {
            HideRealmPanel();
            return;
        }
        // Gives up an entry into the world that was begun in the present realm, before the
        // connection starts.
        isEntering = false;
        realmConnectTask = client.ConnectToGameServer(worldId);
        // With no task nothing has begun: the panel stays open, and the null field allows another
        // try.
        if (realmConnectTask is null)
        {
            ShowStatus("Realm switching is not available at this point in login.");
            return;
        }
        pendingRealmName = worldId;
        ShowStatus($"Connecting to {worldId}...", isBusy: true);
        HideRealmPanel();
    }

    void ObserveRealmConnection()
    {
        if (realmConnectTask is not { IsCompleted: true } ended) return;
        // Cancellation and failure are tested first, because reading Result would throw for them.
        // A failure shows the message of its innermost exception, or the general text if that is
        // empty.
        ShowStatus(ended switch
        {
            { IsCanceled: true } => "Realm connection was cancelled.",
            { Exception: { } fault } => fault.GetBaseException().Message is { Length: > 0 } reason ? reason : NoWayToRealm,
            { Result: true } => $"Connected to {pendingRealmName}.",
            _ => NoWayToRealm,
        });
        // Cleared only after the message, which still reads pendingRealmName.
        realmConnectTask = null;
        pendingRealmName = null;
        // Also after a failure: the former realm's characters may be gone by then.
        manager.Live()?.StartCharacterSelection();
        RebuildRealmLists();
    }

    /// <summary>Called several times a second while the player waits, so the card enters only once.</summary>
    void ShowQueue(string count, string message)
    {
        ClearStatus();
        foreach (var bound in boundRoots)
        {
            bound.queueCount?.Plain = count;
            bound.queueMessage?.Plain = QelLocalize.T(QueueWords(message));
            bound.queueEta?.Text = "";
            // Texts are renewed at each call, but a panel that is missing or already shown goes no
            // further, so its entrance does not start over.
            if (bound.queuePanel is not { Displayed: false } overlay) continue;
            overlay.Displayed = true;
            HallScreens.Reveal(bound.queueCard);
        }
    }

    /// <summary>The server's word for it would tell the player nothing.</summary>
    static string QueueWords(string message) => message.Length == 0 || message.Contains("queue", StringComparison.OrdinalIgnoreCase)
        ? "The world is full. A place is being held for you."
        : message;

    void HideQueue()
    {
        foreach (var bound in boundRoots) Hide(bound.queuePanel);
    }
}

/*
 * One window holding two views, the party pane and the lobby board, with nearOpen deciding which
 * is live. Build makes the parts for both views once, and Paint hands over to the parts of the
 * open view only. Each way in leads to Show, which sets nearOpen before Open, because the
 * entrance, the suppressor and the first paint depend on it. Group events, lobby events and a
 * timer ask for repaints through PaintSoon.
 */
using Selvane;

namespace Qel;

/// <summary>Two views that are never open together: the party with its rules, and the board on which one finds a party.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelPartyWindow() : GameWindow<QelPartyWindow>("party/window", order: 33700, hold: "QEL.Party"), IPartyDoor
{
    const float nearbyRefreshMs = 800;

    PartyRoster roster = null!;
    LootRules loot = null!;
    InvitationRules invitations = null!;
    RoomForm ownRoom = null!;
    SeatRequests requests = null!;
    LobbyList lobbies = null!;

    /// <summary>The board is the view that is open, or is about to be.</summary>
    bool nearOpen;

    /// <summary>The party's view leaves the HUD, so that a whisper can open the chat beside it.</summary>
    public override string? Suppressor => nearOpen ? "Qel.PartyLobby" : null;

    protected override string Title => "Party Window";
    protected override string Tag => "[Qel Party]";
    protected override string DuplicateWarning => $"{Tag} duplicate party window retired; the first window remains authoritative.";
    protected override bool HasMockSource => LobbySource is not null;

    public static void OpenWindow() => Instance?.Show(board: false);
    public static void OpenNearbyWindow() => Instance?.Show(board: true);

    public static void ToggleParty()
    {
        // Toggling while the board is open switches to the party view; only an open party view is
        // closed.
        if (IsOpen && !Instance!.nearOpen) Close();
        else OpenWindow();
    }

    void IPartyDoor.OpenNearby() => Show(board: true);

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GROUP_UPDATE, PaintSoon);
        lobbyLive.Listen(wiring, PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        QuestionCard = new(wiring, Need("pw_confirm"));
        wiring.Click(Need("pw_scrim"), Dismiss);
        wiring.Tap(Need("pw_nearby"), OpenNearbyWindow);
        var party = Need("party_win");
        roster = new(wiring, party, question => question.Put(this), left: Close);
        loot = new(wiring, party, PaintSoon);
        invitations = new(wiring, party, PaintSoon);
        var board = Need("lobby_win");
        ownRoom = new(wiring, board, () => Lob, PaintSoon);
        requests = new(board, () => Lob, PaintSoon);
        lobbies = new(wiring, board, () => Lob, PaintSoon);
    }

    protected override void Opened(Wiring wiring)
    {
        if (nearOpen) QelWindowGround.Paint(Need("lbz_ground"), "vuded-dungeon");
        wiring.Every(Root, nearbyRefreshMs, () =>
        {
            // Live lobbies are pumped only while the board is open and no LobbySource replaces
            // them. The repaint runs in both views, which keeps the roster's distances current.
            if (nearOpen && LobbySource is null) lobbyLive.Pump();
            PaintSoon();
        });
    }

    /// <summary>
    /// Clearing the flag lifts the board's suppressor once the window is shut.
    /// </summary>
    protected override void Closed() => nearOpen = false;

    protected override void Paint()
    {
        if (nearOpen)
        {
            PaintLobbies();
            return;
        }
        roster.Paint();
        loot.Paint();
        invitations.Paint();
    }

    void PaintLobbies()
    {
        var mine = Lob.Mine;
        ownRoom.Paint(mine);
        requests.Paint(mine);
        lobbies.Paint(mine);
    }

    protected override void PlayEntrance()
    {
        Need("party_win").Displayed = !nearOpen;
        Need("lobby_win").Displayed = nearOpen;
        // The entrance acts on Card, so it must point at the view now displayed before the base
        // method runs.
        Card = Need(nearOpen ? "lbz_card" : "party_win");
        base.PlayEntrance();
    }

    protected override void Dock()
    {
        base.Dock();
        PadToSafeArea(Need("lobby_win"));
    }

    void Show(bool board)
    {
        // Switching views closes the window first, so that Opened and the entrance run again for
        // the other view. Closed resets nearOpen, which is why the flag is set after this step.
        if (IsOpen && nearOpen != board) Close();
        nearOpen = board;
        Open();
        // If Open did not open the window, the flag falls back to false, so a closed window does
        // not claim the board.
        nearOpen &= IsOpen;
    }
}

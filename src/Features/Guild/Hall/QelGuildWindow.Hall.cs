/*
 * Runs the tab rail of the hall and hands the page and the bar below it to the room on show.
 * BuildHall creates the rooms once and must come before any other method here that paints or
 * opens. OpenRoom switches rooms, lets the new one ask for its data and requests a paint;
 * PaintHall then draws the tabs, shows the right page, and calls the room's Paint before its Bar.
 * The room field decides which tab, page and IGuildRoom are current, with the two lock flags able
 * to put a closed door in front.
 */
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// The tabs of the hall's rooms, and the bar below them with all that can be done there.
public sealed partial class QelGuildWindow
{
    enum Room { Roster, Exams, Dungeon, Treasury, Workshop, Stores, Petitions, War }

    sealed record RoomTab(Room Room, string Name, string Icon, bool IsLocked, int Count);

    /// <summary>
    /// Looked up by the number of a Room, as pages is, so the enum, this table and pages must keep
    /// the same order. A new room needs its entry at the same place in all three.
    /// </summary>
    static readonly (string Name, string Icon, string Page)[] RoomNames =
    [
        ("THE ROSTER", "AccountGroup", "gl_roster"), ("QUESTS", "Scroll", "gl_exams"), ("DUNGEON", "Castle", "gl_dungeon"),
        ("TREASURY", "TreasureChest", "gl_treasury"), ("WORKSHOP", "Anvil", "gl_wares"), ("STORES", "Storefront", "gl_wares"),
        ("PETITIONS", "EmailOpen", "gl_petitions"), ("FORTRESS WAR", "Fencing", "gl_soon"),
    ];

    KeyedList<Room, RoomTab> rooms = null!;
    VerbList verbs = null!;
    RosterRoom roster = null!;
    DungeonRoom dungeon = null!;
    PetitionsRoom petitions = null!;
    /// <summary>One for each room, in their order.</summary>
    IGuildRoom[] pages = [];
    /// <summary>The doors before rooms that are locked.</summary>
    ClosedRoom closedWorkshop = null!, closedStores = null!;
    Room room;

    /// <summary>Their pages are ready, but no server opens them yet.</summary>
    public static bool WorkshopLocked { get; set; } = true;
    public static bool StoresLocked { get; set; } = true;

    void BuildHall(Wiring wiring)
    {
        rooms = new(parts["gl_rtabs"], "guild/room", static tab => tab.Room, BindRoom)
        {
            SelectedClass = null,
            Clicked = (tab, _) =>
            {
                QelUIAudio.Tick();
                OpenRoom(tab.Room);
            },
        };
        verbs = new(parts["gl_verbs"]);
        QelDragScroll.Enable(parts.Get<ScrollView>("gl_rscroll"));
        QelScrollFade.Attach(parts.Get<ScrollView>("gl_rscroll"));

        // The workshop and the stores share one shelf because both are drawn on the page gl_wares.
        var shelf = new WareShelf(parts["gl_wares"], desk);
        roster = new(parts["gl_roster"], desk, new RosterVerbs(desk, designer.OpenForHall));
        dungeon = new(parts["gl_dungeon"], desk);
        petitions = new(parts["gl_petitions"], desk);
        pages =
        [
            roster, new ExamsRoom(wiring, parts["gl_exams"], desk), dungeon, new TreasuryRoom(parts["gl_treasury"], desk),
            new WorkshopRoom(wiring, shelf, desk), new StoresRoom(wiring, shelf, desk), petitions, ClosedRoom.War(parts["gl_soon"]),
        ];
        // These stand on the same page as the war room. PaintHall shows gl_soon for a locked room,
        // so the matching ClosedRoom has to draw there too.
        closedWorkshop = ClosedRoom.Workshop(parts["gl_soon"]);
        closedStores = ClosedRoom.Stores(parts["gl_soon"]);
    }

    /// <summary>
    /// The lock is tested on each read, so changing a flag takes effect at the next paint without
    /// rebuilding pages.
    /// </summary>
    IGuildRoom Shown => room switch
    {
        Room.Workshop when WorkshopLocked => closedWorkshop,
        Room.Stores when StoresLocked => closedStores,
        _ => pages[(int)room],
    };

    void OpenRoom(Room chosen)
    {
        if (room != chosen) desk.TurnPage();
        room = chosen;
        // The old choice goes before the new room is entered and painted, so the bar cannot offer
        // verbs for something chosen elsewhere. Choosing the current tab again also clears the
        // choice and asks for fresh data.
        Deselect();
        Shown.Enter();
        parts.Get<ScrollView>("gl_rscroll").Offset = default;
        parts["gl_hall"].PlayIn("k-pane-in");
        PaintSoon();
    }

    /// <summary>False when nobody was chosen.</summary>
    bool Deselect() => roster.Deselect() | petitions.Deselect();

    void PaintHall()
    {
        // The right to invite can be lost while the petitions are open. Falling back before
        // PaintRooms keeps the highlighted tab, the page and the bar on the same room.
        if (room == Room.Petitions && !Src.Can(invite)) room = Room.Roster;
        PaintRooms();
        var shown = IsLocked(room) ? "gl_soon" : RoomNames[(int)room].Page;
        foreach (var page in RoomNames.Select(static one => one.Page).Distinct()) parts.Show(page, page == shown);
        parts.Show("gl_rscroll", room != Room.Roster);
        var (status, empty) = Shown.Paint();
        parts.Set("gl_rstat", status);
        parts.Show("gl_rstatrow", status.Length > 0);
        parts.Show("gl_rempty", empty is not null);
        parts.Set("gl_rempty_t", empty ?? "");
        PaintHallBar(Shown.Bar());
    }

    void PaintRooms()
    {
        var mayInvite = Src.Can(invite);
        // Numbered before the filter, so hiding PETITIONS (6) leaves FORTRESS WAR at 7 and the
        // cast to Room stays right.
        rooms.Show(RoomNames.Index().Where(entry => mayInvite || entry.Index != (int)Room.Petitions).Select(static entry => new RoomTab(
            (Room)entry.Index, entry.Item.Name, entry.Item.Icon, IsLocked((Room)entry.Index),
            entry.Index == (int)Room.Petitions ? Src.Applications.Count : 0)));
        QelRailFx.Attach(parts["gl_rtabs"]);
    }

    static bool IsLocked(Room room) => room == Room.Workshop && WorkshopLocked || room == Room.Stores && StoresLocked;

    void BindRoom(Element element, RoomTab tab)
    {
        element.Classes.Set("rw-ri--on", tab.Room == room);
        element.Classes.Set("rw-ri--lock", tab.IsLocked && tab.Room != room);
        element.Need<Icon>("icon").Source = $"icon/{tab.Icon}";
        element.Need<Label>("title").Text = tab.Name;
        element.Need("lock").Displayed = tab.IsLocked;
        element.Need<Label>("count").Text = tab.Count > 0 ? $"{tab.Count}" : "";
    }

    void PaintHallBar(RoomBar bar)
    {
        var title = bar.Title ?? RoomNames[(int)room].Name;
        // A player's name must not go through translation, where it could match a known phrase; a
        // room's own name must.
        parts.SetVerbatim("gl_bark", bar.IsSomebody ? title : QelLocalize.T(title));
        parts.SetPlain("gl_barstat", bar.Status);
        parts.SetPlain("gl_barsub", bar.Line);
        parts.Mark("gl_barstat", "gl__barname--good", bar.Tone == "good");
        parts.Mark("gl_barstat", "gl__barname--bad", bar.Tone == "bad");
        verbs.Show(bar.Verbs);
    }
}

using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// The rooms of the hall, and the bar below them with all that can be done there.
public sealed partial class QelGuildWindow
{
    enum Room { Roster, Exams, Dungeon, Treasury, Workshop, Stores, Petitions, War }

    sealed record RoomTab(Room Room, string Name, string Icon, bool IsLocked, int Count);

    /// <param name="Tone">"good", "bad" or nothing, for the status.</param>
    /// <param name="IsSomebody">The title is another player's name, which stands as it is in every language.</param>
    sealed record Bar(string Title, string Status, string Line, IEnumerable<Verb> Verbs, string Tone = "", bool IsSomebody = false);

    const string Sending = "SENDING";

    static readonly (string Name, string Icon, string Page)[] RoomNames =
    [
        ("THE ROSTER", "AccountGroup", "gl_roster"), ("QUESTS", "Scroll", "gl_exams"), ("DUNGEON", "Castle", "gl_dungeon"),
        ("TREASURY", "TreasureChest", "gl_treasury"), ("WORKSHOP", "Anvil", "gl_wares"), ("STORES", "Storefront", "gl_wares"),
        ("PETITIONS", "EmailOpen", "gl_petitions"), ("FORTRESS WAR", "Fencing", "gl_soon"),
    ];

    KeyedList<Room, RoomTab> rooms = null!;
    VerbList verbs = null!;
    Room room;

    void BuildRooms()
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
        BuildRoster();
        BuildPetitions();
        BuildExams();
        BuildTreasury();
        BuildWares();
        BuildDungeon();
    }

    void OpenRoom(Room chosen)
    {
        room = chosen;
        sel = null;
        selPet = null;
        AskForRoom();
        parts.Get<ScrollView>("gl_rscroll").Offset = default;
        parts["gl_hall"].PlayIn("k-pane-in");
        PaintSoon();
    }

    void AskForRoom()
    {
        switch (room)
        {
            case Room.Exams: Src.RequestObjectives(); break;
            case Room.Dungeon: AskForHalls(); break;
            case Room.Treasury: Src.RequestData(); break;
            case Room.Petitions: Src.RequestApplications(); break;
            case Room.Workshop when !WorkshopLocked: Src.RequestCraft(); break;
            case Room.Stores when !StoresLocked: Src.RequestShop(); break;
        }
    }

    void PaintHall()
    {
        if (room == Room.Petitions && !Src.Can(invite)) room = Room.Roster;
        PaintRooms();
        var shown = IsLocked(room) ? "gl_soon" : RoomNames[(int)room].Page;
        foreach (var page in RoomNames.Select(static one => one.Page).Distinct()) parts.Show(page, page == shown);
        parts.Show("gl_rscroll", room != Room.Roster);
        switch (room)
        {
            case Room.Exams: PaintExams(); break;
            case Room.Dungeon: PaintDungeon(); break;
            case Room.Treasury: PaintTreasury(); break;
            case Room.Workshop when !WorkshopLocked: PaintWorkshop(); break;
            case Room.Stores when !StoresLocked: PaintStores(); break;
            case Room.Petitions: PaintPetitions(); break;
            case Room.Roster: PaintRoster(); break;
            default: PaintClosed(); break;
        }
    }

    void PaintRooms()
    {
        var mayInvite = Src.Can(invite);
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

    /// <summary>The line above the page.</summary>
    void RStat(string text)
    {
        parts.Write("gl_rstat", text);
        parts.Show("gl_rstatrow", text.Length > 0);
    }

    /// <summary>What a page shows when there is nothing on it.</summary>
    void Empty(string? text)
    {
        parts.Show("gl_rempty", text is not null);
        parts.Write("gl_rempty_t", text ?? "");
    }

    void PaintHallBar()
    {
        var bar = room switch
        {
            Room.Roster => RosterBar(),
            Room.Exams => ExamBar(),
            Room.Dungeon => DungeonBar(),
            Room.Treasury => TreasuryBar(),
            Room.Petitions => PetitionBar(),
            _ => ClosedBar(),
        };
        parts.WriteVerbatim("gl_bark", bar.IsSomebody ? bar.Title : QelLocalize.T(bar.Title));
        parts.WritePlain("gl_barstat", bar.Status);
        parts.WritePlain("gl_barsub", bar.Line);
        parts.Mark("gl_barstat", "gl__barname--good", bar.Tone == "good");
        parts.Mark("gl_barstat", "gl__barname--bad", bar.Tone == "bad");
        verbs.Show(bar.Verbs);
    }
}

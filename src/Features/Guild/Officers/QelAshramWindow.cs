/*
 * Puts the officers' window together and routes news to it. Build creates the desk first, then the
 * faces, sheets and panels that share it. Data events ask the desk for a refresh, while answers to
 * requests go through TakeAnswers, which a timer also calls while the window is open. Paint shows
 * the gate to a player without a guild; otherwise it paints the rail, the manage panel and only
 * the face whose tab is chosen.
 */
using Selvane;
using static Qel.GuildWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>
/// The ashram as its officers keep it: beside what <see cref="QelGuildWindow"/> shows, the permissions of its ranks, the handing over of the
/// house, and its stores. No scene of the game holds it yet; whoever adds it to one opens it.
/// </summary>
public sealed class QelAshramWindow()
    : GameWindow<QelAshramWindow>("ashram/Qel_Ashram", order: 33590, suppressor: "ashram", hold: "Qel.Ashram"), IRailDoors
{
    /// <summary>
    /// The names and their order both matter: Build makes element names from them, and the index of
    /// the tab strip is cast back to this enum.
    /// </summary>
    enum Face { Hall, Members, Exams, Dungeon, Stores }

    const float TickMs = 500;

    /// <summary>
    /// News that only changes what is shown. Joining, leaving and answers need more than a refresh
    /// and are wired apart in HearNews.
    /// </summary>
    static readonly string[] events =
    [
        EVENTS.GUILD_RES_UPDATE, "GUILD_APPS_UPDATE", "GUILD_LIST_UPDATE", "GUILD_MYAPPS_UPDATE",
        EVENTS.CURRENCY_UPDATE, EVENTS.INVENTORY_UPDATE,
        QelGuildNet.ObjectivesTold, QelGuildNet.DungeonTold, QelGuildNet.ShopTold,
    ];

    static readonly GuildSource live = new();

    NamedParts parts = null!;
    AshramDesk desk = null!;
    TabStrip faces = null!;
    AshramGate gate = null!;
    AshramRail rail = null!;
    HallFace hall = null!;
    MembersFace members = null!;
    ExamsFace exams = null!;
    DungeonFace dungeon = null!;
    StoresFace stores = null!;
    RanksSheet ranks = null!;
    ManagePanel manage = null!;
    InvitationCard invitation = null!;

    /// <summary>Takes the place of the server's side, to show the window without a world.</summary>
    public static GuildSource? MockSource { get; set; }

    /// <summary>
    /// Chosen anew on each use, and the desk gets a function instead of the object, so a MockSource
    /// set after Build still takes effect.
    /// </summary>
    static GuildSource Src => MockSource ?? live;

    protected override string Tag => "[Qel Ashram]";
    protected override bool HasMockSource => MockSource is not null;
    protected override bool MayOpen => Src.WorldReady;

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        QuestionCard = new(wiring, parts["as_rpc"]);
        Toast = Toast.Float(parts["as_toast"]);
        desk = new(wiring, this, Toast, static () => Src);
        // Hall becomes as_tab_hall for its tab and as_f_hall for its page. Both lists follow the
        // enum, so tab and page share an index.
        faces = new(wiring, TurnFace, [.. Enum.GetNames<Face>().Select(name => parts[$"as_tab_{name.ToLowerInvariant()}"])])
        {
            Pages = [.. Enum.GetNames<Face>().Select(name => parts[$"as_f_{name.ToLowerInvariant()}"])],
        };
        foreach (var scroll in Root.FindAll<ScrollView>())
        {
            QelDragScroll.Enable(scroll);
            QelScrollFade.Attach(scroll);
        }
        gate = new(wiring, parts["as_gate"], desk);
        invitation = new(wiring, parts["as_inv"], desk);
        rail = new(wiring, parts["as_railscroll"], desk, this);
        ranks = new(desk);
        manage = new(wiring, parts["as_manage"], desk, new EmblemSheet(parts["as_sh_emblem"], desk), ranks);
        hall = new(wiring, parts["as_f_hall"], desk);
        // The lambda reads the field manage when it runs, not now. A card that opens closes the
        // panel, and the button below does the reverse.
        members = new(wiring, parts["as_f_members"], desk, chose: () => manage.Show(false));
        exams = new(parts["as_f_exams"], desk);
        dungeon = new(wiring, parts["as_f_dungeon"], desk);
        stores = new(wiring, parts["as_f_stores"], desk);
        wiring.Tap(parts["as_manage_b"], () =>
        {
            // Deselect is used because Choose(null) would close the panel first, and the toggle on
            // the next line would then always open it.
            members.Deselect();
            manage.Show(!manage.IsOpen);
        });
        HearNews(wiring);
    }

    /// <summary>Follows the answers to requests, also while the window is closed.</summary>
    void HearNews(Wiring wiring)
    {
        wiring.Events(events, desk.Refresh);
        wiring.Event(EVENTS.GUILD_UPDATE, FollowGuild);
        wiring.Events([QelGuildNet.ContributionAnswered, QelGuildNet.DungeonAnswered, QelGuildNet.PurchaseAnswered], TakeAnswers);
        wiring.Reply("guildInvite", _ => desk.Refresh());
    }

    protected override void Opened(Wiring wiring)
    {
        // Clears what was left from the last time, so the window opens on Hall with no filter,
        // card, panel or sheet.
        members.Reset();
        stores.Deselect();
        manage.Show(false);
        desk.Sheet.Close();
        faces.Select(0);
        gate.TurnToFirst();
        AskForNews();
        wiring.Every(Root, TickMs, Tick, TickMs);
    }

    /// <summary>
    /// Asks for what the player's side of the gate needs: the house's own data inside a guild, the
    /// list of houses and the own applications outside. The shop is not asked for here but in
    /// TurnFace.
    /// </summary>
    void AskForNews()
    {
        if (Src.InGuild)
        {
            Src.RequestData();
            // Only those who may invite can use the inbox, and Paint shows its count under the
            // same right.
            if (desk.May(invite)) Src.RequestApplications();
            Src.RequestObjectives();
            Src.RequestDungeon();
            return;
        }
        Src.RequestList();
        Src.RequestMyApplications();
    }

    protected override void Closed() => desk.Sheet.Close();

    /// <summary>Requests can be given up in silence, invitations answered elsewhere, and the week goes on.</summary>
    void Tick()
    {
        // The events bring no word of a request that was given up, so the answers are also polled
        // here.
        TakeAnswers();
        invitation.Paint();
        if (Src.InGuild) rail.PaintExpedition();
    }

    /// <summary>
    /// Each holder looks only at its own request, so any answer can safely be offered to all four.
    /// </summary>
    void TakeAnswers()
    {
        exams.TakeAnswer();
        dungeon.TakeAnswer();
        ranks.TakeAnswer();
        stores.TakeAnswer();
    }

    protected override bool CloseLayer()
    {
        // Closes one layer at a time: the sheet first, and then the member card and manage panel
        // together. False means that nothing was open and leaves the matter to the caller.
        if (desk.Sheet.IsOpen) desk.Sheet.Close();
        else if (members.Deselect() | manage.IsOpen) manage.Show(false);
        else return false;
        desk.Refresh();
        return true;
    }

    void FollowGuild()
    {
        // While closed there is nothing to follow, as Opened asks for fresh data.
        if (!IsOpen) return;
        // A sheet of the gate ends with the joining, and all others with the leaving.
        if (desk.Sheet.IsOpen && desk.Sheet.IsOfTheGate == Src.InGuild)
        {
            desk.Sheet.Close();
            // Reached only when a gate sheet was open at the joining; without one there is no
            // greeting.
            if (Src.InGuild) Welcome();
        }
        desk.Refresh();
    }

    void Welcome()
    {
        desk.Say($"Welcome to {desk.HouseName}.");
        Src.RequestData();
    }

    void IRailDoors.EditAnnouncement() => hall.EditAnnouncement();
    void IRailDoors.OpenExams() => faces.Select((int)Face.Exams);
    void IRailDoors.OpenDungeon() => faces.Select((int)Face.Dungeon);

    void TurnFace()
    {
        desk.TurnPage();
        manage.Show(false);
        // Hall and Members have no request of their own; their data comes with RequestData.
        switch ((Face)faces.Index)
        {
            case Face.Exams: Src.RequestObjectives(); break;
            case Face.Dungeon: Src.RequestDungeon(); break;
            case Face.Stores: Src.RequestShop(); break;
        }
        PaintSoon();
    }

    protected override void Paint()
    {
        // Read once, so that ground, body, gate and subtitle agree within one paint.
        var inGuild = Src.InGuild;
        QelWindowGround.Paint(parts["as_art"], inGuild ? "mudha" : "sarvatoda", inGuild ? 0 : 1);
        parts.Show("as_body", inGuild);
        parts.Show("as_gate", !inGuild);
        parts.Show("as_manage_b", inGuild);
        parts.SetPlain("as_barsub",
            inGuild ? OwnSeat()
            : Src.GuildReady ? Joined("NO ASHRAM YET", Upper(Src.PlayerName))
            : "WAITING FOR THE GUILD SERVICE");
        // Invitation and sheet are painted before the guild test because both can show on either
        // side of the gate.
        invitation.Paint();
        desk.Sheet.Paint();
        if (!inGuild)
        {
            gate.Paint();
            return;
        }
        rail.Paint();
        manage.Paint();
        // Blank without the invite right, and also when nobody is waiting, so the tab never shows
        // a 0.
        parts.Set("as_tab_n", desk.May(invite) && Src.Applications.Count is > 0 and var waiting ? $"{waiting}" : "");
        switch ((Face)faces.Index)
        {
            case Face.Hall: hall.Paint(); break;
            case Face.Members: members.Paint(); break;
            case Face.Exams: exams.Paint(); break;
            case Face.Dungeon: dungeon.Paint(); break;
            case Face.Stores: stores.Paint(); break;
        }
    }

    string OwnSeat() => Joined(Upper(desk.HouseName), $"LEVEL {Src.Level}", Upper(Gods.NameOf(Src.FactionId)),
        Src.MyRank == GuildSource.NoRank ? "YOUR SEAT IS NOT IN THE ROSTER YET" : $"YOU ARE {Src.RankTitle(Src.MyRank)}");

    /// <summary>The line at the window's foot, which may quote what others have written.</summary>
    public override void Say(string line)
    {
        // The desk does not exist before Build, so a line that comes earlier is dropped.
        if (IsBuilt) desk.Say(line);
    }
}

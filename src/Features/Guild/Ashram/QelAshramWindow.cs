/*
 * Holds the ashram window together: it subscribes to guild news, builds its parts once, asks the
 * server for data and paints what the source then reports. News from the server ends in Refresh,
 * which waits until the player lets go, while the player's own taps go straight to PaintSoon.
 * Paint shows the gate to somebody without a guild, and the rail and the face on top to a member;
 * an invitation and a sheet can stand over either. The fields chosen, isManaging and sheet are the
 * layers that CloseLayer takes away, and Opened resets them.
 */
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>
/// The ashram as its officers keep it: beside what <see cref="QelGuildWindow"/> shows, the permissions of its ranks, the handing over of the
/// house, and its stores. No scene of the game holds it yet; whoever adds it to one opens it.
/// </summary>
public sealed partial class QelAshramWindow()
    : GameWindow<QelAshramWindow>("ashram/Qel_Ashram", order: 33590, suppressor: "ashram", hold: "Qel.Ashram")
{
    /// <summary>
    /// The names and their order both count: Build makes the element names from them (Hall gives
    /// as_tab_hall and as_f_hall), and the index of the tab strip is cast to this type.
    /// </summary>
    enum Face { Hall, Members, Exams, Dungeon, Stores }

    const string Dot = "  ·  ";
    const int DovozId = 4, SilverId = 10;
    /// <summary>Of what others have written, where it wraps.</summary>
    const int LongestText = 300;
    const float StatusMs = 8000, TickMs = 500;

    /// <summary>
    /// News that only calls for a repaint. GUILD_UPDATE is kept out, as it may also have to close a
    /// sheet.
    /// </summary>
    static readonly string[] events =
    [
        EVENTS.GUILD_RES_UPDATE, "GUILD_APPS_UPDATE", "GUILD_LIST_UPDATE", "GUILD_MYAPPS_UPDATE",
        EVENTS.CURRENCY_UPDATE, EVENTS.INVENTORY_UPDATE,
        QelGuildNet.ObjectivesTold, QelGuildNet.DungeonTold, QelGuildNet.ShopTold,
    ];

    static readonly GuildSource live = new();

    NamedParts parts = null!;
    TabStrip faces = null!;
    Toast status = null!;

    /// <summary>Takes the place of the server's side, to show the window without a world.</summary>
    public static GuildSource? MockSource { get; set; }

    /// <summary>
    /// Read afresh at each use, so a mock set or removed counts from the next read.
    /// </summary>
    static GuildSource Src => MockSource ?? live;

    protected override string Tag => "[Qel Ashram]";
    protected override bool HasMockSource => MockSource is not null;
    protected override bool MayOpen => Src.WorldReady;

    /// <summary>
    /// Rank 0 is the leader's; May lets it pass without asking for the single permission.
    /// </summary>
    static bool IsLeader => Src.MyRank == 0;

    /// <summary>The Maharaja may do everything.</summary>
    static bool May(SelvaneGuildRankPermission permission) => IsLeader || Src.Can(permission);

    static string HouseName => GuildName.Bare(Src.GuildName).Clipped();

    protected override void Listen(Wiring wiring)
    {
        wiring.Events(events, Refresh);
        wiring.Event(EVENTS.GUILD_UPDATE, FollowGuild);
        // Answers to the player's own requests take a separate way from the news; Tick looks for
        // them as well.
        wiring.Events([QelGuildNet.ContributionAnswered, QelGuildNet.DungeonAnswered, QelGuildNet.PurchaseAnswered], TakeAnswers);
        wiring.Reply("guildInvite", _ => Refresh());
    }

    protected override void Build(Wiring wiring)
    {
        // Comes first, as the lines below and the sheet's builder find their elements through it.
        parts = new(Root);
        QuestionCard = new(wiring, parts["as_rpc"]);
        status = new(parts["as_status"], "as__statusline--on", StatusMs);
        Toast = new(parts["as_toast"], "win__toast--on");
        faces = new(wiring, TurnFace, [.. Enum.GetNames<Face>().Select(name => parts[$"as_tab_{name.ToLowerInvariant()}"])])
        {
            Pages = [.. Enum.GetNames<Face>().Select(name => parts[$"as_f_{name.ToLowerInvariant()}"])],
        };
        // Runs once, over the scroll views that stand under Root at this point.
        foreach (var scroll in Root.FindAll<ScrollView>())
        {
            QelDragScroll.Enable(scroll);
            QelScrollFade.Attach(scroll);
        }
        BuildGate(wiring);
        BuildSheet(wiring);
        BuildInvitation(wiring);
        BuildRail(wiring);
        BuildHall();
        BuildMembers(wiring);
        BuildManage(wiring);
        BuildExams();
        BuildDungeon(wiring);
        BuildStores(wiring);
    }

    /// <summary>
    /// Each opening starts from the first face with nothing chosen, whatever was left at the last
    /// closing.
    /// </summary>
    protected override void Opened(Wiring wiring)
    {
        chosen = null;
        filter = Filter.All;
        ware = null;
        isManaging = false;
        sheet = null;
        parts.Get<TextField>("as_search").SetSilently("");
        faces.Select(0);
        gate.Select(0);
        AskForNews();
        wiring.Every(Root, TickMs, Tick, TickMs);
    }

    /// <summary>
    /// Members and outsiders need different data. The stores are not asked for here but when their
    /// tab is turned to, and applications only for those who may invite.
    /// </summary>
    static void AskForNews()
    {
        if (Src.InGuild)
        {
            Src.RequestData();
            if (May(invite)) Src.RequestApplications();
            Src.RequestObjectives();
            Src.RequestDungeon();
            return;
        }
        Src.RequestList();
        Src.RequestMyApplications();
    }

    protected override void Closed() => CloseSheet();

    /// <summary>Requests can be given up in silence, invitations answered elsewhere, and the week goes on.</summary>
    void Tick()
    {
        TakeAnswers();
        PaintInvitation();
        if (Src.InGuild) PaintExpedition();
    }

    /// <summary>
    /// Takes away one layer a call and returns false when none is left. With a sheet over a chosen
    /// member, the first call closes the sheet, the second clears the choice and the third returns
    /// false.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (sheet is not null) CloseSheet();
        else if (chosen is not null || isManaging) (chosen, isManaging) = (null, false);
        else return false;
        Refresh();
        return true;
    }

    /// <summary>News may move what the player is pressing, so it waits for the release.</summary>
    void Refresh() => PaintWhenFree(PaintSoon);

    void FollowGuild()
    {
        if (!IsOpen) return;
        // Equal values mean that the sheet has outlived its side: a gate sheet (true) once the
        // player is in a guild (true), or a member's sheet (false) once they are out (false). The
        // welcome is said only when a gate sheet was open at the joining.
        if (sheet is { } open && open.IsOfTheGate == Src.InGuild)
        {
            CloseSheet();
            if (Src.InGuild) Welcome();
        }
        Refresh();
    }

    void Welcome()
    {
        Say($"Welcome to {HouseName}.");
        Src.RequestData();
    }

    /// <summary>
    /// Turning to a face leaves the managing and asks anew for what that face shows; Hall and
    /// Members ask for nothing here.
    /// </summary>
    void TurnFace()
    {
        isManaging = false;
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
        // Read once, so that the whole paint keeps to one side.
        var inGuild = Src.InGuild;
        QelWindowGround.Paint(parts["as_art"], inGuild ? "mudha" : "sarvatoda", inGuild ? 0 : 1);
        parts.Show("as_body", inGuild);
        parts.Show("as_gate", !inGuild);
        parts.Show("as_manage_b", inGuild);
        parts.WritePlain("as_barsub",
            inGuild ? OwnSeat()
            : Src.GuildReady ? Joined("NO ASHRAM YET", Upper(Src.PlayerName))
            : "WAITING FOR THE GUILD SERVICE");
        PaintInvitation();
        PaintSheet();
        if (!inGuild)
        {
            PaintGate();
            return;
        }
        PaintRail();
        PaintManage();
        // The count of waiting applications, such as 3, for those who may invite; empty at zero
        // and for all others.
        parts.Write("as_tab_n", May(invite) && Src.Applications.Count is > 0 and var waiting ? $"{waiting}" : "");
        switch ((Face)faces.Index)
        {
            case Face.Hall: PaintHall(); break;
            case Face.Members: PaintMembers(); break;
            case Face.Exams: PaintExams(); break;
            case Face.Dungeon: PaintDungeon(); break;
            case Face.Stores: PaintStores(); break;
        }
    }

    /// <summary>
    /// Membership can be known before the player's own rank is, hence the words for NoRank.
    /// </summary>
    static string OwnSeat() => Joined(Upper(HouseName), $"LEVEL {Src.Level}", Upper(Gods.NameOf(Src.FactionId)),
        Src.MyRank == GuildSource.NoRank ? "YOUR SEAT IS NOT IN THE ROSTER YET" : $"YOU ARE {RankName(Src.MyRank)}");

    /// <summary>The line at the window's foot, which goes by itself. It may quote what others have written.</summary>
    public override void Say(string line) => Say(line, isBad: false);

    void Say(string line, bool isBad)
    {
        // An answer may come before the first opening, or while the window is closed.
        if (!IsBuilt) return;
        // Set for good lines too, or one that follows a bad line would keep its look.
        parts.Mark("as_status", "as__statusline--bad", isBad);
        status.Show(RichText.Escape(line));
    }

    /// <summary>Something is on its way.</summary>
    void SaySent(string line, string how)
    {
        Toast.Show(RichText.Escape(line));
        Say(Joined(line, how));
    }

    void Ask(string title, string line, string note, string go, Action yes, bool destructive = false)
    {
        // Keeps the guild's name as it was at the asking, so that Still turns false once the
        // player's guild is another. Title, line and note are escaped below, so callers pass plain
        // text.
        var asked = Src.GuildName;
        new Question
        {
            Title = RichText.Escape(title), Message = RichText.Escape($"{line}\n\n{note}"), Verb = go, WayOut = "CANCEL",
            Danger = destructive, Still = () => Src.GuildName == asked, Yes = yes,
        }.Put(this);
    }

    static string N(long amount) => QelNum.N(amount);
    static string Upper(string text) => text.ToUpperInvariant();
    static string LevelText(int level) => QelLevel.IsRidez(level) ? QelLevel.Text(level, upper: true) : $"{level}";
    static string Joined(params string?[] facts) => InWords.Joined(Dot, facts);
}

using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>
/// The player's ashram. Without one the window is a gate: the register, the player's petitions, and founding. With one it is the hall with
/// its rooms. The designer of emblems lies over either.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelGuildWindow()
    : GameWindow<QelGuildWindow>("guild/Qel_Guild", order: 33592, suppressor: "guild", hold: "Qel.Guild"), IGuildDoor
{
    const string Dot = "  ·  ";
    const int VeridaId = 1, DovozId = 4;
    /// <summary>In layout units. A window between notches may have less.</summary>
    const float NarrowBelow = 2600;

    static readonly string[] events =
    [
        EVENTS.GUILD_UPDATE, "GUILD_APPS_UPDATE", "GUILD_LIST_UPDATE", "GUILD_MYAPPS_UPDATE", EVENTS.GUILD_RES_UPDATE,
        EVENTS.CURRENCY_UPDATE, EVENTS.INVENTORY_UPDATE, QelGuildNet.ObjectivesTold, QelGuildNet.ShopTold, QelGuildNet.CraftTold,
    ];

    static readonly GuildSource live = new();

    NamedParts parts = null!;
    bool wasInGuild;

    /// <summary>Takes the place of the server's side, to show the window without a world.</summary>
    public static GuildSource? MockSource { get; set; }

    static GuildSource Src => MockSource ?? live;

    protected override string Tag => "[Qel Guild]";
    protected override string DuplicateWarning => $"{Tag} duplicate guild window retired; the first window remains authoritative.";
    protected override bool HasMockSource => MockSource is not null;
    protected override bool MayOpen => Src.WorldReady;

    protected override void Dock() => PadToSafeArea(parts["gl_safe"], side: 40, top: 24, bottom: 30);

    protected override void Listen(Wiring wiring)
    {
        // Before the window settles what this news may have brought.
        wiring.Event(EVENTS.GUILD_UPDATE, _ => updates++);
        wiring.Events(events, OnGuild);
        wiring.Event(QelGuildNet.ContributionAnswered, OnContribution);
        wiring.Event(QelGuildNet.PurchaseAnswered, OnPurchase);
        wiring.Reply("CraftingMsg", OnCrafted);
        ErrorSources.Hear(wiring, OnError);
    }

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        receipt = new(parts["gl_receipt"], "gl__receipt");
        QuestionCard = new(wiring, parts["gl_ask"]);
        wiring.On<GeometryChange>(parts["gl_win"], change => parts.Mark("gl_screen", "rw--narrow", change.Place.Width is > 0 and < NarrowBelow));
        BuildGate(wiring);
        BuildRegister(wiring);
        BuildFounding(wiring);
        BuildDesigner(wiring);
        BuildRooms();
    }

    protected override void Opened(Wiring wiring)
    {
        gtab = GateTab.Register;
        room = Room.Roster;
        sel = null;
        selPet = null;
        munOpen = false;
        seats.Clear();
        Field("gl_name").SetSilently("");
        ClearFlight();
        AskForNews();
        wiring.Every(Root, FlightTickMs, TickFlight, FlightTickMs);
        FollowHalls(wiring);
    }

    void AskForNews()
    {
        wasInGuild = Src.InGuild;
        if (wasInGuild)
        {
            Src.RequestData();
            if (Src.Can(invite)) Src.RequestApplications();
            return;
        }
        Src.RequestList();
        Src.RequestMyApplications();
    }

    protected override void Closed() => munOpen = false;

    protected override bool CloseLayer()
    {
        if (munOpen)
        {
            CloseMun();
            return true;
        }
        if (sel is null && selPet is null) return false;
        sel = null;
        selPet = null;
        PaintSoon();
        return true;
    }

    void OnGuild()
    {
        Settle();
        if (!IsOpen) return;
        // Whoever has just left wants to see the register.
        if (wasInGuild && !Src.InGuild) AskForNews();
        wasInGuild = Src.InGuild;
        PaintWhenFree(PaintSoon);
    }

    protected override void Paint()
    {
        var inGuild = Src.InGuild;
        // Who was just admitted, or removed, has another page behind the designer.
        if (munHall != inGuild) munOpen = false;
        QelWindowGround.Paint(parts["gl_art"], inGuild ? "mudha" : "sarvatoda", inGuild ? 0 : 1);
        parts.Show("gl_gate", !inGuild && !munOpen);
        parts.Show("gl_hall", inGuild && !munOpen);
        parts.Show("gl_mun", munOpen);
        parts.Show("gl_rail", !munOpen);
        foreach (var ofTheGate in (string[])["gl_tabs", "gl_perks"]) parts.Show(ofTheGate, !inGuild);
        parts.Show("gl_rtabs", inGuild);
        PaintHead(inGuild);
        PaintIdentity(inGuild);
        if (munOpen) PaintMun();
        else if (inGuild) PaintHall();
        else PaintGate();
        PaintBar(inGuild);
    }

    void PaintHead(bool inGuild)
    {
        parts.Write("gl_title", munOpen ? "THE MUNYANG" : "THE ASHRAM");
        parts.WriteVerbatim("gl_sub",
            munOpen ? QelLocalize.T("THE MUNYANG") + Dot + (inGuild ? GuildTitle : QelLocalize.T("YOUR ASHRAM"))
            : QelLocalize.T(inGuild ? $"LEVEL {LevelText}{Dot}{Src.MyRankName.ToUpperInvariant()}"
                : Src.GuildReady ? "YOU BELONG TO NO ASHRAM"
                : "WAITING FOR THE GUILD SERVICE"));
        parts.Write("gl_purse1v", N(Src.Currency(VeridaId)));
        parts.Write("gl_purse4v", N(Src.Currency(DovozId)));
        Wear("gl_headcrestin", inGuild ? Src.EmblemSprite(Src.Emblem, Src.FactionId) : null);
    }

    void PaintIdentity(bool inGuild)
    {
        var god = Gods.NameOf(Src.FactionId, Src.MyRankName);
        parts.WriteVerbatim("gl_idname", inGuild ? GuildTitle : QelLocalize.T("NO ASHRAM YET"));
        parts.WritePlain("gl_idsub",
            inGuild ? $"Level {LevelText}{Dot}{god}"
            : Src.GuildReady ? "Join a house, or found your own"
            : "Waiting for the guild service");
        Wear("gl_idcrestin", inGuild ? Src.EmblemSprite(Src.Emblem, Src.FactionId) : null);
    }

    /// <summary>The bar at the foot belongs to the page; the register has none.</summary>
    void PaintBar(bool inGuild)
    {
        parts.Show("gl_bar_gate", !inGuild && !munOpen && gtab == GateTab.Founding);
        parts.Show("gl_bar_hall", inGuild && !munOpen);
        parts.Show("gl_bar_mun", munOpen);
        parts.Show("gl_foot", inGuild || munOpen || gtab == GateTab.Founding);
        if (munOpen) PaintMunBar();
        else if (inGuild) PaintHallBar();
    }

    TextField Field(string name) => parts.Get<TextField>(name);

    /// <summary>An emblem in its frame; without one the style sheet's own picture shows.</summary>
    void Wear(string frame, Picture? emblem) => parts[frame].Style.BackgroundImage = emblem;

    static string GuildTitle => GuildName.Bare(Src.GuildName).ToUpperInvariant();
    static string LevelText => Src.Level is { Length: > 0 } level ? level : "1";
    static string N(long amount) => QelNum.N(amount);

    static string Joined(params string?[] facts) => InWords.Joined(Dot, facts);

    /// <summary>Asks in the window's card. A question ends unanswered when the player joins an ashram or leaves this one.</summary>
    /// <param name="yes">Gets what was written, if there is an entry.</param>
    void Ask(string title, string line, string go, Action<string> yes, QuestionEntry? entry = null, bool destructive = false)
    {
        var asked = Src.GuildName;
        new Question
        {
            Title = RichText.Escape(title), Message = line, Verb = go, WayOut = "CANCEL", Danger = destructive, Entry = entry,
            Still = () => Src.GuildName == asked,
            Yes = () => yes(OneLine(entry?.Text ?? "")),
        }.Put(this);
    }

    static string OneLine(string text) => text.ReplaceLineEndings(" ").Trim();
}

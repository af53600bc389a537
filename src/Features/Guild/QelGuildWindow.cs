using Selvane;
using static Qel.GuildWords;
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
    /// <summary>In layout units. A window between notches may have less.</summary>
    const float NarrowBelow = 2600;

    static readonly string[] events =
    [
        EVENTS.GUILD_UPDATE, "GUILD_APPS_UPDATE", "GUILD_LIST_UPDATE", "GUILD_MYAPPS_UPDATE", EVENTS.GUILD_RES_UPDATE,
        EVENTS.CURRENCY_UPDATE, EVENTS.INVENTORY_UPDATE, QelGuildNet.ObjectivesTold, QelGuildNet.ShopTold, QelGuildNet.CraftTold,
    ];

    static readonly GuildSource live = new();

    NamedParts parts = null!;
    GuildDesk desk = null!;
    MunyangDesigner designer = null!;
    bool wasInGuild;

    /// <summary>Takes the place of the server's side, to show the window without a world.</summary>
    public static GuildSource? MockSource { get; set; }

    static GuildSource Src => MockSource ?? live;

    protected override string Tag => "[Qel Guild]";
    protected override string DuplicateWarning => $"{Tag} duplicate guild window retired; the first window remains authoritative.";
    protected override bool HasMockSource => MockSource is not null;
    protected override bool MayOpen => Src.WorldReady;

    protected override void Dock() => PadToSafeArea(parts["gl_safe"], side: 40, top: 24, bottom: 30);

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        QuestionCard = new(wiring, parts["gl_ask"]);
        // It hears of news before the window does, which settles what that may have brought.
        desk = new(wiring, this, static () => Src);
        desk.Settled += () => Deselect();
        wiring.Events(events, OnGuild);
        wiring.On<GeometryChange>(parts["gl_win"], change => parts.Mark("gl_screen", "rw--narrow", change.Place.Width is > 0 and < NarrowBelow));
        designer = new(wiring, parts["gl_mun"], parts["gl_bar_mun"], desk,
            closed: () => parts[designer.IsForHall ? "gl_hall" : "gl_gate"].PlayIn("k-pane-in"));
        BuildGate(wiring);
        BuildHall(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        gtab = GateTab.Register;
        room = Room.Roster;
        Deselect();
        designer.Drop();
        founding.ForgetName();
        desk.Open(wiring);
        AskForNews();
        dungeon.Open(wiring);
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

    protected override void Closed() => designer.Drop();

    protected override bool CloseLayer()
    {
        if (designer.IsOpen)
        {
            designer.CloseMun();
            return true;
        }
        if (!Deselect()) return false;
        PaintSoon();
        return true;
    }

    void OnGuild()
    {
        desk.Settle();
        if (!IsOpen) return;
        // Whoever has just left wants to see the register.
        if (wasInGuild && !Src.InGuild) AskForNews();
        wasInGuild = Src.InGuild;
        desk.Refresh();
    }

    protected override void Paint()
    {
        var inGuild = Src.InGuild;
        // Who was just admitted, or removed, has another page behind the designer.
        if (designer.IsForHall != inGuild) designer.Drop();
        var munOpen = designer.IsOpen;
        QelWindowGround.Paint(parts["gl_art"], inGuild ? "mudha" : "sarvatoda", inGuild ? 0 : 1);
        parts.Show("gl_gate", !inGuild && !munOpen);
        parts.Show("gl_hall", inGuild && !munOpen);
        parts.Show("gl_mun", munOpen);
        parts.Show("gl_rail", !munOpen);
        foreach (var ofTheGate in (string[])["gl_tabs", "gl_perks"]) parts.Show(ofTheGate, !inGuild);
        parts.Show("gl_rtabs", inGuild);
        // The bar at the foot belongs to the page; the register has none.
        var isFounding = !inGuild && !munOpen && gtab == GateTab.Founding;
        parts.Show("gl_bar_gate", isFounding);
        parts.Show("gl_bar_hall", inGuild && !munOpen);
        parts.Show("gl_bar_mun", munOpen);
        parts.Show("gl_foot", inGuild || munOpen || isFounding);
        PaintHead(inGuild);
        PaintIdentity(inGuild);
        if (munOpen) designer.Paint();
        else if (inGuild) PaintHall();
        else PaintGate();
    }

    void PaintHead(bool inGuild)
    {
        parts.Set("gl_title", designer.IsOpen ? "THE MUNYANG" : "THE ASHRAM");
        parts.SetVerbatim("gl_sub",
            designer.IsOpen ? QelLocalize.T("THE MUNYANG") + Dot + (inGuild ? Src.GuildTitle : QelLocalize.T("YOUR ASHRAM"))
            : QelLocalize.T(inGuild ? $"LEVEL {Src.LevelText}{Dot}{Src.MyRankName.ToUpperInvariant()}"
                : Src.GuildReady ? "YOU BELONG TO NO ASHRAM"
                : "WAITING FOR THE GUILD SERVICE"));
        parts.Set("gl_purse1v", N(Src.Currency(GuildSource.VeridaId)));
        parts.Set("gl_purse4v", N(Src.Currency(GuildSource.DovozId)));
        Wear("gl_headcrestin", inGuild ? Src.EmblemSprite(Src.Emblem, Src.FactionId) : null);
    }

    void PaintIdentity(bool inGuild)
    {
        var god = Gods.NameOf(Src.FactionId, Src.MyRankName);
        parts.SetVerbatim("gl_idname", inGuild ? Src.GuildTitle : QelLocalize.T("NO ASHRAM YET"));
        parts.SetPlain("gl_idsub",
            inGuild ? $"Level {Src.LevelText}{Dot}{god}"
            : Src.GuildReady ? "Join a house, or found your own"
            : "Waiting for the guild service");
        Wear("gl_idcrestin", inGuild ? Src.EmblemSprite(Src.Emblem, Src.FactionId) : null);
    }

    /// <summary>An emblem in its frame; without one the style sheet's own picture shows.</summary>
    void Wear(string frame, Picture? emblem) => parts[frame].Style.BackgroundImage = emblem;
}

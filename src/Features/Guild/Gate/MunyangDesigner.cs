/*
 * Holds the chosen ground, mark and shade as three ids, previews and prices them, and turns them
 * into a paid request or a saved string. OpenForHall and OpenForFounding load the ids and set
 * IsForHall, which then picks the faction, the wording and what the take button does. Taps change
 * a field and ask the desk for a repaint, and Paint draws the page from those fields. For a
 * standing ashram TakeMunyang asks and then sends the emblem; while founding it stores the emblem
 * in Designed. OfferMunyang later offers that stored emblem to the Maharaja of the new ashram.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>
/// The designer of emblems: a ground, a mark and its shade, for an ashram that stands or for one that is still to be founded. Only the
/// Maharaja of one that stands can buy what was designed.
/// </summary>
sealed class MunyangDesigner
{
    const string NoShades = "The shade list is not loaded in this zone.";

    enum MunTab { Grounds, Marks }

    readonly Element page;
    readonly NamedParts parts, bar;
    readonly GuildDesk desk;
    readonly Action closed;
    readonly EmblemTiles tiles;
    readonly SwatchRow shades;
    /// <summary>For which the tiles are laid out.</summary>
    (MunTab Tab, int Faction)? built;

    MunTab munTab;
    /// <summary>
    /// The same 1, 1, 0 that OpenMun falls back to when it has no readable emblem.
    /// </summary>
    int munBg = 1, munSym = 1, munColor;
    /// <summary>The name and the colour of the ashram that is being founded.</summary>
    (string Name, Colour Colour) founding;

    /// <param name="bar">Below the page, with the price and the buttons.</param>
    /// <param name="closed">The player goes back to the page behind it.</param>
    public MunyangDesigner(Wiring wiring, Element page, Element bar, GuildDesk desk, Action closed)
    {
        this.page = page;
        parts = new(page);
        this.bar = new(bar);
        this.desk = desk;
        this.closed = closed;
        shades = new(parts["gl_munshades"], shade =>
        {
            munColor = shade;
            desk.PaintSoon();
        });
        // The tile itself says whether its id is a mark or a ground, so the choice lands in the
        // right field whatever tab is open.
        tiles = new(parts["gl_muntiles"], tile =>
        {
            if (tile.IsMark) munSym = tile.Id;
            else munBg = tile.Id;
            desk.PaintSoon();
        });
        QelDragScroll.Enable(parts.Get<ScrollView>("gl_mungrid"));
        QelScrollFade.Attach(parts.Get<ScrollView>("gl_mungrid"));
        // The element names end in the number of the enum value: Grounds is gl_muntab0 and Marks
        // is gl_muntab1. Reordering MunTab would swap what the two tabs do.
        foreach (var tab in Enum.GetValues<MunTab>()) wiring.Tap(parts[$"gl_muntab{(int)tab}"], () =>
        {
            munTab = tab;
            desk.PaintSoon();
        });
        wiring.Tap(this.bar["gl_muncancel"], CloseMun);
        wiring.TapOnce(this.bar["gl_munok"], TakeMunyang);
    }

    public bool IsOpen { get; private set; }

    /// <summary>For the ashram that stands, and not for one that is still to be founded.</summary>
    public bool IsForHall { get; private set; }

    /// <summary>For an ashram that is still to be founded; empty for none. It is kept until it is bought.</summary>
    public string Designed { get; private set; } = "";

    GuildSource Src => desk.Src;
    /// <summary>
    /// While founding there is no ashram to take a faction from, so the player's own stands in. It
    /// decides the palette, the preview and which grounds are allowed.
    /// </summary>
    int MunFaction => IsForHall ? Src.FactionId : Src.PlayerFaction;
    long MunCost => GuildEmblemData.TotalCost(munBg, munSym);

    /// <summary>Opens the designer for an ashram that stands. An emblem that was designed before is not lost.</summary>
    public void OpenForHall()
    {
        IsForHall = true;
        // The emblem already worn comes first. Without one the kept design is loaded, so a founder
        // who turned down the offer finds it here again.
        OpenMun(GuildEmblemCompositor.HasEmblem(Src.Emblem) ? Src.Emblem : Designed);
    }

    public void OpenForFounding(string name, Colour colour)
    {
        IsForHall = false;
        // A snapshot: the name and colour shown stay as they were on opening until this is called
        // again.
        founding = (name, colour);
        OpenMun(Designed);
    }

    void OpenMun(string worn)
    {
        // TryParse writes straight into the three fields, so after a failure they hold whatever it
        // left there and must be set again.
        if (!GuildEmblemData.TryParse(worn, out munBg, out munSym, out munColor))
        {
            munBg = 1;
            munSym = 1;
            munColor = 0;
        }
        IsOpen = true;
        munTab = MunTab.Grounds;
        // Makes the next PaintTiles lay out the tiles and scroll to the top, even if tab and
        // faction are the same as last time.
        built = null;
        QelUIAudio.Open();
        page.PlayIn("k-pane-in");
        desk.PaintSoon();
    }

    /// <summary>Closes it unseen.</summary>
    public void Drop() => IsOpen = false;

    public void CloseMun()
    {
        // SendEmblem also calls this when its flight lands, by which time the player may have
        // closed the designer. Without this check closed would run again and send them back to the
        // page behind it.
        if (!IsOpen) return;
        IsOpen = false;
        closed();
        desk.PaintSoon();
    }

    public void Paint()
    {
        var faction = MunFaction;
        foreach (var tab in Enum.GetValues<MunTab>()) parts.Mark($"gl_muntab{(int)tab}", "k-tab--on", tab == munTab);
        parts["gl_munsealin"].Style.BackgroundImage = Src.EmblemPreview(munBg, munSym, munColor, faction);
        // A standing ashram carries its colour inside its name, and one without a colour is shown
        // in white.
        var (name, colour) = IsForHall ? (GuildName.Bare(Src.GuildName), GuildName.Tint(Src.GuildName) ?? Colour.White) : founding;
        HouseColours.Wear(parts.Get<Label>("gl_munname"), "gl__munname--dark", name, colour);
        PaintShades(faction);
        PaintTiles(faction);
        parts.Set("gl_muncostv", $"{N(MunCost)} DOVOZ");
        parts.Set("gl_munwhy",
            !IsForHall ? "Nothing is charged here. Only a Maharaja may set a munyang, so this one is offered to you the moment the ashram stands."
            : Src.MyRank != 0 ? "Only the Maharaja may set the ashram's munyang. You are looking, not buying."
            : "The server charges your own Dovoz when it accepts, and answers only by sending the ashram back wearing the new mark.");
        PaintBar();
    }

    void PaintShades(int faction)
    {
        var palette = Src.Palette(faction);
        parts.Set("gl_munnoshades", palette.Count == 0 ? NoShades : "");
        shades.ShowShades(palette, munColor);
    }

    void PaintTiles(int faction)
    {
        // Laid out anew only when the tab or the faction changes. Doing it on each repaint would
        // throw the scroll back to the top whenever a tile is tapped.
        if (built != (munTab, faction))
        {
            built = (munTab, faction);
            tiles.Offer(munTab == MunTab.Marks ? EmblemTiles.Marks : EmblemTiles.Grounds(faction));
            parts.Get<ScrollView>("gl_mungrid").Offset = default;
        }
        // Outside the check above, because a tap changes the selection without changing the
        // layout.
        tiles.Select(munTab == MunTab.Marks, munTab == MunTab.Marks ? munSym : munBg);
        parts.Set("gl_munstat", munTab == MunTab.Marks
            ? Joined($"{GuildEmblemData.SYM_COUNT} MARKS",
                $"THE FIRST TWENTY-FOUR COST {N(GuildEmblemData.SYM_CHEAP)}, THE REST {N(GuildEmblemData.SYM_PREMIUM)}")
            : Joined($"{tiles.Count} GROUNDS",
                "TWELVE ARE COMMON TO EVERY HOUSE" + (HasOwnGrounds(faction) ? ", THE REST BELONG TO YOUR GOD" : "")));
    }

    static bool HasOwnGrounds(int faction)
    {
        GuildEmblemData.FactionBgRange(faction, out var first, out _);
        // A range that starts at 0 or below means the faction has no grounds of its own, and the
        // remark about them is then left out.
        return first > 0;
    }

    void PaintBar()
    {
        var cost = MunCost;
        var held = Src.Currency(GuildSource.DovozId);
        // One answer drives the whole button: null enables it and starts the shimmer, while a text
        // disables it and becomes its caption. With a cost of 500 and 320 held it reads SHORT 180
        // DOVOZ.
        var caption = MunObjection(cost, held);
        bar.Set("gl_munbarv", IsForHall ? $"{N(cost)} DOVOZ" : "NOTHING NOW");
        bar.Set("gl_munbars", IsForHall ? $"You hold {N(held)} Dovoz." : $"{N(cost)} Dovoz, offered the moment the ashram stands.");
        bar["gl_munok"].Enabled = caption is null;
        bar.Set("gl_munokt", caption ?? (IsForHall ? "TAKE THE MUNYANG" : "USE THIS MUNYANG"));
        QelUIFx.Shimmer(bar["gl_munok_sheen"], caption is null);
    }

    /// <summary>Why it cannot be taken; null when it can.</summary>
    string? MunObjection(long cost, long held) =>
        IsForHall && Src.MyRank != 0 ? "MAHARAJA ONLY"
        : !GuildEmblemData.IsBackgroundAllowed(munBg, MunFaction) ? "ANOTHER GOD'S GROUND"
        : !IsForHall ? null
        : held < cost ? $"SHORT {N(cost - held)} DOVOZ"
        : desk.BusyReason;

    void TakeMunyang()
    {
        // Asked again on the press, as rank, purse or a running request may have changed since the
        // bar was painted.
        if (MunObjection(MunCost, Src.Currency(GuildSource.DovozId)) is not null) return;
        // Encoded before the question is shown, so the answer sends the emblem that was priced,
        // even if the fields change meanwhile.
        var emblem = GuildEmblemData.Encode(munBg, munSym, munColor);
        if (IsForHall)
        {
            desk.Ask("TAKE THE MUNYANG", $"{N(MunCost)} Dovoz, charged to you the moment the server accepts. "
                + "The whole house wears it from then on, over every head and beside every name.", "TAKE IT", _ => SendEmblem(emblem));
            return;
        }
        Designed = emblem;
        CloseMun();
        desk.Say("The munyang is designed. It is offered to you the moment the ashram stands.", Receipt.Kind.Plain);
    }

    /// <summary>The ashram stands for which one was designed.</summary>
    public void OfferMunyang()
    {
        // Does nothing unless the player is Maharaja (rank 0) and a readable design is kept.
        if (Src.MyRank != 0 || !GuildEmblemData.TryParse(Designed, out var background, out var symbol, out _)) return;
        // Priced from the kept design and not from the fields being edited, which may hold another
        // choice by now.
        var cost = N(GuildEmblemData.TotalCost(background, symbol));
        desk.Ask("TAKE YOUR MUNYANG", $"The ashram stands. The munyang you designed costs {cost} Dovoz, "
            + "charged to you by the server the moment it accepts. You can also take it later, from the roster.", "TAKE IT", _ =>
        {
            // Taken and cleared only once the player agrees. A declined question leaves the design
            // for OpenForHall.
            var emblem = Designed;
            Designed = "";
            SendEmblem(emblem);
        });
    }

    void SendEmblem(string emblem)
    {
        // When the request did not go out, no flight is started, as there would be no answer to
        // wait for.
        if (!PaidRequests.Went(() => Src.SetEmblem(emblem))) return;
        // The server sends no direct reply, so the request counts as accepted once the ashram's
        // emblem equals the string that was sent.
        desk.StartFlight("EMBLEM", $"Munyang sent at {Clock.Now:HH:mm:ss}. The server answers only by sending the ashram back.",
            () => Src.Emblem == emblem, () =>
            {
                CloseMun();
                desk.Say("The ashram wears its munyang.", Receipt.Kind.Good);
            });
    }
}

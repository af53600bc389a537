/*
 * Lets the player put together an emblem within the guild window, for a standing ashram or for one
 * being founded. OpenMun loads the ids and sets munHall, which decides the faction, the texts, the
 * page to return to and the effect of the take button. Tile, shade and tab taps write a field and
 * request a repaint; PaintMun draws the page and PaintMunBar the price and buttons. TakeMunyang
 * then either asks and sends the emblem or keeps it in munDesigned, which the founding code offers
 * once the ashram stands.
 */
using Selvane;

namespace Qel;

// The designer of emblems: a ground, a mark and its shade, for an ashram that stands or for one that is still to be founded.
public sealed partial class QelGuildWindow
{
    const string NoShades = "The shade list is not loaded in this zone.";

    enum MunTab { Grounds, Marks }

    EmblemTiles tiles = null!;
    SwatchRow shades = null!;
    /// <summary>For which the tiles are laid out.</summary>
    (MunTab Tab, int Faction)? built;

    /// <summary>
    /// munHall keeps its value after closing, and is meaningful only from the first OpenMun on.
    /// </summary>
    bool munOpen, munHall;
    MunTab munTab;
    int munBg = 1, munSym = 1, munColor;

    /// <summary>
    /// Before an ashram exists the player's faction is used, so the grounds and shades offered are
    /// those the new house would have.
    /// </summary>
    int MunFaction => munHall ? Src.FactionId : Src.PlayerFaction;
    string MunText => GuildEmblemData.Encode(munBg, munSym, munColor);
    long MunCost => GuildEmblemData.TotalCost(munBg, munSym);

    void BuildDesigner(Wiring wiring)
    {
        shades = new(parts["gl_munshades"], shade =>
        {
            munColor = shade;
            PaintSoon();
        });
        // Marks and grounds come through the same callback, and IsMark sorts the id into its
        // field.
        tiles = new(parts["gl_muntiles"], tile =>
        {
            if (tile.IsMark) munSym = tile.Id;
            else munBg = tile.Id;
            PaintSoon();
        });
        QelDragScroll.Enable(parts.Get<ScrollView>("gl_mungrid"));
        QelScrollFade.Attach(parts.Get<ScrollView>("gl_mungrid"));
        // Each tab is found by its enum number, so the values of MunTab must keep the order of
        // gl_muntab0 and gl_muntab1.
        foreach (var tab in Enum.GetValues<MunTab>()) wiring.Tap(parts[$"gl_muntab{(int)tab}"], () =>
        {
            munTab = tab;
            PaintSoon();
        });
        wiring.Tap(parts["gl_muncancel"], CloseMun);
        wiring.Tap(parts["gl_munok"], TakeMunyang);
    }

    /// <param name="hall">For the ashram that stands. What was designed for it before it stood is not lost.</param>
    void OpenMun(bool hall)
    {
        // The worn emblem counts only for a standing ashram that has one; in the other cases
        // editing resumes from the kept design.
        var worn = hall && GuildEmblemCompositor.HasEmblem(Src.Emblem) ? Src.Emblem : munDesigned;
        // The fields themselves are the out arguments, so a failed parse has already overwritten
        // them and the defaults must be put back.
        if (!GuildEmblemData.TryParse(worn, out munBg, out munSym, out munColor))
        {
            munBg = 1;
            munSym = 1;
            munColor = 0;
        }
        munHall = hall;
        munOpen = true;
        munTab = MunTab.Grounds;
        // Forgets the last layout, so that PaintMunTiles builds the tiles again and starts at the
        // top.
        built = null;
        QelUIAudio.Open();
        parts["gl_mun"].PlayIn("k-pane-in");
        PaintSoon();
    }

    void CloseMun()
    {
        // The landing of SendEmblem calls this too. If the player has left the designer by then,
        // the page in view must not play its entrance again.
        if (!munOpen) return;
        munOpen = false;
        parts[munHall ? "gl_hall" : "gl_gate"].PlayIn("k-pane-in");
        PaintSoon();
    }

    void PaintMun()
    {
        var faction = MunFaction;
        foreach (var tab in Enum.GetValues<MunTab>()) parts.Mark($"gl_muntab{(int)tab}", "k-tab--on", tab == munTab);
        Wear("gl_munsealin", Src.EmblemPreview(munBg, munSym, munColor, faction));
        // The name and tint come from the ashram itself, or else live from the founding page's
        // field and swatch.
        if (munHall) WearName("gl_munname", "gl__munname--dark", GuildName.Bare(Src.GuildName), GuildName.Tint(Src.GuildName) ?? Colour.White);
        else WearName("gl_munname", "gl__munname--dark", FoundName, Hex(SwatchHex[swatch]));
        PaintShades(faction);
        PaintMunTiles(faction);
        parts.Write("gl_muncostv", $"{N(MunCost)} DOVOZ");
        parts.Write("gl_munwhy",
            !munHall ? "Nothing is charged here. Only a Maharaja may set a munyang, so this one is offered to you the moment the ashram stands."
            : Src.MyRank != 0 ? "Only the Maharaja may set the ashram's munyang. You are looking, not buying."
            : "The server charges your own Dovoz when it accepts, and answers only by sending the ashram back wearing the new mark.");
    }

    void PaintShades(int faction)
    {
        var palette = Src.Palette(faction);
        parts.Write("gl_munnoshades", palette.Count == 0 ? NoShades : "");
        shades.ShowShades(palette, munColor);
    }

    void PaintMunTiles(int faction)
    {
        // Compares tab and faction with the last layout. Tapping a tile changes neither, so the
        // scroll position survives the repaint.
        if (built != (munTab, faction))
        {
            built = (munTab, faction);
            tiles.Offer(munTab == MunTab.Marks ? EmblemTiles.Marks : EmblemTiles.Grounds(faction));
            parts.Get<ScrollView>("gl_mungrid").Offset = default;
        }
        // Runs on every paint, as the chosen id can change while the layout stays.
        tiles.Select(munTab == MunTab.Marks, munTab == MunTab.Marks ? munSym : munBg);
        parts.Write("gl_munstat", munTab == MunTab.Marks
            ? Joined($"{GuildEmblemData.SYM_COUNT} MARKS",
                $"THE FIRST TWENTY-FOUR COST {N(GuildEmblemData.SYM_CHEAP)}, THE REST {N(GuildEmblemData.SYM_PREMIUM)}")
            : Joined($"{tiles.Count} GROUNDS",
                "TWELVE ARE COMMON TO EVERY HOUSE" + (HasOwnGrounds(faction) ? ", THE REST BELONG TO YOUR GOD" : "")));
    }

    static bool HasOwnGrounds(int faction)
    {
        GuildEmblemData.FactionBgRange(faction, out var first, out _);
        // A first ground of 0 or less stands for a faction without grounds of its own.
        return first > 0;
    }

    void PaintMunBar()
    {
        var cost = MunCost;
        var held = Src.Currency(DovozId);
        // Null means the emblem can be taken; any text both disables the button and becomes its
        // caption. While founding, neither price nor purse can object, as nothing is charged yet.
        var caption = MunObjection(cost, held);
        parts.Write("gl_munbarv", munHall ? $"{N(cost)} DOVOZ" : "NOTHING NOW");
        parts.Write("gl_munbars", munHall ? $"You hold {N(held)} Dovoz." : $"{N(cost)} Dovoz, offered the moment the ashram stands.");
        parts["gl_munok"].Enabled = caption is null;
        parts.Write("gl_munokt", caption ?? (munHall ? "TAKE THE MUNYANG" : "USE THIS MUNYANG"));
        QelUIFx.Shimmer(parts["gl_munok_sheen"], caption is null);
    }

    /// <summary>Why it cannot be taken; null when it can.</summary>
    string? MunObjection(long cost, long held) =>
        munHall && Src.MyRank != 0 ? "MAHARAJA ONLY"
        : !GuildEmblemData.IsBackgroundAllowed(munBg, MunFaction) ? "ANOTHER GOD'S GROUND"
        : !munHall ? null
        : held < cost ? $"SHORT {N(cost - held)} DOVOZ"
        : IsBusy ? "SENDING"
        : null;

    void TakeMunyang()
    {
        // The button may have been painted before the purse, the rank or a running flight changed,
        // so the rules are applied again here.
        if (MunObjection(MunCost, Src.Currency(DovozId)) is not null) return;
        // Fixed before the question opens: the callback sends this string and does not read the
        // fields again.
        var emblem = MunText;
        if (munHall)
        {
            Ask("TAKE THE MUNYANG", $"{N(MunCost)} Dovoz, charged to you the moment the server accepts. "
                + "The whole house wears it from then on, over every head and beside every name.", "TAKE IT", _ => SendEmblem(emblem));
            return;
        }
        // Stored before closing, so the gate repaints with the new choice.
        munDesigned = emblem;
        CloseMun();
        Say("The munyang is designed. It is offered to you the moment the ashram stands.", Receipt.Kind.Plain);
    }

    void SendEmblem(string emblem)
    {
        Src.SetEmblem(emblem);
        // There is no direct answer to wait for. The flight lands when the ashram's emblem is the
        // very string that was sent.
        StartFlight("EMBLEM", $"Munyang sent at {Clock.Now:HH:mm:ss}. The server answers only by sending the ashram back.",
            () => Src.Emblem == emblem, () =>
            {
                CloseMun();
                Say("The ashram wears its munyang.", Receipt.Kind.Good);
            });
    }
}

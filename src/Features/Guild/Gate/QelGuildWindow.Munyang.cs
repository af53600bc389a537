using Selvane;

namespace Qel;

// The designer of emblems: a ground, a mark and its shade, for an ashram that stands or for one that is still to be founded.
public sealed partial class QelGuildWindow
{
    const string NoShades = "The shade list is not loaded in this zone.";
    /// <summary>Each picture is drawn as it is first asked for, which for all at once would hold up the game.</summary>
    const int TilesAFrame = 4;

    enum MunTab { Grounds, Marks }

    /// <summary>A colour to choose.</summary>
    sealed record Swatch(int Index, Colour Colour, string Hint, bool IsOn);

    sealed record Tile(MunTab Kind, int Id, long Price);

    KeyedList<(MunTab, int), Tile> tiles = null!;
    KeyedList<int, Swatch> shades = null!;
    ScheduledJob laying = null!;
    Tile[] offered = [];
    /// <summary>For which the tiles are laid out.</summary>
    (MunTab Tab, int Faction)? built;

    bool munOpen, munHall;
    MunTab munTab;
    int munBg = 1, munSym = 1, munColor;

    int MunFaction => munHall ? Src.FactionId : Src.PlayerFaction;
    string MunText => GuildEmblemData.Encode(munBg, munSym, munColor);
    long MunCost => GuildEmblemData.TotalCost(munBg, munSym);

    void BuildDesigner(Wiring wiring)
    {
        shades = Swatches("gl_munshades", chosen => munColor = chosen.Index);
        tiles = new(parts["gl_muntiles"], "guild/tile", static tile => (tile.Kind, tile.Id), BindTile)
        {
            SelectedClass = "gl__mt--on",
            Clicked = Choose,
        };
        laying = Root.Schedule.Every(0, LayTiles);
        laying.Pause();
        QelDragScroll.Enable(parts.Get<ScrollView>("gl_mungrid"));
        QelScrollFade.Attach(parts.Get<ScrollView>("gl_mungrid"));
        foreach (var tab in Enum.GetValues<MunTab>()) wiring.Tap(parts[$"gl_muntab{(int)tab}"], () =>
        {
            munTab = tab;
            PaintSoon();
        });
        wiring.Tap(parts["gl_muncancel"], CloseMun);
        wiring.Tap(parts["gl_munok"], TakeMunyang);
    }

    KeyedList<int, Swatch> Swatches(string host, Action<Swatch> choose) => new(parts[host], "guild/swatch", static one => one.Index, BindSwatch)
    {
        SelectedClass = null,
        Clicked = (chosen, _) =>
        {
            QelUIAudio.Tick();
            choose(chosen);
            PaintSoon();
        },
    };

    static void BindSwatch(Element button, Swatch shown)
    {
        button.Tooltip = shown.Hint;
        button.Classes.Set("gl__sw--on", shown.IsOn);
        button.Need("colour").Style.BackgroundColour = shown.Colour;
    }

    /// <param name="hall">For the ashram that stands. What was designed for it before it stood is not lost.</param>
    void OpenMun(bool hall)
    {
        var worn = hall && GuildEmblemCompositor.HasEmblem(Src.Emblem) ? Src.Emblem : munDesigned;
        if (!GuildEmblemData.TryParse(worn, out munBg, out munSym, out munColor)) (munBg, munSym, munColor) = (1, 1, 0);
        (munHall, munOpen, munTab, built) = (hall, true, MunTab.Grounds, null);
        QelUIAudio.Open();
        parts["gl_mun"].PlayIn("k-pane-in");
        PaintSoon();
    }

    void CloseMun()
    {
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
        if (munHall) WearName("gl_munname", "gl__munname--dark", GuildName.Bare(Src.GuildName), NameColour(Src.GuildName));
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
        shades.Show(palette.Select((colour, index) =>
            new Swatch(index, colour, index == 0 ? "As painted" : $"Shade {index}", index == munColor)));
    }

    void PaintMunTiles(int faction)
    {
        if (built != (munTab, faction))
        {
            built = (munTab, faction);
            offered = [.. munTab == MunTab.Marks ? Marks() : Grounds(faction)];
            tiles.Show([]);
            laying.Resume();
            parts.Get<ScrollView>("gl_mungrid").Offset = default;
        }
        SelectTile();
        parts.Write("gl_munstat", munTab == MunTab.Marks
            ? Joined($"{GuildEmblemData.SYM_COUNT} MARKS",
                $"THE FIRST TWENTY-FOUR COST {N(GuildEmblemData.SYM_CHEAP)}, THE REST {N(GuildEmblemData.SYM_PREMIUM)}")
            : Joined($"{offered.Length} GROUNDS",
                "TWELVE ARE COMMON TO EVERY HOUSE" + (HasOwnGrounds(faction) ? ", THE REST BELONG TO YOUR GOD" : "")));
    }

    static bool HasOwnGrounds(int faction)
    {
        GuildEmblemData.FactionBgRange(faction, out var first, out _);
        return first > 0;
    }

    static IEnumerable<Tile> Marks() => Enumerable.Range(1, GuildEmblemData.SYM_COUNT)
        .Select(static id => new Tile(MunTab.Marks, id, GuildEmblemData.SymbolTier(id)));

    static IEnumerable<Tile> Grounds(int faction) => Enumerable.Range(1, GuildEmblemData.BG_COUNT)
        .Where(id => GuildEmblemData.IsBackgroundAllowed(id, faction))
        .Select(static id => new Tile(MunTab.Grounds, id, GuildEmblemData.BackgroundTier(id)));

    void BindTile(Element element, Tile tile)
    {
        var price = N(tile.Price);
        element.Tooltip = $"{(tile.Kind == MunTab.Marks ? "Mark" : "Ground")} {tile.Id}{Dot}{price} Dovoz";
        element.Need<Label>("price").Text = price;
        var art = element.Need("art");
        art.Classes.Set("gl__mti--sym", tile.Kind == MunTab.Marks);
        art.Style.BackgroundImage = tile.Kind == MunTab.Marks ? Src.EmblemSym(tile.Id) : Src.EmblemBg(tile.Id);
    }

    void LayTiles()
    {
        tiles.Show(offered.Take(tiles.Items.Count + TilesAFrame));
        SelectTile();
        if (tiles.Items.Count == offered.Length || !munOpen) laying.Pause();
    }

    void SelectTile() => tiles.Select((munTab, munTab == MunTab.Marks ? munSym : munBg));

    void Choose(Tile tile, Click click)
    {
        if (tile.Kind == MunTab.Marks) munSym = tile.Id;
        else munBg = tile.Id;
        QelUIAudio.Tick();
        PaintSoon();
    }

    void PaintMunBar()
    {
        var (cost, held) = (MunCost, Src.Currency(DovozId));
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
        if (MunObjection(MunCost, Src.Currency(DovozId)) is not null) return;
        var emblem = MunText;
        if (munHall)
        {
            Ask("TAKE THE MUNYANG", $"{N(MunCost)} Dovoz, charged to you the moment the server accepts. "
                + "The whole house wears it from then on, over every head and beside every name.", "TAKE IT", _ => SendEmblem(emblem));
            return;
        }
        munDesigned = emblem;
        CloseMun();
        Say("The munyang is designed. It is offered to you the moment the ashram stands.", Receipt.Kind.Plain);
    }

    void SendEmblem(string emblem)
    {
        Src.SetEmblem(emblem);
        StartFlight("EMBLEM", $"Munyang sent at {Clock.Now:HH:mm:ss}. The server answers only by sending the ashram back.",
            () => Src.Emblem == emblem, () =>
            {
                CloseMun();
                Say("The ashram wears its munyang.", Receipt.Kind.Good);
            });
    }
}

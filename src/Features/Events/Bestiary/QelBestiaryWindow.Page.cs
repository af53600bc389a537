/*
 * Shows one creature of the book: its heading, its figures and a scrolling table of what it drops.
 * BuildDrops sets the table up once, and from then on PaintBoss fills the page whenever the window
 * is painted. Without a mock source, PaintBoss also asks QelBestiaryNet for the creature's live
 * drops; the answer comes back through OnPage, which repaints the table alone or the whole window.
 * The table's rows are filled from shownDrops by position, so that field and the list's items have
 * to change together.
 */
using System.Text.RegularExpressions;
using Selvane;
using static Qel.KitElements;

namespace Qel;

// The page of one creature, with its table of drops.
public sealed partial class QelBestiaryWindow
{
    const float DropHeight = 108;
    /// <summary>So near to the end of the table its next page is asked for.</summary>
    const float NearEnd = 160;
    /// <summary>
    /// From 0.995 a chance would round to "100%", so it reads "ALWAYS" instead. Below 0.095 it is
    /// told as one in so many: 0.1 gives "10%", but 0.09 gives "1 IN 11".
    /// </summary>
    const float Surely = 0.995f, LeastPercent = 0.095f;

    /// <summary>
    /// The place in the array is the rarity, which BindDrop relies on.
    /// </summary>
    static readonly string[] plates = [.. Enumerable.Range(0, Rarity.Count).Select(static rarity => $"k-cell--{rarity}")];

    IReadOnlyList<Drop> shownDrops = [];
    ListView drops = null!;

    static IReadOnlyList<Drop> DropsOf(Boss boss) => MockSource is null ? QelBestiaryNet.DropsOf(boss) : boss.drops;

    /// <summary>Null while only the book tells of it.</summary>
    static QelBestiaryNet.Answer? LiveOf(Boss boss) => MockSource is null ? QelBestiaryNet.For(boss) : null;

    static Colour? ColourOf(Drop drop) => SelvaneSettings.Instance?.ItemQualityColor(drop.quality);

    /// <summary>"ALWAYS", "25%", "1 IN 400".</summary>
    public static string Odds(float chance) => chance switch
    {
        >= Surely => "ALWAYS",
        >= LeastPercent => $"{MathF.Round(chance * 100)}%",
        > 0 => $"1 IN {QelNum.N((long)Math.Max(2, Math.Round(1 / (double)chance)))}",
        _ => "",
    };

    void BuildDrops(Wiring wiring)
    {
        drops = Need<ListView>("bs_drops");
        drops.RowHeight = DropHeight;
        drops.Selection = ListSelection.None;
        drops.MakeRow = MakeDrop;
        // The field is read when a row is bound, so a list set later by PaintDrops is used without
        // a new BindRow.
        drops.BindRow = (row, at) => BindDrop(row, shownDrops[at]);
        QelDragScroll.Enable(drops.ScrollView);
        var scroller = drops.ScrollView.VerticalScroller;
        wiring.On<ValueChange<float>>(scroller, _ =>
        {
            // The rest of the way is High less Value: with 1000 and 850 it is 150, so more is
            // asked for. That is little more than one row ahead.
            if (MockSource is null && Chosen is { } boss && scroller.High - scroller.Value < NearEnd) QelBestiaryNet.WantMore(boss);
        });
    }

    static Element MakeDrop()
    {
        // The click looks up the drop in UserData instead of capturing one, because BindDrop may
        // give the same row another drop later.
        var row = Layout.Need("bestiary/drop").CreateOne();
        ((Button)row).Clicked += () =>
        {
            if (row.UserData is not Drop drop || Src.Item(drop.item) is not { } item) return;
            QelUIAudio.Tick();
            QelTooltip.ShowItem(item, row, templateOnly: true);
        };
        return row;
    }

    static void BindDrop(Element row, Drop drop)
    {
        row.UserData = drop;
        var well = row.Need("well");
        var name = row.Need<Label>("name");
        // The other plates are switched off too, or a row used again would keep the colour of its
        // former drop.
        for (var rarity = 0; rarity < Rarity.Count; rarity++) well.Classes.Set(plates[rarity], rarity == Rarity.OfQuality(drop.quality));
        LateIcon.Show(well.Need("icon"), () => Src.ItemIcon(drop.item));
        name.Plain = QelLocalize.T(drop.name);
        name.Style.Colour = ColourOf(drop);
        // 2 and 5 give "x2 to 5". Equal or reversed ends show the lower bound alone, and at least
        // 1, so a drop with no amounts reads "x1".
        row.Need<Label>("amount").Text = drop.min < drop.max
            ? $"x{QelNum.N(drop.min)} to {QelNum.N(drop.max)}"
            : $"x{QelNum.N(Math.Max(1, drop.min))}";
        row.Need<Label>("chance").Text = Odds(drop.chance);
        // The same limit as in Odds, so that the mark and the word "ALWAYS" go together.
        row.Need("chance").Classes.Set("bs__chance--always", drop.chance >= Surely);
    }

    /// <summary>More of a long table leaves the player where he reads; its first page changes the whole window.</summary>
    void OnPage(string key)
    {
        if (!IsShown) return;
        // The first page also turns the source line and the footnote from printed to live, so the
        // table alone would not do. An answer for another creature takes the longer way as well.
        if (Chosen is { } boss && QelBestiaryNet.Key(boss) == key && LiveOf(boss) is { PagesIn: > 1 }) PaintDrops(boss);
        else PaintSoon();
    }

    void PaintBoss(Boss? boss)
    {
        Need("bs_page").Displayed = boss is not null;
        Need("bs_empty").Displayed = boss is null;
        PaintGround(Need("bs_paint"), boss);
        PaintSource(boss);
        if (boss is null)
        {
            PaintNobody();
            return;
        }
        PaintGround(Need("bs_hero_art"), boss);
        Set("bs_lvl", $"{boss.level}");
        Set("bs_kind", (boss.IsWorld ? "WORLD BOSS" : boss.IsMob ? "MONSTER" : "MINIBOSS") + (boss.guard ? $"{Dot}A HARD KILL" : ""));
        SetPlain("bs_name", Clean(boss.name));
        // A title such as "Lv. 12" would just repeat the level shown above; "Lv. 12 Warden" says
        // more and is kept.
        var saysMore = boss.title.Trim().Length > 0 && !OnlyLevel.IsMatch(boss.title.Trim());
        Set("bs_where", RichText.Escape(PlaceName(boss.scene) + (saysMore ? Dot + boss.title.Trim() : "")));
        Set("bs_hp", boss.hp > 0 ? QelNum.N(boss.hp) : "—");
        Set("bs_exp", boss.exp > 0 ? QelNum.N(boss.exp) : "—");
        Set("bs_spawns", boss.spawns > 1 ? $"{QelNum.N(boss.spawns)} PLACES" : "ONE PLACE");
        Set("bs_guard_v", boss.guard ? "Bring a party. It is guarded against a lone fighter." : "A strong fighter can take it alone.");
        if (MockSource is null) QelBestiaryNet.Want(boss);
        // UserData remembers whose table was painted last. The comparison must come before the
        // next line sets it: another creature starts at the top, while a repaint of the same one
        // keeps the reader's place.
        if (drops.UserData != boss) drops.ScrollView.Offset = default;
        drops.UserData = boss;
        PaintDrops(boss);
    }

    void PaintDrops(Boss boss)
    {
        // Set before Items, since binding a row looks here by position.
        shownDrops = DropsOf(boss);
        drops.Items = shownDrops.ToArray();
        drops.Displayed = shownDrops.Count > 0;
        Need("bs_nodrops").Displayed = shownDrops.Count == 0;
        // The creature's own note goes first. Then either the book or the server's answer may say
        // that it drops nothing; failing both, the list is merely called empty.
        Need("bs_nodrops").Need<Label>("text").Plain = QelLocalize.T(boss.note.Length > 0 ? boss.note
            : boss.nodrop || LiveOf(boss) is { NoDrop: true } ? "It drops nothing." : "No drops are listed for this boss yet.");
    }

    void PaintSource(Boss? boss)
    {
        var live = boss is null ? null : LiveOf(boss);
        Set("bs_asof", live is not null ? "LIVE FROM THE SERVER" : Src.AsOf.Length > 0 ? "DROPS AS OF " + Capitals(Src.AsOf) : "");
        Set("bs_footnote", live is null ? $"Chances are per kill, from the drop tables as they stood on {Src.AsOf}."
            : "Chances are per kill, as the server holds them right now." + (live.Vip ? " VIP and events raise them." : ""));
    }

    void PaintNobody()
    {
        // A search is explained before the tab, since its results do not belong to one. The words
        // sought are escaped because the line is set as rich text.
        var (title, line) = Sought.Length > 0
            ? ("NOTHING BY THAT NAME", $"No mob and no drop in the Bestiary is called “{RichText.Escape(Sought)}”. Try part of the name.")
            : tab == WorldBosses
            ? ("NO WORLD BOSS YET", "The first world bosses are being chosen. They will stand here with the place they rise in and what they drop.")
            : (tab == Mobs ? "NO MOBS LISTED" : "NO BOSS HERE YET", "Nothing is on this list yet.");
        Set("bs_empty_t", title);
        Set("bs_empty_s", line);
    }

    static void PaintGround(Element ground, Boss? boss)
    {
        // Paint tells whether it found the picture of the place; if not, or with no creature, the
        // default is painted.
        if (boss is null || !QelWindowGround.Paint(ground, PlaceArt(boss.scene))) QelWindowGround.Paint(ground, DefaultArt);
    }

    [GeneratedRegex(@"^(level|lv\.?)\s*\d+$", RegexOptions.IgnoreCase)]
    static partial Regex OnlyLevel { get; }
}

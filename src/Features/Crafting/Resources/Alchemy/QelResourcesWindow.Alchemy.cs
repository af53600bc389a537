/*
 * Switches the alchemy page between cauldron and mortar and paints the rank above them. A tap
 * stores the station in alchChip and shows the page; PaintAlchemy then veils it or paints the one
 * station chosen. LiveAlchemy is the gate for both the veil and the content.
 */
namespace Qel;

// The alchemy page: the player's rank above its two stations.
public sealed partial class QelResourcesWindow
{
    enum Station { Cauldron, Mortar }

    Station alchChip;

    static bool AlchemyLive => LiveAlchemy is not null;

    /// <summary>The source, once it has answered and while the server has alchemy switched on.</summary>
    static IAlchemySource? LiveAlchemy => Alchemy is { Ready: true, On: true } ? Alchemy : null;

    /// <summary>
    /// Counts brews waiting to be collected; 0 while alchemy is not live.
    /// </summary>
    public static int ReadyBrews() => LiveAlchemy?.Brews.Count(static brew => brew.state == "done") ?? 0;

    void BindAlchemy(Wiring wiring)
    {
        wiring.Tap(Need("rs_ch_cauldron"), () => ShowStation(Station.Cauldron));
        wiring.Tap(Need("rs_ch_mortar"), () => ShowStation(Station.Mortar));
        BindMortar(wiring);
        BindCauldron(wiring);
    }

    void ShowStation(Station station)
    {
        // Set before the page is shown, since painting reads it to pick the station.
        alchChip = station;
        Show(Pg.Alchemy);
    }

    void PaintAlchemy()
    {
        PaintAlchemySoon("rs_alch_soon", "rs_alch_body", "ALCHEMY");
        if (LiveAlchemy is not { } source) return;

        var isCauldron = alchChip == Station.Cauldron;
        ChipState("rs_ch_cauldron", isCauldron, ReadyBrews());
        ChipState("rs_ch_mortar", !isCauldron, 0);
        SetShown("rs_cauldron", isCauldron);
        SetShown("rs_mortar", !isCauldron);
        SetText("rs_rank_v", $"{source.Rank}");
        SetText("rs_rank_max", $"/ {source.RankMax}");
        // At the top rank the bar is full, whatever progress the source reports.
        Need("rs_rank_f").FillTo(source.Rank >= source.RankMax ? 1 : source.RankProgress, 1);
        if (isCauldron) PaintCauldron(source);
        else PaintMortar();
    }

    void PaintAlchemySoon(string veil, string body, string what)
    {
        // The last case also matches while alchemy is live, but its text then stays unseen because
        // the veil is hidden.
        var (title, line) = Alchemy switch
        {
            null => ($"{what} OPENS SOON",
                "Herbs and fruit trees are coming to the maps. Pick them, grind them at the Mortar and brew at the Cauldron."),
            { Ready: false } => ("ASKING THE GARDENS", "The herbs and the cauldron answer in a moment."),
            _ => ($"{what} IS RESTING", "Alchemy is switched off for a while. Come back soon."),
        };
        PaintVeil(veil, !AlchemyLive, title, line);
        SetShown(body, AlchemyLive);
    }
}

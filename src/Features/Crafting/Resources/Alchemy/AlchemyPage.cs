/*
 * Shows the rank and one of two stations, the cauldron or the mortar. The chips and the TurnTo
 * methods only set alchChip; Paint then reads it, shows the matching panel and paints that station
 * alone. Both stations are built with the page, so the cauldron keeps its selected recipe while it
 * is hidden. Tick refreshes the cauldron between paints.
 */
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>The player's rank above the two stations of alchemy.</summary>
sealed class AlchemyPage : ResourcesPage
{
    enum Station { Cauldron, Mortar }

    readonly Cauldron cauldron;
    readonly Mortar mortar;
    Station alchChip;

    public AlchemyPage(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        cauldron = new(wiring, Need("rs_cauldron"), resources);
        mortar = new(wiring, Need("rs_mortar"), resources);
        // An ingredient of the one leads to the other.
        mortar.Root.Meaning = mortar;
        Click(wiring, "rs_ch_cauldron", () => alchChip = Station.Cauldron);
        Click(wiring, "rs_ch_mortar", () => alchChip = Station.Mortar);
    }

    public override int Waiting => ReadyBrews();

    /// <summary>
    /// Ready brews win over running ones: with 1 ready and 2 brewing the line ends in "1 READY".
    /// </summary>
    public override string TabLine => LiveAlchemy is not { } source ? "SOON"
        : (ReadyBrews(), source.Brews.Count(static brew => brew.state == "brewing")) switch
        {
            (> 0 and var ready, _) => $"RANK {source.Rank} · {ready} READY",
            (_, > 0 and var brewing) => $"RANK {source.Rank} · {brewing} BREWING",
            _ => $"RANK {source.Rank}",
        };

    /// <param name="recipe">Null leaves the one that is selected.</param>
    public void TurnToCauldron(string? recipe)
    {
        // Selecting also returns to the recipe's first choice. Nothing is drawn here; the change
        // shows at the next Paint.
        if (recipe is not null) cauldron.Select(recipe);
        alchChip = Station.Cauldron;
    }

    /// <param name="herb">Null leaves the one that is selected.</param>
    public void TurnToMortar(string? herb)
    {
        if (herb is not null) mortar.ChooseHerb(herb);
        alchChip = Station.Mortar;
    }

    /// <summary>The server has refused something.</summary>
    public void Refused() => cauldron.Unlock();

    public override void Dismissed() => mortar.CallOff();

    public override void Tick()
    {
        // The cauldron's slots count down, so they need redrawing as time passes, but only while
        // they are on view and there is a live source.
        if (alchChip == Station.Cauldron && LiveAlchemy is not null) cauldron.Tick();
    }

    public override void Paint()
    {
        // Has to come before the return, since without a live source it is all that gets painted.
        Garden.PaintVeil(Root, "rs_alch_soon", "rs_alch_body", "ALCHEMY");
        if (LiveAlchemy is not { } source) return;

        var isCauldron = alchChip == Station.Cauldron;
        ChipState("rs_ch_cauldron", isCauldron, ReadyBrews());
        ChipState("rs_ch_mortar", !isCauldron, 0);
        Show("rs_cauldron", isCauldron);
        Show("rs_mortar", !isCauldron);
        SetPlain("rs_rank_v", $"{source.Rank}");
        SetPlain("rs_rank_max", $"/ {source.RankMax}");
        // At the highest rank the bar is full, whatever RankProgress says.
        Need("rs_rank_f").FillTo(source.Rank >= source.RankMax ? 1 : source.RankProgress, 1);
        if (isCauldron) cauldron.Paint(source);
        else mortar.Paint();
    }
}

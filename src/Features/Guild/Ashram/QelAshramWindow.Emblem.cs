/*
 * Lets the player put together a guild emblem, see its price and send it. OpenEmblem loads the
 * present emblem into eBg, eSym and eCol and offers the tiles. Each pick changes one of these and
 * asks for a repaint, in which PaintEmblem renews the selection, preview and cost. The sheet's
 * button runs AskEmblem, and only a yes there sends anything.
 */
namespace Qel;

// The sheet in which the Maharaja chooses what the house wears.
public sealed partial class QelAshramWindow
{
    const string NoSet = "No emblem set is assigned - the framed square stands in for the art.";

    EmblemTiles grounds = null!, marks = null!;
    SwatchRow shades = null!;
    Sheet? emblemSheet;
    /// <summary>
    /// The choice so far, not yet sent. If the guild's emblem can't be parsed, these values stay as
    /// they are: 1, 1 and 0 at first, later the last choice.
    /// </summary>
    int eBg = 1, eSym = 1, eCol;

    void BuildEmblem()
    {
        grounds = new(parts["as_sh_grounds"], tile => Wear(() => eBg = tile.Id));
        marks = new(parts["as_sh_marks"], tile => Wear(() => eSym = tile.Id));
        shades = new(parts["as_sh_shades"], index => Wear(() => eCol = index));

        void Wear(Action choose)
        {
            choose();
            PaintSoon();
        }
    }

    void OpenEmblem()
    {
        if (GuildEmblemData.TryParse(Src.Emblem, out var ground, out var mark, out var shade))
        {
            eBg = ground;
            eSym = mark;
            eCol = shade;
        }
        grounds.Offer(EmblemTiles.Grounds(Src.FactionId));
        marks.Offer(EmblemTiles.Marks);
        emblemSheet = new("SET EMBLEM", "A background from the general set or your faction's, a symbol, and a centre shade.", "SET", AskEmblem);
        Show(emblemSheet);
    }

    void PaintEmblem()
    {
        var palette = Src.Palette(Src.FactionId);
        // Keeps the shade inside the palette: with 5 shades, 7 becomes 4. The inner Max gives 0
        // for an empty palette, as Clamp throws when its upper bound is below the lower.
        eCol = Math.Clamp(eCol, 0, Math.Max(0, palette.Count - 1));
        grounds.Select(isMark: false, eBg);
        marks.Select(isMark: true, eSym);
        shades.ShowShades(palette, eCol);
        parts.Write("as_sh_noshades", palette.Count == 0 ? "No palette - the emblem set is not assigned." : "");
        var preview = Src.EmblemPreview(eBg, eSym, eCol, Src.FactionId);
        parts["as_sh_prev"].Style.BackgroundImage = preview;
        parts.Write("as_sh_choice", Joined($"BACKGROUND {eBg}", $"SYMBOL {eSym}", $"SHADE {eCol}"));
        parts.Write("as_sh_cost", preview is null
            ? NoSet
            : Joined($"{N(GuildEmblemData.TotalCost(eBg, eSym))} DOVOZ", $"YOU HOLD {N(Src.Currency(DovozId))}"));
    }

    /// <summary>The sheet stays below the question, and goes with its yes.</summary>
    bool AskEmblem()
    {
        // Cost and emblem are fixed before the question, so a yes sends what was priced. Too
        // little Dovoz changes only the wording; the decision stays with the server.
        var cost = GuildEmblemData.TotalCost(eBg, eSym);
        var held = Src.Currency(DovozId);
        var emblem = GuildEmblemData.Encode(eBg, eSym, eCol);
        Ask("SET THE EMBLEM?", $"{N(cost)} Dovoz for this emblem. You hold {N(held)}.", held < cost
            ? "The server will refuse it: not enough Dovoz."
            : "The server charges the Dovoz and shows the new emblem to every member.", $"PAY {N(cost)}", () =>
        {
            Src.SetEmblem(emblem);
            Say("Emblem sent - the crest follows the server.");
            CloseSheet();
        });
        // False keeps the sheet open, so a no returns to the choice.
        return false;
    }
}

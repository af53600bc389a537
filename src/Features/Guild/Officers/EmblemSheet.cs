/*
 * Lets the player put together a guild emblem from a background, a symbol and a shade, and pay for
 * it. OpenEmblem loads the present emblem into eBg, eSym and eCol and opens the desk's sheet, the
 * tiles change those three fields, and the sheet calls Paint to show the result and its cost.
 * AskEmblem then asks for consent before anything is sent.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The sheet in which the Maharaja chooses what the house wears.</summary>
sealed class EmblemSheet
{
    const string NoSet = "No emblem set is assigned - the framed square stands in for the art.";

    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly EmblemTiles grounds, marks;
    readonly SwatchRow shades;
    /// <summary>
    /// The choice in progress. When the house's emblem cannot be parsed, these starting values or
    /// the last choice remain.
    /// </summary>
    int eBg = 1, eSym = 1, eCol;

    public EmblemSheet(Element part, AshramDesk desk)
    {
        parts = new(part);
        this.desk = desk;
        grounds = new(parts["as_sh_grounds"], tile => Wear(() => eBg = tile.Id));
        marks = new(parts["as_sh_marks"], tile => Wear(() => eSym = tile.Id));
        shades = new(parts["as_sh_shades"], index => Wear(() => eCol = index));

        void Wear(Action choose)
        {
            // The choice is stored before the repaint is asked for, since Paint reads only the
            // fields.
            choose();
            desk.PaintSoon();
        }
    }

    GuildSource Src => desk.Src;

    public void OpenEmblem()
    {
        if (GuildEmblemData.TryParse(Src.Emblem, out var ground, out var mark, out var shade))
        {
            eBg = ground;
            eSym = mark;
            eCol = shade;
        }
        grounds.Offer(EmblemTiles.Grounds(Src.FactionId));
        marks.Offer(EmblemTiles.Marks);
        desk.Sheet.Show(new("SET EMBLEM",
            "A background from the general set or your faction's, a symbol, and a centre shade.", "SET", AskEmblem)
        {
            PaintEmblem = Paint,
        });
    }

    void Paint()
    {
        var palette = Src.Palette(Src.FactionId);
        // Palettes differ in length, so the shade is held within the current one: 5 shades allow 0
        // to 4. For an empty palette the inner Max turns -1 into 0, as Clamp throws when its upper
        // bound is below the lower.
        eCol = Math.Clamp(eCol, 0, Math.Max(0, palette.Count - 1));
        grounds.Select(isMark: false, eBg);
        marks.Select(isMark: true, eSym);
        shades.ShowShades(palette, eCol);
        parts.Set("as_sh_noshades", palette.Count == 0 ? "No palette - the emblem set is not assigned." : "");
        var preview = Src.EmblemPreview(eBg, eSym, eCol, Src.FactionId);
        parts["as_sh_prev"].Style.BackgroundImage = preview;
        parts.Set("as_sh_choice", Joined($"BACKGROUND {eBg}", $"SYMBOL {eSym}", $"SHADE {eCol}"));
        // Without a preview there is no art to buy, so the note replaces the cost.
        parts.Set("as_sh_cost", preview is null
            ? NoSet
            : Joined($"{N(GuildEmblemData.TotalCost(eBg, eSym))} DOVOZ", $"YOU HOLD {N(Src.Currency(GuildSource.DovozId))}"));
    }

    /// <summary>The sheet stays below the question, and goes with its yes.</summary>
    bool AskEmblem()
    {
        var cost = GuildEmblemData.TotalCost(eBg, eSym);
        var held = Src.Currency(GuildSource.DovozId);
        // Encoded before the question is put, so its yes sends exactly the emblem whose price was
        // quoted.
        var emblem = GuildEmblemData.Encode(eBg, eSym, eCol);
        // Too small a balance changes only the note; the player can still go on, and the server
        // decides.
        desk.Ask("SET THE EMBLEM?", $"{N(cost)} Dovoz for this emblem. You hold {N(held)}.", held < cost
            ? "The server will refuse it: not enough Dovoz."
            : "The server charges the Dovoz and shows the new emblem to every member.", $"PAY {N(cost)}", () =>
        {
            // If the request did not go out, the sheet stays open with the choice intact.
            if (!PaidRequests.Went(() => Src.SetEmblem(emblem))) return;
            desk.Say("Emblem sent - the crest follows the server.");
            desk.Sheet.Close();
        });
        return false;
    }
}

/*
 * Builds and sends the messages that tell clients about claims. A player who enters gets the
 * builder settings, then each plot around with its pieces in portions, then the list of their own
 * land. Later changes go out through TellFacts, TellTerms or TellAll to the neighbours of a plot,
 * and through TellOwn to an owner. Facts is built on top of Terms, and both are made anew for each
 * player, because ownership and rights differ from one to the next.
 */
namespace Realm;

// What clients are told of the land around them.
public sealed partial class Claims
{
    /// <summary>So many pieces fit into one message.</summary>
    const int PiecesAtOnce = 40;

    [On]
    void ShowLand(Entered entry)
    {
        var player = entry.Player;
        player.Tell("builder_settings", Choices());
        foreach (var plot in PlotsAround(player))
        {
            player.Tell("claim_data", Facts(player, plot));
            // 95 pieces go out as 40, 40 and 15; a plot without pieces sends none of these
            // messages.
            foreach (var some in plot.Pieces.Chunk(PiecesAtOnce)) player.Tell("claim_object_bulk", Bulk(plot, some));
        }
        TellOwn(player);
    }

    /// <summary>Clients keep claims through a change of scene, and the house would stand in the dungeon.</summary>
    [On]
    void HideLand(Departing journey)
    {
        foreach (var plot in PlotsAround(journey.Player)) journey.Player.Tell("remove_claim", new() { ["claimID"] = plot.Id });
    }

    /// <summary>
    /// Lists travel as a count and numbered keys that begin at 0, so two types are cTName0 and
    /// cTName1 with cTypeNum 2. The other lists here follow the same pattern.
    /// </summary>
    Properties Choices()
    {
        var (types, categories) = (Data.Parts("claim-types"), Data.Parts("categories"));
        var choices = new Properties { ["cTypeNum"] = types.Length, ["catNum"] = categories.Length };
        foreach (var (i, type) in types.Index()) (choices[$"cTName{i}"], choices[$"cTId{i}"]) = (type.Name, type.Id);
        foreach (var (i, category) in categories.Index()) (choices[$"cName{i}"], choices[$"cId{i}"]) = (category.Name, category.Id);
        return choices;
    }

    /// <summary>For everybody around, each with their own rights.</summary>
    void TellFacts(Plot plot)
    {
        foreach (var player in Neighbours(plot)) player.Tell("claim_data", Facts(player, plot));
    }

    /// <summary>A client drops what its player has in hand, so this is for great changes alone; who builds is told by the way.</summary>
    void TellTerms(Plot plot)
    {
        foreach (var player in Neighbours(plot)) player.Tell("claim_updated", Terms(player, plot));
    }

    /// <summary>
    /// One set of values serves all neighbours, so nothing that depends on the receiver belongs in
    /// it.
    /// </summary>
    void TellAll(Plot plot, string subtype, Properties values)
    {
        foreach (var player in Neighbours(plot)) player.Tell(subtype, values);
    }

    /// <summary>
    /// Owners who are not present are skipped; ShowLand sends them the list when they enter.
    /// </summary>
    void TellOwn(long owner)
    {
        if (World.FindPlayer(owner) is { IsPresent: true } player) TellOwn(player);
    }

    /// <summary>
    /// Sends the whole list, wherever the plots lie. Somebody who has just lost their last plot
    /// gets a count of 0.
    /// </summary>
    void TellOwn(Player player)
    {
        Plot[] own = [.. Plots.Where(plot => plot.Owner == player.Id)];
        var list = new Properties { ["num"] = own.Length };
        foreach (var (i, plot) in own.Index())
        {
            list[$"id{i}"] = plot.Id;
            list[$"name{i}"] = plot.Name;
            list[$"time{i}"] = TaxLeft(plot);
            list[$"taxAmount{i}"] = plot.Tax;
            list[$"taxInterval{i}"] = (long)plot.TaxHours;
            list[$"taxPeriodPay{i}"] = (long)plot.PayHours;
            list[$"taxCurrency{i}"] = TaxCurrency(plot);
        }
        player.Tell("claim_own", list);
    }

    Properties Facts(Player player, Plot plot)
    {
        var size = SizeOf(plot.Side);
        // Starts from a copy of the terms and adds what they leave out, so a key added to Terms
        // reaches both messages.
        var facts = new Properties(Terms(player, plot))
        {
            ["claimName"] = plot.Name, ["claimSizeX"] = plot.Side, ["claimSizeZ"] = plot.Side, ["claimLoc"] = plot.Middle, ["stance"] = 0,
            ["claimType"] = plot.Type, ["ownerName"] = World.Accounts.FindCharacter(plot.Owner)?.Name ?? "", ["permissionCount"] = plot.Rights.Count,
            ["taxTime"] = TaxLeft(plot), ["taxAmount"] = plot.Tax, ["taxInterval"] = (long)plot.TaxHours, ["taxPeriodPay"] = (long)plot.PayHours,
            ["taxCurrency"] = TaxCurrency(plot),
            // As high as before, however wide it has become.
            ["ulocX"] = 0f, ["ulocY"] = 0f, ["ulocZ"] = 0f, ["usizeX"] = size.X, ["usizeY"] = size.Y, ["usizeZ"] = size.Z,
        };
        // A name that is not found is sent empty, not skipped, so the numbers stay in step with
        // permissionCount.
        foreach (var (i, (who, right)) in plot.Rights.Index())
            (facts[$"permission_{i}"], facts[$"permissionLevel_{i}"]) = (World.Accounts.FindCharacter(who)?.Name ?? "", right);
        return facts;
    }

    Properties Terms(Player player, Plot plot)
    {
        var limits = Data.Parts("categories");
        var terms = new Properties
        {
            ["claimID"] = plot.Id, ["forSale"] = plot.IsForSale, ["cost"] = plot.Price, ["currency"] = plot.Currency,
            ["purchaseItemReq"] = plot.Deed.Length > 0 ? World.Book.Find("items", plot.Deed)!.Id : -1,
            ["myClaim"] = plot.Owner == player.Id, ["permissionLevel"] = RightOf(player, plot),
            ["limitnum"] = limits.Length, ["climitnum"] = limits.Length,
        };
        // Two lists run side by side over the same categories: lc is the most the data allows, clc
        // what Standing gives for this plot.
        foreach (var (i, category) in limits.Index())
        {
            terms[$"lId{i}"] = category.Id;
            terms[$"lc{i}"] = category.Int("most");
            terms[$"clId{i}"] = category.Id;
            terms[$"clc{i}"] = Standing(plot, category.Id);
        }
        return terms;
    }

    /// <summary>In milliseconds.</summary>
    long TaxLeft(Plot plot) => plot.Tax > 0 ? Math.Max(0, (long)(plot.PaidUntil - Clock.Calendar).TotalMilliseconds) : 0;

    /// <summary>
    /// Untaxed land gives -1, and a tax without a currency of its own falls back on the usual one.
    /// PayTax looks the number up in the book, which works because TaxedPlot has refused untaxed
    /// land before.
    /// </summary>
    int TaxCurrency(Plot plot) => plot.Tax == 0 ? -1 : plot.TaxCurrency > 0 ? plot.TaxCurrency : Ledger.Currency(Data.Text("currency")).Id;
}

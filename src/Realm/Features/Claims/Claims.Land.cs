/*
 * Answers the requests that make, trade, edit, share, tax and enlarge claims, the square plots of
 * land held in Plots. A handler gets its plot through PlotFor with the right it asks for, or
 * through TaxedPlot, and refuses by throwing a Denial. Where a price, a tax or an upgrade is paid,
 * one Ledger deal gathers it, and the plot changes only after that deal has closed. The clients
 * are told last, because TellFacts and TellOwn read the plot as it then is. OfferForfeited answers
 * no request; it goes through the plots and takes back those whose tax is long overdue.
 */
using System.Numerics;

namespace Realm;

// Land that is made, bought, shared, taxed and enlarged.
public sealed partial class Claims
{
    /// <summary>
    /// Sides are in metres, the name in characters. The hours end at 8760, one year, so the longs
    /// of a request fit the int fields of a plot once they are checked.
    /// </summary>
    const int LeastSide = 10, MostSide = 100, LongestName = 40, MostHours = 24 * 365;

    /// <summary>"/claim" sends only the place and the size; the window of an administrator says more.</summary>
    [Request("voxel.CREATE_CLAIM", Admin = 5)]
    void Create(Player player, Properties wish)
    {
        var place = Admin.InTheWorld(wish.Need<Place>("loc"));
        var side = wish.Need<int>("size");
        if (player.Instance.IsPrivate) throw new Denial("Nobody can own land here.");
        if (side is < LeastSide or > MostSide) throw new Denial($"A claim is {LeastSide} to {MostSide} metres wide.");
        var map = player.Instance.Map;
        if (ObjectionTo(map, place.OnGround, side, except: null) is { } objection) throw new Denial(objection);
        var type = wish.Find<int?>("claimType") ?? 1;
        var price = wish.Find<long>("cost");
        var currency = wish.Find<int>("currency");
        if (!Data.Parts("claim-types").Any(known => known.Id == type)) throw new Denial("There is no such kind of land.");
        // A free claim gets currency 1 whatever was sent, so a missing currency is no reason to
        // refuse it.
        if (price == 0) currency = 1;
        CheckPrice(currency, price);
        var tax = wish.Find<long>("taxAmount");
        var taxCurrency = wish.Find<int>("taxCurrency");
        var (taxHours, payHours) = (wish.Find<long>("taxInterval"), wish.Find<long>("taxTimePay"));
        if (tax != 0)
        {
            CheckPrice(taxCurrency, tax);
            // The time to pay has to fit into one tax period: 168 hours with 24 to pay passes, 24
            // hours with 48 to pay does not.
            if (taxHours is < 1 or > MostHours || payHours < 1 || payHours > taxHours) throw new Denial("Nobody could ever pay that tax.");
        }
        // Clamped, not refused, when out of range. With 0 the plot is passed over by
        // OfferForfeited.
        var saleHours = (int)Math.Clamp(wish.Find<long>("taxTimeSell"), 0, MostHours);

        // Every check on the wish lies above this line, so a refusal leaves no half-made plot
        // behind.
        var plot = LayOut(map, place, side, NameFor(wish.Find<string>("name"), "New Claim"), Definition.Empty);
        if (wish.Find<bool?>("owned") ?? true) plot.Owner = player.Id;
        plot.Type = type;
        plot.IsForSale = wish.Find<bool>("forSale");
        plot.Price = price;
        plot.Currency = currency;
        // The first period counts as paid. Without a tax these fields are left alone, and
        // TaxedPlot turns payers away.
        if (tax != 0)
        {
            plot.Tax = tax;
            plot.TaxCurrency = taxCurrency;
            plot.TaxHours = (int)taxHours;
            plot.PayHours = (int)payHours;
            plot.SaleHours = saleHours;
            plot.PaidUntil = Clock.Calendar.AddHours(taxHours);
        }
        TellFacts(plot);
        TellOwn(player);
    }

    void CheckPrice(int currency, long price)
    {
        if (!IsPrice(currency, price)) throw new Denial("That is no price.");
    }

    /// <summary>
    /// Zero is a price; a negative number is not, nor is anything in a currency that the book does
    /// not know. The upper end is what the ledger allows of that coin.
    /// </summary>
    bool IsPrice(int currency, long price) =>
        World.Book.Find("currencies", currency) is { } coin && price >= 0 && price <= Ledger.MostOf(coin);

    /// <summary>
    /// Gives the reason why a square of this side cannot lie here, or null when it can. A plot that
    /// grows is passed as the exception, or it would clash with itself at distance 0.
    /// </summary>
    string? ObjectionTo(Map map, Vector2 middle, int side, Plot? except)
    {
        // Two squares along the axes overlap when the greater of their two axis distances is less
        // than half the sum of their sides. Sides of 20 and 30 give 25: middles 24 apart clash,
        // while 25 apart they only touch, which is allowed.
        bool Meets(Vector2 other, float reach) => Vector2.Abs(other - middle) is var away && MathF.Max(away.X, away.Y) < reach;
        if (Plots.Exists(plot => plot != except && plot.Scene == map.Scene && Meets(plot.Middle.OnGround, (side + plot.Side) / 2f)))
            return "That land belongs to somebody already.";
        return map.Sheet.Parts("commons").Select(entry => Zone.Of(map, entry)).Any(zone =>
        {
            // The gap between the edges on each axis, negative where they overlap. A zone 10 wide
            // and a claim 20 wide with middles 18 apart leave 18 - 5 - 10 = 3; a zone radius of 5
            // forbids that, a radius of 3 does not.
            var away = Vector2.Abs(zone.Middle - middle) - zone.Size / 2 - new Vector2(side / 2f);
            return MathF.Max(away.X, away.Y) < zone.Radius;
        }) ? "No claim may lie here." : null;
    }

    /// <summary>
    /// A missing or blank name gives the usual one; a long name is cut to its first 40 characters.
    /// </summary>
    static string NameFor(string? wish, string usual) => wish?.Trim() is { Length: > 0 } name ? name[..Math.Min(name.Length, LongestName)] : usual;

    [Request("voxel.PURCHASE_CLAIM")]
    void Buy(Player player, Properties request)
    {
        var plot = PlotFor(player, request, right: 0);
        if (!plot.IsForSale || plot.Owner == player.Id) throw new Denial("This land is not for sale.");
        // Land that nobody owns has no seller. Its price is then taken from the buyer and goes to
        // nobody.
        var seller = World.Accounts.FindCharacter(plot.Owner);
        var currency = World.Book.Find("currencies", plot.Currency)!.Name;
        var deal = Ledger.Deal();
        if (plot.Price > 0 && seller is not null) deal.Pay(player, seller, currency, plot.Price);
        else if (plot.Price > 0) deal.Take(player, currency, plot.Price);
        // A deed is an item to be handed over besides the price. It joins the same deal, so one
        // closing decides on both.
        if (plot.Deed.Length > 0) deal.Take(player, plot.Deed);
        if (!deal.CloseOrTell(player)) return;
        // The buyer starts with a full tax period and without the guests of the last owner. The
        // deed is cleared, so a later sale does not ask for it again.
        plot.Owner = player.Id;
        plot.IsForSale = false;
        plot.Deed = "";
        plot.PaidUntil = Clock.Calendar.AddHours(plot.TaxHours);
        plot.Rights.Clear();
        TellFacts(plot);
        TellOwn(player);
        player.Report("general_event", "ClaimPurchased");
        // The list is picked by owner, so the seller's is right only after the plot has changed
        // hands.
        if (seller is not null) TellOwn(seller.Id);
    }

    [Request("voxel.EDIT_CLAIM")]
    void Edit(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Own);
        var price = request.Need<long>("cost");
        var currency = request.Need<int>("currency");
        if (!IsPrice(currency, price))
        {
            // The client shows the new terms already.
            player.Tell("claim_updated", Terms(player, plot));
            throw new Denial("That is no price.");
        }
        // A blank name keeps the present one.
        plot.Name = NameFor(request.Need<string>("name"), plot.Name);
        plot.IsForSale = request.Need<bool>("forSale");
        plot.Price = price;
        plot.Currency = currency;
        TellFacts(plot);
        TellOwn(player);
    }

    /// <summary>Gives a claim up. The materials of its pieces come back, if need be by mail.</summary>
    [Request("voxel.DELETE_CLAIM")]
    void Delete(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Own);
        // This comes before anything is taken down: when it gives false, the plot and its pieces
        // stay as they are.
        if (!GiveBack(player, plot.Pieces)) return;
        // Otherwise the alarms of unfinished work would stay set for land that is gone.
        foreach (var piece in plot.Pieces) StopWork(piece);
        Plots.Remove(plot);
        TellAll(plot, "claim_deleted", new() { ["claimID"] = plot.Id });
        Unstake(plot);
        TellOwn(player);
    }

    /// <summary>Gives somebody a right on the land; nobody can give one away that they do not have.</summary>
    [Request("voxel.CLAIM_PERMISSION", "action", "Add")]
    void Admit(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Invite);
        var right = request.Need<int>("permissionLevel");
        var friend = World.Accounts.FindCharacter(request.Need<string>("playerName").Trim()) ?? throw new Denial("There is nobody of that name.");
        if (friend.Id == plot.Owner) throw new Denial("The land is theirs already.");
        // The right has to lie between Use and Manage and may equal the giver's own, but not
        // exceed it.
        if (right is < Use or > Manage || right > RightOf(player, plot)) throw new Denial("You cannot give that right.");
        plot.Rights[friend.Id] = right;
        TellFacts(plot);
    }

    [Request("voxel.CLAIM_PERMISSION", "action", "Remove")]
    void Dismiss(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Manage);
        // An unknown name or somebody without a right changes nothing, and then nobody is told.
        if (World.Accounts.FindCharacter(request.Need<string>("playerName")) is { } friend && plot.Rights.Remove(friend.Id)) TellFacts(plot);
    }

    [Request("voxel.PAY_TAX_CLAIM", "action", "get")]
    void AskTax(Player player, Properties request)
    {
        var plot = TaxedPlot(player, request);
        player.Tell("claim_tax_pay",
            new() { ["claimID"] = plot.Id, ["currency"] = TaxCurrency(plot), ["cost"] = plot.Tax, ["time"] = (long)plot.TaxHours });
    }

    [Request("voxel.PAY_TAX_CLAIM", "action", "pay")]
    void PayTax(Player player, Properties request)
    {
        var plot = TaxedPlot(player, request);
        if (!Ledger.Deal().Take(player, World.Book.Find("currencies", TaxCurrency(plot))!.Name, plot.Tax).CloseOrTell(player)) return;
        // Paying early loses nothing and paying late owes nothing for the gap. With a period of 24
        // hours, 5 hours left become 29, and a tax 10 hours overdue is paid until 24 hours from
        // now.
        plot.PaidUntil = (plot.PaidUntil > Clock.Calendar ? plot.PaidUntil : Clock.Calendar).AddHours(plot.TaxHours);
        TellFacts(plot);
        // The payer may be a guest with the right to use the land, so the list goes to the owner.
        TellOwn(plot.Owner);
    }

    /// <summary>Land whose tax nobody has paid in all that time is for sale, with all that stands on it.</summary>
    void OfferForfeited()
    {
        foreach (var plot in Plots)
        {
            // The days of grace begin when the paid time ends: with 48 sale hours, land paid until
            // Monday noon falls on Wednesday noon. Land without owner, tax or sale hours is left
            // alone.
            if (plot is not { Owner: not 0, Tax: > 0, SaleHours: > 0 } || plot.PaidUntil.AddHours(plot.SaleHours) > Clock.Calendar) continue;
            // Kept aside, because the former owner still has to be told after the plot has lost
            // them.
            var owner = plot.Owner;
            plot.Owner = 0;
            plot.IsForSale = true;
            plot.Rights.Clear();
            TellFacts(plot);
            TellOwn(owner);
            World.FindPlayer(owner)?.Inform($"{plot.Name} is yours no longer: its tax was not paid.");
        }
    }

    /// <summary>The tax of one's own land can be paid from anywhere.</summary>
    Plot TaxedPlot(Player player, Properties request)
    {
        var id = request.Need<int>("claimID");
        // The owner's plot is sought among all plots by its number; anybody else goes through
        // PlotFor and needs the right to use the land.
        var plot = Plots.Find(plot => plot.Id == id && plot.Owner == player.Id) ?? PlotFor(player, request, Use);
        if (plot.Tax == 0) throw new Denial("This land is free of tax.");
        // With 24 hours to pay, the tax is taken once 24 hours or fewer are left, and also when it
        // is overdue.
        return plot.PaidUntil <= Clock.Calendar.AddHours(plot.PayHours) ? plot : throw new Denial("The next tax cannot be paid yet.");
    }

    [Request("voxel.UPGRADE_CLAIM", "action", "get")]
    void AskUpgrade(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Own);
        // Enlarge asks NextSize again, so the price shown here and the price taken there come from
        // the same entry.
        var (side, price, items) = NextSize(plot);
        var size = SizeOf(side);
        player.Tell("claim_upgrade", new()
        {
            ["claimID"] = plot.Id, ["currency"] = Ledger.Currency(Data.Text("currency")).Id, ["cost"] = price,
            ["items"] = string.Join(',', items.Select(item => World.Book.Find("items", item)!.Id)),
            ["locX"] = 0f, ["locY"] = 0f, ["locZ"] = 0f, ["sizeX"] = size.X, ["sizeY"] = size.Y, ["sizeZ"] = size.Z,
        });
    }

    [Request("voxel.UPGRADE_CLAIM", "action", "upgrade")]
    void Enlarge(Player player, Properties request)
    {
        var plot = PlotFor(player, request, Own);
        var (side, price, items) = NextSize(plot);
        // The middle stays where it is, so the land grows on all four sides: from 20 to 30 metres
        // adds 5 on each. That ground may belong to a neighbour or a common.
        if (ObjectionTo(World.Maps[plot.Scene], plot.Middle.OnGround, side, except: plot) is { } objection) throw new Denial(objection);
        var deal = Ledger.Deal().Take(player, Data.Text("currency"), price);
        foreach (var item in items) deal.Take(player, item);
        if (!deal.CloseOrTell(player)) return;
        plot.Side = side;
        // The marker in the scene has to be scaled as well; without a public instance or a marker
        // there is nothing to do.
        if (World.PublicInstance(plot.Scene)?.Things.FirstOrDefault(thing => thing.Name == MarkerOf(plot)) is { } marker)
            marker.Set("scale", SizeOf(plot.Side));
        TellFacts(plot);
    }

    (int Side, long Price, string[] Items) NextSize(Plot plot)
    {
        // Takes the first larger entry in the order of the data, so sizes must be listed from
        // small to large. With 20, 30 and 40 listed, a side of 25 grows to 30.
        var next = Data.Parts("sizes").FirstOrDefault(size => size.Int("side") > plot.Side) ?? throw new Denial("This land cannot grow any more.");
        return (next.Int("side"), next.Long("price"), next.Texts("items"));
    }

    /// <summary>Clients tell by themselves when somebody walks where nobody may build. The realm has the same ground in its maps.</summary>
    [Request("voxel.NO_BUILD_CLAIM_TRIGGER", Routine = true)]
    static void Note(Player player) { }
}

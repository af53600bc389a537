namespace Realm;

/// <summary>A player has exchanged goods with another. Each of the two has.</summary>
public sealed record Traded(Player Player, Player With) : PlayerNotice(Player);

/// <summary>Two players who exchange items and coin. Nothing leaves their bags before both have accepted, and then all of it at once.</summary>
[Feature]
public sealed partial class Trade(World world) : Feature(world)
{
    const string Invited = "sv.TRADE_START_REQ_PARTNER", Started = "sv.TRADE_START", Updated = "sv.TRADE_OFFER_UPDATE";
    const byte Completed = 1, Cancelled = 2;
    /// <summary>In metres. Clients cancel beyond the first; the second leaves them the time to.</summary>
    const float Reach = 7, BreaksAt = 10;

    sealed class Side(Player player)
    {
        public Player Player => player;
        public Side Other { get; set; } = null!;
        /// <summary>By slot.</summary>
        public Item?[] Items { get; set; } = [];
        public (Definition Currency, int Amount)[] Money { get; set; } = [];
        public bool HasAccepted { get; set; }
        /// <summary>How often this side's offer has changed.</summary>
        public int Revision { get; set; }
    }

    readonly Dictionary<Player, Side> sides = [];
    readonly Invitations invitations = new(static (host, guest) => TellEnd(guest, host, Cancelled));

    public bool IsTrading(Player player) => sides.ContainsKey(player);

    /// <summary>The header names with whom it is over, since a player can be asked by several.</summary>
    static void TellEnd(Player player, Player partner, byte status) =>
        player.Tell("sv.TRADE_COMPLETE", new() { ["status"] = status }, about: partner.Id);

    [Command("/trade")]
    void Invite(Player player, Target target)
    {
        if (player.Instance.Find(target.Id) is not Player guest || guest == player) throw new Denial("Choose another player to trade with.");
        if (Friends.Blocks(guest, player)) throw new Denial($"{guest.Name} does not want to trade.");
        CheckBothAreFree(player, guest);
        invitations.Add(player, guest);
        player.Inform($"You have asked {guest.Name} to trade.");
        guest.Tell(Invited, new() { ["requesterOid"] = new Oid(player.Id), ["tradeInviteTimeout"] = Invitations.Seconds });
    }

    [Request("sv.TRADE_START_REQ_RESPONSE")]
    void Begin(Player player, Properties request)
    {
        if (invitations.Take(request.Need<Oid>("requesterOid").Value, player) is not { } host) return;
        try
        {
            CheckBothAreFree(player, host);
        }
        catch (Denial)
        {
            // Its client takes the host for its partner already.
            TellEnd(player, host, Cancelled);
            throw;
        }
        invitations.Drop(host);
        invitations.Drop(player);
        var (one, other) = (sides[host] = new(host), sides[player] = new(player));
        one.Other = other;
        other.Other = one;
        host.Tell(Started, [], about: player.Id);
        player.Tell(Started, [], about: host.Id);
    }

    void CheckBothAreFree(Player player, Player other)
    {
        if (IsTrading(player)) throw new Denial("You are trading already.");
        if (IsTrading(other)) throw new Denial($"{other.Name} is trading with somebody else.");
        if (Combat.IsDead(player) || Combat.IsDead(other)) throw new Denial("The fallen do not trade.");
        if (!player.IsNear(other, Reach)) throw new Denial($"{other.Name} is too far away.");
    }

    /// <summary>Ends the trade with that partner, or refuses that player's invitation. Any other trade goes on.</summary>
    void Cancel(Player player, long partner)
    {
        if (sides.TryGetValue(player, out var side) && side.Other.Player.Id == partner) End(side, Cancelled);
        else if (invitations.Take(partner, player) is { } host) host.Inform($"{player.Name} does not want to trade.");
    }

    /// <summary>Closes the trade. Where the goods find no room, all stays on the table, and both may think again.</summary>
    void Seal(Side side)
    {
        // Before the deal, whose news would look like a change of the offers.
        Clear(side);
        var deal = Ledger.Deal();
        foreach (var giver in (Side[])[side, side.Other])
        {
            foreach (var item in giver.Items.OfType<Item>()) deal.Hand(giver.Player, giver.Other.Player, item.Id);
            foreach (var (currency, amount) in giver.Money) deal.Take(giver.Player, currency.Name, amount);
        }
        // Last, so that a full purse can give and take in one trade.
        foreach (var taker in (Side[])[side, side.Other])
            foreach (var (currency, amount) in taker.Other.Money) deal.Give(taker.Player, currency.Name, amount);
        var isDone = deal.CloseOrTell(side.Player);
        if (isDone)
        {
            End(side, Completed);
            foreach (var one in (Side[])[side, side.Other]) World.Raise(new Traded(one.Player, one.Other.Player));
            return;
        }
        if (deal.Hindrance == Hindrance.NoRoom) side.Other.Player.Report("error_event", "InventoryFull");
        foreach (var one in (Side[])[side, side.Other])
        {
            sides[one.Player] = one;
            one.HasAccepted = false;
        }
        Show(side);
    }

    void Clear(Side side)
    {
        sides.Remove(side.Player);
        sides.Remove(side.Other.Player);
    }

    void End(Side side, byte status)
    {
        Clear(side);
        TellEnd(side.Player, side.Other.Player, status);
        TellEnd(side.Other.Player, side.Player, status);
    }

    void Quit(Player player)
    {
        invitations.Drop(player);
        if (sides.TryGetValue(player, out var side)) End(side, Cancelled);
    }

    /// <summary>Ends the trade of somebody who is gone, and tells the partner why.</summary>
    void DropOut(Player player)
    {
        var partner = sides.GetValueOrDefault(player)?.Other.Player;
        Quit(player);
        if (partner is not null) new Denial($"{player.Name} has dropped out.").TellTo(partner);
    }

    [On] void Leave(Left left) => DropOut(left.Player);
    [On] void Fall(Died deed) => Quit(deed.Player);

    /// <summary>Journeys and companions have no client that watches the distance.</summary>
    [On]
    void KeepTogether(Tick tick)
    {
        foreach (var (player, side) in sides)
        {
            if (player.HasDroppedOut) DropOut(player);
            else if (player.IsNear(side.Other.Player, BreaksAt)) continue;
            else End(side, Cancelled);
            return;
        }
    }
}

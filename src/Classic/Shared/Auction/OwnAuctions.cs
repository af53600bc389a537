using Qel;

namespace Selvane;

/// <summary>The player's own business with the auction house, of which one kind is looked at.</summary>
public sealed class OwnAuctions
{
    public enum Kind { Buying, Selling, Bought, Sold, Expired }

    public Kind Shown { get; private set; }

    /// <summary>Auctions that have ended can only be taken.</summary>
    public bool CanCancel => Shown is Kind.Buying or Kind.Selling;

    public void Show(Kind kind)
    {
        Shown = kind;
        SelvaneAuction.Instance!.GetOwnAuctionList(Is(Kind.Buying), Is(Kind.Selling), Is(Kind.Bought), Is(Kind.Sold), Is(Kind.Expired));
    }

    public void TakeAll() =>
        SelvaneAuction.Instance!.TakeReward(Is(Kind.Buying), Is(Kind.Selling), Is(Kind.Bought), Is(Kind.Sold), Is(Kind.Expired));

    /// <summary>Cancels an auction, after a question.</summary>
    public void Cancel(Auction auction, Component owner)
    {
        if (!CanCancel) return;
        var (selling, buying) = (Is(Kind.Selling), Is(Kind.Buying));
        var what = $"{Translations.Say("Do you really want to cancel the auctions")} {RichText.Escape(SelvaneInventoryItem.Translate(auction.item.name))} ?";
        Question.Put(owner, what,
            still: () => SelvaneAuction.Instance?.OwnAuctions.ContainsKey(auction.id) is true,
            yes: () => SelvaneAuction.Instance!.CancelAuction(auction, selling, buying));
    }

    bool Is(Kind kind) => Shown == kind;
}

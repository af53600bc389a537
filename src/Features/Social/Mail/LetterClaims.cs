using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>
/// Taking things out of letters. A take has no answer of its own: it has worked when the next list shows its place empty.
/// </summary>
sealed class LetterClaims
{
    const int CoinSlot = -1;
    const float ClaimSeconds = 10;

    sealed record Claim(int MailId, int Slot, long Amount, string Name, Picture? Icon)
    {
        /// <summary>The time until which the same place is not asked for again.</summary>
        public double Until { get; set; } = Clock.UnscaledTime + ClaimSeconds;

        public bool IsAwaited => Clock.UnscaledTime < Until;
    }

    public sealed record Taken(string Name, int Count, Picture? Icon);

    readonly MailDesk desk;
    readonly List<Claim> claims = [];
    readonly Dictionary<(int MailId, int Slot), Taken> takenMemory = [];

    public LetterClaims(Wiring wiring, MailDesk desk)
    {
        this.desk = desk;
        wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL], SettleClaims);
        wiring.Event(EVENTS.ERROR_MESSAGE, happened =>
        {
            // The server's refusals do not say what they refuse.
            if (!string.IsNullOrEmpty(happened.eventArgs.FirstOrDefault())) LetClaimsLapse();
        });
    }

    /// <summary>The item that was in a place of a letter before it was emptied in this stay.</summary>
    public Taken? TakenFrom(int mailId, int slot) => takenMemory.GetValueOrDefault((mailId, slot));

    public void TakeItem(MailEntry? letter, int slot)
    {
        if (letter?.items.ElementAtOrDefault(slot) is not { IsFilled: true } place) return;
        if (Stake(new(letter.mailId, slot, Math.Max(1, place.count), NameOf(place), Ico(place.item)))) Mailing.Instance!.TakeMailItem(letter, slot);
    }

    public void TakeCoinOf(MailEntry letter)
    {
        if (MoneyOf(letter) is not { Amount: > 0 } money) return;
        if (Stake(new(letter.mailId, CoinSlot, money.Amount, money.Name, letter.GetMainCurrency()?.Icon))) Mailing.Instance!.TakeMailCurrency(letter);
    }

    /// <summary>False while the same take is under way.</summary>
    bool Stake(Claim claim)
    {
        bool IsSame(Claim other) => (other.MailId, other.Slot) == (claim.MailId, claim.Slot);

        if (claims.Find(IsSame) is { IsAwaited: true }) return false;
        claims.RemoveAll(IsSame);
        claims.Add(claim);
        return true;
    }

    public void TakeAll(MailEntry? letter)
    {
        if (letter is null) return;
        if (letter.cashOnDelivery)
        {
            AskPayAndTake(letter);
            return;
        }
        TakeItems(letter);
        TakeCoinOf(letter);
    }

    void TakeItems(MailEntry letter)
    {
        for (var slot = 0; slot < letter.items.Count; slot++) TakeItem(letter, slot);
    }

    public void ClaimAll()
    {
        var before = claims.Count(static claim => claim.IsAwaited);
        foreach (var letter in Box.Where(static letter => !letter.cashOnDelivery).ToArray()) TakeAll(letter);
        var added = claims.Count(static claim => claim.IsAwaited) - before;
        desk.Say(added > 0 ? $"Claiming {Counted(added, " gift", " gifts")}..." : "Nothing to claim.");
    }

    /// <summary>The server charges the price with the first take, so a yes holds only for this letter at this price.</summary>
    public void AskPayAndTake(MailEntry? letter)
    {
        if (letter is null || ItemsLeft(letter) == 0) return;
        var mailId = letter.mailId;
        var price = MoneyOf(letter);
        var held = HeldOf(price);
        var unit = price.Name.ToUpperInvariant();
        var isShort = held < price.Amount;
        var spec = new QelOverlay.ConfirmSpec
        {
            title = "PAY ON DELIVERY", yes = "PAY & TAKE", no = "NOT NOW", danger = isShort,
            subject = SubjectOf(letter).Clipped(LongestAsked), meta = From(letter) + Dot + Counted(ItemsLeft(letter), " ITEM", " ITEMS"),
            message = isShort ? "Your purse is short of the price." : "The price leaves your purse and everything it carries comes to your bag.",
        };
        spec.Money("PRICE", price.CurrencyId, price.Amount, unit, strong: true);
        spec.Money("LEFT AFTER", price.CurrencyId, held - price.Amount, unit, warn: isShort);
        desk.Ask(spec, still: () => LetterOf(mailId) is { } now && MoneyOf(now) == price, yes: () => TakeItems(LetterOf(mailId)!));
    }

    /// <summary>A refused take may be tried again. Should it have worked after all, it is still announced.</summary>
    void LetClaimsLapse() => claims.ForEach(static claim => claim.Until = 0);

    void SettleClaims()
    {
        foreach (var claim in Enumerable.Reverse(claims.ToArray()))
        {
            var letter = LetterOf(claim.MailId);
            if (letter is not null && IsStillIn(letter, claim.Slot)) continue;
            claims.Remove(claim);
            // A letter that goes long after a take has expired, or was sent back.
            if (letter is null && !claim.IsAwaited) continue;
            if (claim.Slot != CoinSlot) takenMemory[(claim.MailId, claim.Slot)] = new(claim.Name, (int)claim.Amount, claim.Icon);
            QelOverlay.ReceivedAmount(claim.Name, claim.Amount, claim.Icon);
        }
    }

    static bool IsStillIn(MailEntry letter, int slot) =>
        slot == CoinSlot ? CoinBase(letter) > 0 : letter.items.ElementAtOrDefault(slot) is { IsFilled: true };
}

/*
 * Turns what is typed into an offer of coin. Every change of the field starts the wait again, and
 * leaving the field calls FlushCoin at once, which caps the sum and sends it. coinDirty marks a
 * sum not yet dealt with, and keeps SyncCoinField from writing over it.
 */
namespace Qel;

// The coin that the player offers. It is sent when the typing has rested, or the field is left.
public sealed partial class QelTradeWindow
{
    const float TypingRestMs = 1050, RetryMs = 600;

    bool coinDirty;
    ScheduledJob? coinDebounce;

    TextField CoinField => Piece<TextField>("vt_you_coin");

    static string MainUnit => Src.CurrencyName(Src.MainCurrencyId, "VERIDA").ToUpperInvariant();

    static string DigitsOf(string text) => string.Concat(text.Where(char.IsAsciiDigit));

    void BuildCoin(Wiring wiring)
    {
        wiring.On<ValueChange<string>>(CoinField, _ =>
        {
            // Set silently, so that the correction does not raise this same change again. "1,250"
            // becomes "1250".
            if (DigitsOf(CoinField.Value) is var digits && digits != CoinField.Value) CoinField.SetSilently(digits);
            FlushCoinIn(TypingRestMs);
        });
        wiring.On<FocusOut>(CoinField, _ => FlushCoin());
    }

    void FlushCoinIn(float ms)
    {
        coinDirty = true;
        // Stops the earlier job, so that only the last one runs.
        coinDebounce?.Pause();
        coinDebounce = CoinField.Schedule.Once(FlushCoin, ms);
    }

    void FlushCoin()
    {
        if (!coinDirty || !IsOpen) return;
        coinDirty = false;
        var amount = DigitsOf(CoinField.Value).AsLong() ?? 0;
        var holding = Src.CurrencyAmount(Src.MainCurrencyId);
        if (amount > holding)
        {
            CoinField.SetSilently(N(amount = holding));
            Say($"You hold {N(holding)}.");
        }
        // A number beyond all counting offers nothing, and must not stand there as if it did.
        else if (amount == 0) CoinField.SetSilently("");

        if (Src.MainCurrencyId < 0 || !Src.TradeLive || amount == Src.MyCoinBase) return;
        // FlushCoinIn marks the sum as dirty again; otherwise the next try would return at once.
        if (!CanSend)
        {
            FlushCoinIn(RetryMs);
            return;
        }
        // A sum above 2147483647 is sent as that number instead of wrapping round.
        Src.SetCoin(Src.MainCurrencyId, int.CreateSaturating(amount));
        lastSend = Clock.UnscaledTime;
        PaintSoon();
    }

    void SyncCoinField()
    {
        if (!coinDirty && !CoinField.Holds(KeyboardFocus.Element)) CoinField.SetSilently(Src.MyCoinBase > 0 ? N(Src.MyCoinBase) : "");
    }
}

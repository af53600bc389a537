using static Qel.QelNum;

namespace Qel;

/// <summary>The coin that the player offers. It is sent when the typing has rested, or the field is left.</summary>
sealed class CoinOffer
{
    const float TypingRestMs = 1050, RetryMs = 600;

    readonly TextField field;
    readonly TradeTable table;
    readonly ICounter counter;
    bool coinDirty;
    ScheduledJob? coinDebounce;

    public CoinOffer(Wiring wiring, TextField field, TradeTable table, ICounter counter)
    {
        this.field = field;
        this.table = table;
        this.counter = counter;
        wiring.On<ValueChange<string>>(field, _ =>
        {
            if (DigitsOf(field.Value) is var digits && digits != field.Value) field.SetSilently(digits);
            FlushCoinIn(TypingRestMs);
        });
        wiring.On<FocusOut>(field, _ => FlushCoin());
    }

    static string DigitsOf(string text) => string.Concat(text.Where(char.IsAsciiDigit));

    void FlushCoinIn(float ms)
    {
        coinDirty = true;
        coinDebounce?.Pause();
        coinDebounce = field.Schedule.Once(FlushCoin, ms);
    }

    public void FlushCoin()
    {
        if (!coinDirty || !counter.IsOpen) return;
        coinDirty = false;
        var amount = DigitsOf(field.Value).AsLong() ?? 0;
        var holding = table.CurrencyAmount(table.MainCurrencyId);
        if (amount > holding)
        {
            field.SetSilently(N(amount = holding));
            counter.Say($"You hold {N(holding)}.");
        }
        // A number beyond all counting offers nothing, and must not stand there as if it did.
        else if (amount == 0) field.SetSilently("");

        if (table.MainCurrencyId < 0 || !table.TradeLive || amount == table.MyCoinBase) return;
        if (!table.CanSend)
        {
            FlushCoinIn(RetryMs);
            return;
        }
        table.SetCoin(int.CreateSaturating(amount));
        counter.PaintSoon();
    }

    /// <summary>Shows the coin on the table, unless the player is writing another sum.</summary>
    public void SyncCoinField()
    {
        if (!coinDirty && !field.Holds(KeyboardFocus.Element)) field.SetSilently(table.MyCoinBase > 0 ? N(table.MyCoinBase) : "");
    }

    /// <summary>Forgets a sum that was typed and not sent.</summary>
    public void Forget()
    {
        coinDebounce?.Pause();
        coinDirty = false;
    }
}

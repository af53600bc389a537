/*
 * Copies name, icon and amount of the listed currencies from the inventory into their rows. Tick
 * does this every five seconds, or at the next tick after a currency event.
 */
using Selvane;

namespace Qel;

/// <summary>The player's purse, in the menu of the older HUD.</summary>
sealed class QelHudCurrencyModule(QelHudContext hud) : QelHudModule
{
    const string Purse = "MainMenu/LeftSideMenu/currencies/Currencies";
    const float PollEvery = 5;

    /// <summary>The number of each currency, and its row.</summary>
    static readonly (int Id, string Row)[] map =
    [
        (1, "01_Verida"), (4, "02_Dovoz"), (13, "03_FreebieCoin"), (12, "04_RedorazuravShard"), (14, "05_RedorazuravShardFragment"),
        (16, "06_YutNoriCoin"), (10, "07_AshramSilver"), (17, "08_MASTERPOINTS"), (19, "08_MASTERPOINTS (1)"),
    ];

    double pollAt;

    /// <summary>
    /// The event only makes the poll due, so several in one frame cost a single refresh.
    /// </summary>
    protected override void Attach(Wiring wiring) => wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], () => pollAt = 0);

    protected override void Tick(double now)
    {
        if (now < pollAt) return;
        pollAt = now + PollEvery;
        foreach (var (id, name) in map)
        {
            var row = $"{Purse}/{name}";
            var currency = Inventory.Instance?.GetCurrency(id);
            // A row hides while the inventory or its currency is missing, and comes back at a
            // later poll once there is one.
            hud.E(row).Displayed = currency is not null;
            if (currency is null) continue;
            hud.E($"{row}/Icon").Style.BackgroundImage = currency.Icon;
            hud.L($"{row}/Name").Text = currency.name;
            hud.L($"{row}/Text (IGL)").Text = QelNum.N(currency.current);
        }
    }
}

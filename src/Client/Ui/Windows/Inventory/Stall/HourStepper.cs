/*
 * Lets the player set how many hours the stall stands, and shows the fee. The number itself is
 * kept in QelVendState.DraftHours, not here: a tap writes the button's target there and PaintHours
 * brings it into range, stores it again and draws everything from it.
 */
using static Qel.QelVendState;

namespace Qel;

/// <summary>How long the stall shall stand, and what that costs.</summary>
sealed class HourStepper
{
    /// <summary>
    /// Targets are functions, so each tap and repaint reads DraftHours and MaxHours afresh. "most"
    /// has to stay last, because PaintHours marks steps[^1].
    /// </summary>
    readonly (Button Button, Func<int> Target)[] steps;
    readonly Label length, price, rule;
    readonly Element coin;

    public HourStepper(Wiring wiring, Element host)
    {
        Button Step(string name) => host.Need<Button>("iv_vd_" + name);
        steps = [(Step("less"), static () => DraftHours - 1), (Step("more"), static () => DraftHours + 1), (Step("most"), static () => MaxHours)];
        length = host.Need<Label>("length");
        price = host.Need<Label>("price");
        rule = host.Need<Label>("rule");
        coin = host.Need("coin");

        foreach (var (button, target) in steps)
        {
            wiring.Tap(button, () =>
            {
                DraftHours = target();
                PaintHours();
            });
        }
    }

    public void PaintHours()
    {
        // Math.Clamp throws if MaxHours is below 1.
        var hours = DraftHours = Math.Clamp(DraftHours, 1, MaxHours);
        var fee = HourFee(hours);
        var paid = hours - FreeHours;
        length.Text = hours == 1 ? "1 hour" : $"{hours} hours";
        price.Text = fee < 1 ? "Free" : $"{QelNum.N(fee)}  ·  {paid} paid {(paid == 1 ? "hour" : "hours")}";
        price.Classes.Set("vd__hourw--free", fee < 1);
        coin.Displayed = fee >= 1 && QelCurrencyArt.Apply(coin, HourCurrency);
        rule.Text = Rule();

        // A button whose step would leave the range or change nothing is disabled: at 1 hour
        // "less" aims at 0, and at MaxHours "most" aims at the present value.
        foreach (var (button, target) in steps) button.Enabled = target() is >= 1 and var to && to <= MaxHours && to != hours;
        steps[^1].Button.Classes.Set("vd__hour--on", hours == MaxHours);
    }

    static string Rule()
    {
        var terms = $"up to {FreeHours} hours, then {QelNum.N(HourPrice)} Dovoz for each hour, up to {MaxHours}.";
        if (!IsVip) return "Free " + terms;
        return QelPatronTag.Word(Tier) + (FreeHours < MaxHours ? ": free " + terms : $": every hour up to {MaxHours} is free");
    }
}

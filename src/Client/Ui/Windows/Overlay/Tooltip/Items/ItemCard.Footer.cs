/*
 * Tells an item's lasting traits as rows of the body, then writes what Fill puts on the card
 * itself: the clock of a timed orb, the price and stack at the foot, and the buttons. Fill calls
 * OrbTime, Footer and ActionBar in that order once the body is written. The foot and the bar are
 * made first and dropped again if nothing went into them. TemplateOnly holds back what only a
 * single instance can tell, such as wear and price.
 */
using Selvane;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

// The details, and what stays in sight below the body: time left, price, stack and buttons.
sealed partial class ItemCard
{
    void Details(Element section)
    {
        if (item.unique) section.Row("Unique", "YES");
        // A bound item tells only that. How it would bind is told while it is still unbound, and a
        // binding other than the two constants gets no row.
        if (item.isBound) section.Row("Binding", "SOULBOUND", Bad);
        else if (item.binding == BindsOnPickup) section.Row("Binding", "ON PICKUP");
        else if (item.binding == BindsOnEquip) section.Row("Binding", "ON EQUIP");
        YesOrNo("Sellable", item.IsSellable);
        if (IsGear) YesOrNo("Enchantable", item.enchantId > 0);
        if (item.itemType == "Bag") section.Row("Slots", $"{item.stackLimit}");
        if (item.autoattack > 0 && Gift.Ability(item.autoattack) is { } attack) section.Row("Auto attack", attack.Name, Gold);
        if (item.parry) section.Row("Parry", "YES", Gold);
        if (Wording.IsChosen(item.sockettype)) section.Row("Socketing type", Tr(item.sockettype), Gold);
        if (item.deathLoss > 0) section.Row("Death loss chance", $"{item.deathLoss}%", Bad);
        if (!TemplateOnly && item.maxDurability > 0) Durability(section);

        void YesOrNo(string key, bool yes) => section.Row(key, yes ? "YES" : "NO", BadIf(!yes));
    }

    void Durability(Element section)
    {
        // Here Delta compares nothing: it carries a warning to the edge of the row, with -1 as for
        // a loss.
        Delta? warning = item.repairable ? null : new("NOT REPAIRABLE", -1);
        section.Row("Durability", $"{item.durability:N0} / {item.maxDurability:N0}", BadIf(QelItemSlot.IsWornDown(item)), delta: warning);
        section.Gauge(item.durability, item.maxDurability);
    }

    void OrbTime(Element card)
    {
        // For a timed orb item.count is the time left, not a number of pieces, which is why Footer
        // writes no stack for it.
        if (!QelTimedOrbs.IsTimed(item.templateId)) return;
        var isOn = QelTimedOrbs.IsOn(item.templateId);
        var box = card.Piece("orbtime");
        box.Mark("orbtime--on", isOn);
        box.Words("orbtime-v", QelTimedOrbs.Clock(item.count));
        box.Words("orbtime-k", $"TIME LEFT{Dot}{(isOn ? "RUNNING" : "PAUSED")}");
    }

    void Footer(Element foot)
    {
        // An amount of 0 or less matches neither branch, so no price is written.
        if (TemplateOnly) foot.Words("sell", $"PREVIEW{Dot}instance data unknown").Mark("sell--dim");
        else if (item.SellPrice is (_, > 0) price) Price(foot, price.Currency, price.Amount);
        // A bag's stackLimit is its number of slots, which Details tells, so it must not be read
        // as a stack here.
        if (item is { stackLimit: > 1, itemType: not "Bag" } && !QelTimedOrbs.IsTimed(item.templateId))
            foot.Words("stack", $"STACK  ×{item.count:N0} / {item.stackLimit:N0}");
        foot.DropIfBare();
    }

    static void Price(Element foot, int currency, long price)
    {
        var coin = foot.Piece("coin");
        coin.Displayed = QelCurrencyArt.Apply(coin, currency);
        // Without an inventory, or when it gives no text, the bare number is shown with its
        // thousands grouped.
        foot.Words("sell", "SELLS FOR  " + (Inventory.Instance?.GetCostString(currency, price) is { Length: > 0 } cost ? cost : $"{price:N0}"));
    }

    void ActionBar(Card card)
    {
        var bar = card.Piece("acts");
        // OfType drops the null entries. The sort is stable and puts false before true: Drop
        // (danger), Use, Equip becomes Use, Equip, Drop.
        foreach (var action in Actions.OfType<CardAction>().Where(action => !string.IsNullOrEmpty(action.label)).OrderBy(action => action.danger))
        {
            // The button takes card.Close here and action.run on the next line, so a click serves
            // both.
            var button = new Button("", card.Close) { Enabled = action.enabled };
            button.Clicked += action.run;
            button.Mark("act");
            button.Mark("act--go", action.primary);
            button.Mark("act--danger", action.danger);
            button.Mark("act--off", !action.enabled);
            button.Words("act-t", action.label);
            bar.Add(button);
        }
        bar.DropIfBare();
    }
}

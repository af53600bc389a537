/*
 * Draws one consumable slot. PaintFace reads the chosen template and its count, and calls Write
 * for text and opacity only when these changed or no item is held yet; icon and highlights are set
 * at each paint. The cooldown sweep gets its two readings as callbacks on the current item, so
 * they follow when Write replaces it.
 */
using Selvane;
using static Qel.QelConsumableSlots;

namespace Qel;

/// <summary>One consumable slot as it is drawn: the item, how many are left, and how long it still rests.</summary>
sealed class Face
{
    const int MostCounted = 999;
    const float UsedUp = 0.45f;

    readonly Element slot, picture;
    readonly Label amount;
    readonly Kind kind;
    /// <summary>A stack in the bags, or else the item as it is defined.</summary>
    SelvaneInventoryItem? item;
    (int Template, int Count)? written;

    public Face(Element slot, Kind kind, Wiring wiring)
    {
        this.slot = slot;
        this.kind = kind;
        picture = slot.Need("cons_img");
        amount = slot.Need<Label>("cons_n");
        // The sweep is added to the slot from code, so it has to be taken out again when the
        // wiring ends.
        var sweep = QelHudFx.AttachCooldownSweep(slot.Need("sweep"), PotionCd01, numerals: true, secondsLeft: PotionCdSecs, ondara: true);
        wiring.AtEnd(sweep.RemoveFromParent);
        slot.Tooltip = QelDesktopMode.On && !IsFree(kind)
            ? "Click: auto-use on or off. Right click: choose the item."
            : "Click: use. Hold: choose the item.";
    }

    public void PaintFace()
    {
        var template = Get(kind);
        var count = template < 1 ? 0 : Inventory.Instance?.GetCountOfItem(template) ?? 0;
        // A missing item is looked up again at each paint even with the same count, so one that
        // was not found at first can still appear.
        if (written != (template, count) || item is null) Write(template, count);

        var icon = LateIcon.Usable(item?.Icon);
        picture.Style.BackgroundImage = icon;
        slot.Classes.Set("slot--filled", icon is not null);
        SlotLight.Shine(slot, icon);
        amount.Classes.Set("cons__count--running", QelTimedOrbs.IsOn(template));
    }

    void Write(int template, int count)
    {
        written = (template, count);
        // The definition stands in when the bags hold none, which keeps the picture of a used-up
        // item. It must be set before the mount test below.
        item = template < 1 ? null : ItemOf(kind) ?? Inventory.Instance?.GetItemByTemplateID(template);
        amount.Displayed = template > 0 && !IsMount(item);
        // 999 is written out, 1000 becomes "999+".
        if (amount.Displayed) amount.Text = QelTimedOrbs.IsTimed(template) ? QelTimedOrbs.Minutes(count) : count > MostCounted ? "999+" : $"{count}";
        // Null lifts the fading again once the count rises above 0 or the slot is emptied.
        slot.Style.Opacity = template > 0 && count == 0 ? UsedUp : null;
    }

    float PotionCdSecs() => item?.GetLongestActiveCooldown() is { } cooldown ? (float)Math.Max(cooldown.expiration - Clock.Time, 0) : 0;

    /// <summary>
    /// The length test avoids a division by zero; 3 seconds left of 12 give 0.25.
    /// </summary>
    float PotionCd01() => item?.GetLongestActiveCooldown() is { length: > 0 } cooldown ? Maths.Clamp01(PotionCdSecs() / cooldown.length) : 0;
}

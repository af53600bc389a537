/*
 * Draws the parts of a reward as slots with icon, count, caption and tooltip. Show hands the parts
 * to a keyed list, which builds slots with Slot and fills them through Bind. Slot and Fill are
 * static because ObtainedCard builds its own slots with them.
 */
using static Qel.DailiesWording;

namespace Qel;

/// <summary>A row of slots, one for each thing that a reward holds. A click on one explains it.</summary>
sealed class RewardSlots
{
    readonly IDailiesSource source;
    readonly KeyedList<(int Cur, int Item), DailyReward> slots;

    public RewardSlots(Element host, IDailiesSource source, bool large, Action<Element, DailyReward> describe)
    {
        this.source = source;
        slots = new(host, () => Slot(large), KeyOf, Bind)
        {
            SelectedClass = null,
            Clicked = (part, _) => describe(slots!.RowOf(KeyOf(part))!, part),
        };
    }

    public void Show(IEnumerable<DailyReward> parts) => slots.Show(parts);

    public static Element Slot(bool large)
    {
        var slot = Layout.Need("dailies/reward").CreateOne();
        slot.Classes.Set("rs--lg", large);
        return slot;
    }

    public static void Fill(Element slot, Picture? icon, string count, string caption)
    {
        slot.Need("icon").Style.BackgroundImage = icon;
        slot.Need<Label>("count").Plain = count;
        slot.Need<Label>("caption").Plain = QelLocalize.T(caption);
    }

    /// <summary>
    /// Currency, item and experience parts of one reward get distinct keys, experience being (0,
    /// 0). Two parts of the same currency would collide, so add them up first, as DailyReward.Sum
    /// does.
    /// </summary>
    static (int, int) KeyOf(DailyReward part) => (part.Cur, part.Item);

    void Bind(Element slot, DailyReward part)
    {
        (var caption, slot.Tooltip) = part switch
        {
            { Item: > 0 } => (source.ItemName(part.Item), RichText.Escape(Several(part.Count, source.ItemName(part.Item)))),
            { Exp: > 0 } => ($"{Short(part.Exp)} XP", $"{Amount(part.Exp)} experience"),
            _ => (Short(part.Amt), $"{Amount(part.Amt)} {RichText.Escape(source.CurrencyName(part.Cur))}"),
        };
        Fill(slot, part.IconIn(source) ?? QelDailiesArt.Load(part.Art), Times(part.Count), caption);
    }
}

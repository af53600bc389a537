/*
 * Paints one party member into a row cloned from the party/frame layout. The constructor finds the
 * row's parts once and keeps them; Show then fills them for whichever member is given, or hides
 * the row for null. Effects take their own path: PartyFx.Decode fills the shared list in sorted
 * order, PaintSlots shows the first four in full, and PaintOverflow sums up the rest as a number
 * and pips.
 */
using Selvane;

namespace Qel;

/// <summary>One member among the frames. It is made when the party first grows so large.</summary>
sealed class PartyRow
{
    const int FxSlots = 4, Pips = 12;
    /// <summary>The distance of a member from which on it is told.</summary>
    const float farMetres = 60;

    static readonly Colour HpFull = new(0.588f, 0.180f, 0.149f, 1), Fair = new(0.937f, 0.827f, 0.443f, 1), Poor = new(0.898f, 0.451f, 0.384f, 1);

    readonly Element row, face, crown, health, mana;
    readonly Label name, level, far, debuffs, more;
    readonly (Element Slot, Element Icon, Label Time)[] slots = new (Element, Element, Label)[FxSlots];
    readonly Element[] pips = new Element[Pips];
    GroupMember? member;

    public PartyRow(Element frame, int index, Action<GroupMember> clicked)
    {
        row = Layout.Need("party/frame").CreateOne();
        row.Name = $"pf_row_{index}";
        frame.Add(row);
        face = Part<Element>("av");
        crown = Part<Element>("crown");
        health = Part<Element>("hp");
        mana = Part<Element>("mp");
        name = Part<Label>("name");
        level = Part<Label>("lv");
        far = Part<Label>("far");
        debuffs = Part<Label>("dbf");
        more = Part<Label>("fx_more");
        // The layout has to hold exactly FxSlots of these: one more would run past the array, one
        // fewer would leave an entry without elements for PaintSlots to trip over.
        foreach (var (j, slot) in row.FindAllByClass("pf__fx-slot").Index())
            slots[j] = (slot, slot.FindByClass("pf__fx-ico")!, slot.Find<Label>()!);
        for (var j = 0; j < Pips; j++) row.Need("pf_pips").Add(pips[j] = new() { Classes = { "pf__pip" }, IgnoresPointer = true });
        row.On<Click>(_ =>
        {
            // Reads the field at the time of the click, because a row is reused and may by then
            // show another member.
            if (member is not null) clicked(member);
        });

        T Part<T>(string part) where T : Element, new()
        {
            var found = row.Need<T>($"pf_{part}");
            // Renamed after it is found, so that names differ between rows: in the third row
            // "pf_hp" becomes "pf_hp_2". The plain name no longer finds it.
            found.Name = $"pf_{part}_{index}";
            return found;
        }
    }

    /// <param name="fx">Room to work in, which all rows share.</param>
    public void Show(GroupMember? shown, List<PartyFx> fx)
    {
        // Set before the return for null, so that an emptied row also forgets whom a click would
        // choose.
        member = shown;
        row.Displayed = shown is not null;
        if (shown is null) return;
        var oid = shown.oid.ToLong();
        var isOffline = shown.status == 0;
        QelPatronTag.Bind(name, QelPatronState.TierOfOid(oid), shown.name, " ");
        QelPartyFrame.PaintPortrait(face, QelPartyFrame.PortraitFor(shown));
        PaintLevel(QelPartyCore.PropInt(shown, "level"));
        crown.Displayed = shown.oid == SelvaneGroup.Instance?.LeaderOid;
        var share = isOffline ? 0 : QelPartyCore.ShareOf(shown, "health");
        health.Style.Width = Length.Percent(share * 100);
        // Both bounds are exclusive: exactly half is already Fair, and exactly a quarter is Poor.
        health.Style.Tint = share > 0.5f ? HpFull : share > 0.25f ? Fair : Poor;
        mana.Style.Width = Length.Percent(isOffline ? 0 : QelPartyCore.ShareOf(shown, "mana") * 100);
        // Being offline goes before distance. A member at exactly 60 metres gets no text, one at
        // 73.6 reads "74m".
        far.Text = isOffline ? "OFFLINE" : QelPartyCore.Distance(oid) is > farMetres and var metres ? $"{MathF.Round(metres):0}m" : "";
        row.Classes.Set("pf__row--offline", isOffline);
        row.Classes.Set("pf__row--target", oid == QelSafeClient.Target?.Oid);
        PartyFx.Decode(shown, fx);
        // The list still holds this member's effects only until the next row decodes into it, so
        // both paints must come before Show returns.
        PaintSlots(fx);
        PaintOverflow(fx);
    }

    void PaintLevel(int number)
    {
        level.Text = number < 1 ? "" : QelLevel.IsRidez(number) ? QelLevel.Text(number, upper: true) : $"{number}";
        level.Classes.Set("pf__lv--ridez", QelLevel.IsRidez(number));
    }

    void PaintSlots(List<PartyFx> fx)
    {
        // Slots past the end of the list are hidden and keep their old content, which the next
        // effect to land there overwrites.
        for (var j = 0; j < FxSlots; j++)
        {
            var (slot, icon, time) = slots[j];
            slot.Displayed = j < fx.Count;
            if (j >= fx.Count) continue;
            var picture = fx[j].effect.Icon;
            slot.Classes.Set("pf__fx-slot--debuff", fx[j].debuff);
            icon.Style.BackgroundImage = picture;
            icon.Classes.Set("pf__fx-ico--real", picture is not null);
            icon.Classes.Set("icon--0", picture is null);
            time.Text = fx[j].Label;
        }
    }

    /// <summary>
    /// Counts ills over the whole list, those in the slots included, but the overflow only past the
    /// slots. Seven effects give "+3" and three pips; twenty give "+16" with all twelve pips, so
    /// the number can exceed the pips.
    /// </summary>
    void PaintOverflow(List<PartyFx> fx)
    {
        var ills = fx.Count(static one => one.debuff);
        var rest = fx.Count - FxSlots;
        debuffs.Displayed = ills > 0;
        more.Displayed = rest > 0;
        if (ills > 0) debuffs.Text = $"{ills}";
        if (rest > 0) more.Text = $"+{rest}";
        for (var j = 0; j < Pips; j++)
        {
            pips[j].Displayed = j < rest;
            if (j >= rest) continue;
            // Pip 0 stands for the fifth effect, as the first four have slots. All three classes
            // are set each time, or a reused pip would keep its former colour.
            var kind = fx[FxSlots + j].Kind;
            pips[j].Classes.Set("pf__pip--debuff", kind == PartyFx.Tier.Debuff);
            pips[j].Classes.Set("pf__pip--buff", kind == PartyFx.Tier.Buff);
            pips[j].Classes.Set("pf__pip--long", kind == PartyFx.Tier.LongBuff);
        }
    }
}

/*
 * Finds the slots among the copied paths once, in Attach, and keeps them up to date in Tick. Each
 * slot remembers the action it was last filled with, so its icon is set again only on a change or
 * while it is empty; the cooldown shade is set in each tick, and captions twice a second. A click
 * goes through Use, which looks the action up anew by number.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The slots of the older HUD. Which action one has is told by its name: "Slot" is the first, "Slot7" the eighth.</summary>
sealed class QelHudActionBarModule(QelHudContext hud) : QelHudModule
{
    sealed record Slot(int Num, Element Root, Element Icon, Element Shade, Label Key)
    {
        public SelvaneAction? Action { get; set; }
    }

    const string Bar = "OfficialWindow/Quillmere Action Bar/", ComboName = "SlotCombo";
    /// <summary>Beyond what a bar holds, where it stands for the follow-up on offer.</summary>
    const int ComboNum = 25;
    const float CaptionsEvery = 0.5f;

    readonly List<Slot> slots = [];
    double captionsAt;

    protected override void Attach(Wiring wiring)
    {
        foreach (var path in hud.Paths)
        {
            if (NumberOf(path) is not { } num) continue;
            var slot = new Slot(num, hud.E(path), hud.E($"{path}/Icon"), hud.E($"{path}/Shade"), hud.L($"{path}/Key"));
            // Claiming also keeps RouteOthers from sending the same click to the original's
            // button.
            hud.Claim(path, wiring, () => Use(slot));
            slots.Add(slot);
        }
    }

    protected override void Tick(double now)
    {
        // The keys of the desktop mode turn over to other actions.
        var isCaptioned = now >= captionsAt;
        if (isCaptioned) captionsAt = now + CaptionsEvery;
        foreach (var slot in slots)
        {
            var action = ActionAt(slot.Num);
            // The second test asks again for an icon that is still missing, even though the action
            // is the same.
            if (action != slot.Action || slot.Icon.Style.BackgroundImage is null) Fill(slot, action);
            slot.Shade.Style.Height = Length.Percent(CoolingOf(action) * 100);
            if (isCaptioned) slot.Key.Text = ActionKey.CaptionOf(slot.Num);
        }
    }

    static void Use(Slot slot)
    {
        if (slot.Num == ComboNum)
        {
            // It goes with its use.
            WorldUse.MakesWay();
            // Looked up at the click, as the offer may have changed or ended since the last tick;
            // with none, nothing happens.
            ActionAt(ComboNum)?.Activate();
        }
        else if (QelDesktopMode.On && slot.Icon.Style.BackgroundImage is null) QelDesktopMode.PickSkill(slot.Num, slot.Root);
        else QelHudW7SkillsModule.Activate(slot.Num);
    }

    static void Fill(Slot slot, SelvaneAction? action)
    {
        slot.Action = action;
        slot.Icon.Style.BackgroundImage = QelHudW7SkillsModule.IconOf(action);
        if (slot.Num == ComboNum) slot.Root.Displayed = action is not null;
    }

    /// <summary>
    /// The share of the cooldown still to come: 3 seconds left of 12 give 0.25, a shade of 25%. A
    /// length of 0 is ruled out before the division, and a cooldown that has run out is clamped to
    /// 0.
    /// </summary>
    static float CoolingOf(SelvaneAction? action) =>
        action?.actionObject is SelvaneAbility ability && ability.GetLongestActiveCooldown() is { length: > 0 } cooldown
            ? Maths.Clamp01((float)((cooldown.expiration - Clock.Time) / cooldown.length)) : 0;

    static SelvaneAction? ActionAt(int num) =>
        QelHudW7SkillsModule.ActionAt(num) ?? (num == ComboNum ? Actions.Instance?.ComboAction : null);

    /// <summary>
    /// A slot lies in a holder named "Slot" or "Slot (…": "Slot (2)/Slot7" gives 7. The holder
    /// itself and a slot's own parts, such as "Slot7/Icon", give null, as does a name with anything
    /// but digits after "Slot".
    /// </summary>
    static int? NumberOf(string path)
    {
        if (!path.StartsWith(Bar, StringComparison.Ordinal) || path.Split('/') is not [.., var parent, var own]) return null;
        if (own == ComboName) return ComboNum;
        if (parent != "Slot" && !parent.StartsWith("Slot (", StringComparison.Ordinal)) return null;
        if (own == "Slot") return 0;
        return own.StartsWith("Slot", StringComparison.Ordinal)
            && int.TryParse(own.AsSpan(4), NumberStyles.None, CultureInfo.InvariantCulture, out var num)
            ? num : null;
    }
}

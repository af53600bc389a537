/*
 * Builds the row of look chips for a tier card: two working switches on the VVIP card, and a plain
 * picture of the wing skin on the other. LookChip lays out icon and words, and WithSwitch adds the
 * track and the click to it. The settings themselves live in QelWingSkin and QelWeaponGlow and are
 * read back through the get function, so no copy is kept here.
 */
using Selvane;
using static Qel.KitElements;
using static Qel.PatronPieces;

namespace Qel;

/// <summary>The switches for the golden wings and for the weapon's glow, on the cards of the tiers.</summary>
sealed class LookSwitches(Receipt receipt)
{
    public Element LookRow(bool vvipCard) => vvipCard
        ? Group("pt__chips", WingChip(), GlowChip())
        : Group("pt__chips", LookChip(WingItem(), "VVIP ONLY", "WING SKIN", "pt__benv--none").With("pt__ben--none"));

    Element WingChip()
    {
        // Asked when the chip is built. A locked chip has no switch, and turns into one only when
        // LookRow builds the row anew.
        if (!QelWingSkin.Allowed)
        {
            var locked = LookChip(WingItem(), "WING SKIN", "A VVIP REWARD");
            locked.Add(Words("LOCKED", "k-pip pt__tierchip"));
            return locked.Tapped(() => receipt.Show("The wing skin is a VVIP reward. Use a VVIP pass and switch it on here."));
        }
        return WithSwitch(LookChip(WingItem(), "WING SKIN", "SEEN BY ALL"), "pt_wings", static () => QelWingSkin.Wanted, on =>
        {
            QelWingSkin.Wanted = on;
            return on ? "Your wings wear the Vazive skin. Everyone sees it." : "Your wings are back to their own look.";
        });
    }

    Element GlowChip() => WithSwitch(LookChip(Weapon(), "HIDE MY GLOW", "OTHERS SEE IT CLEAN"), "pt_glow", static () => QelWeaponGlow.HideMine, on =>
    {
        QelWeaponGlow.HideMine = on;
        return on ? "Other players see your weapon without its glow. You still see it." : "Your weapon glow shows to everyone again.";
    });

    static Element LookChip(SelvaneInventoryItem? pictured, string title, string sub, string titleClass = "")
    {
        var icon = Group("pt__benico pt__benico--tag");
        ShowItemIcon(icon, pictured);
        return Group("pt__ben pt__ben--wide", icon,
            Group("pt__bentxt", Words(title, $"pt__benv pt__benv--word {titleClass}"), Words(sub, "pt__benn")));
    }

    /// <param name="set">Gives the line that says what has changed.</param>
    Element WithSwitch(Element chip, string name, Func<bool> get, Func<bool, string> set)
    {
        var word = Words("", "pt__benn pt__switchword");
        var track = Group("pt__switch", Group("pt__knob"), word);
        chip.Name = name;
        chip.Add(track);
        // Painted once before any click, since the word starts empty and the track without its
        // class.
        PaintSwitch();
        chip.IgnoresPointer = false;
        chip.On<Click>(click =>
        {
            // Stopped before the check for repeats, so that a repeated click does not pass on to
            // the elements around the chip either.
            click.Stop();
            if (click.IsRepeated) return;
            QelUIAudio.Tick();
            // The setting is written first and then read again by PaintSwitch, so the switch shows
            // what was stored and not what was asked for.
            receipt.Show(set(!get()), Receipt.Kind.Good);
            PaintSwitch();
        });
        return chip;

        void PaintSwitch()
        {
            track.Classes.Set("pt__switch--on", get());
            word.Text = get() ? "ON" : "OFF";
        }
    }

    /// <summary>
    /// Null without an inventory or an equipped weapon; ShowItemIcon then leaves the icon's own
    /// glyph in place.
    /// </summary>
    static SelvaneInventoryItem? Weapon() =>
        Inventory.Instance?.equippedItems.Values.FirstOrDefault(static item => "Weapon".Equals(item.itemType, StringComparison.OrdinalIgnoreCase));
}

/*
 * Paints one tile for each hand with its weapon and the skin that weapon wears, or the reason why
 * it wears none. PaintHands decides between two tiles and a single one for a two-handed weapon,
 * and PaintHand fills each. The tiles also serve as the choice of hand, which is marked only while
 * a dagger skin is selected.
 */
using static Qel.QelSkinWear;
using static Qel.SkinFacts;

namespace Qel;

// The two hands: what each holds, and what that wears.
sealed partial class WardrobePage
{
    void PaintHands()
    {
        bool TakesBoth(string slot) => IsTwoHanded(source.EquippedIn(slot)?.subType);
        var isOneWeapon = TakesBoth(MainHand) || TakesBoth(OffHand);
        Piece("hand_off").Displayed = !isOneWeapon;
        if (isOneWeapon)
        {
            // The weapon is read from the slot that holds it: if only the off hand has a
            // two-handed one, off becomes true, though the main tile is painted.
            PaintHand("hand_main", off: !TakesBoth(MainHand), "BOTH HANDS", offersChoice: false);
            return;
        }
        PaintHand("hand_main", off: false, "MAIN HAND", IsDaggerSkin(selected.item));
        PaintHand("hand_off", off: true, "OFF HAND", IsDaggerSkin(selected.item));
    }

    void PaintHand(string tileName, bool off, string caption, bool offersChoice)
    {
        var tile = Piece(tileName);
        var weapon = source.EquippedIn(off ? OffHand : MainHand);
        (tile.FindByClass("wd__hand-k") as Label)?.Text = caption;
        Piece(tileName + "_i").Style.BackgroundImage = weapon?.icon;
        Line(tileName + "_w").Text = weapon is null ? "Empty hand" : RichText.Escape(weapon.name);

        var worn = weapon is not null && HoldingSkinnable(off) ? Effective(off) : 0;
        var line = Line(tileName + "_s");
        line.Text = RichText.Escape(worn != 0 ? SkinName(worn) : WhyBare(weapon, off));
        line.Classes.Set("wd__hand-s--none", worn == 0);

        // A flag test instead of equality, so that Hand.Both marks both tiles.
        var isChosen = hand.HasFlag(off ? Hand.Off : Hand.Main);
        tile.Classes.Set("wd__hand--on", offersChoice && isChosen);
        tile.Classes.Set("wd__hand--idle", offersChoice && !isChosen);
    }

    static string WhyBare(InvItem? weapon, bool off)
    {
        if (weapon is null) return "No weapon";
        if (!HoldingSkinnable(off)) return "This weapon takes no skin";
        return "No skin worn for " + (weapon.subType.Length > 0 ? weapon.subType.ToLowerInvariant() : "this weapon");
    }

    /// <summary>
    /// A worn skin need not lie in the gallery, so the catalogue is asked next, and last the bare
    /// number is shown.
    /// </summary>
    string SkinName(int templateId) => Gallery.FirstOrDefault(socket => socket.item?.templateId == templateId).item?.name
        ?? QelSkinCatalog.Load()?.Get(templateId)?.skinName
        ?? $"Skin {templateId}";
}

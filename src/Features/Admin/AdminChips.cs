/*
 * Copies the game master's state into five labels, found once under the root at construction; they
 * stay as they are until the next Paint.
 */
using static System.FormattableString;

namespace Qel;

/// <summary>The live readouts in the head of the console.</summary>
sealed class AdminChips(Element root)
{
    readonly Label chipGm = root.Need<Label>("adm_chip_gm");
    readonly Label chipLvl = root.Need<Label>("adm_chip_lvl");
    readonly Label chipInst = root.Need<Label>("adm_chip_inst");
    readonly Label chipPos = root.Need<Label>("adm_chip_pos");
    readonly Label chipPatch = root.Need<Label>("adm_chip_patch");

    public void Paint()
    {
        chipGm.Text = AdminReadouts.GmMode;
        // Follows the same test as the word above: a "gm" property of 2 lights the chip, 0 or no
        // player clears it.
        chipGm.Classes.Set("chip__v--on", AdminReadouts.GmActive);
        chipLvl.Plain = Invariant($"{QelWindowSystem.PlayerAdminLevel()}");
        chipInst.Plain = AdminReadouts.Instance;
        chipPos.Plain = AdminReadouts.Position;
        chipPatch.Plain = AdminReadouts.Patch;
    }
}

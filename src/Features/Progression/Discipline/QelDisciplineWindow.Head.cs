/*
 * Fills the head with the player's name, class and level, and with the points that the open tab
 * spends: god skill points on the God tab, skill points on the others.
 */
using static Qel.SkillWording;

namespace Qel;

// The player's class and points, in the head.
public sealed partial class QelDisciplineWindow
{
    void PaintHead()
    {
        SetVerbatim("dc_hero_n", src.PlayerName.ToUpperInvariant());
        Set("dc_hero_c", RichText.Escape(tree.ClassName.ToUpperInvariant()) + Dot + QelLevel.Text(src.Level, upper: true));
        // Without a tab at this index the ordinary points are shown. Their spent count stops at 0:
        // 12 left of 10 gives "0 / 10".
        if (tree.Tabs.ElementAtOrDefault(disc) is { IsGod: true } god)
        {
            var caste = src.CasteName is { Length: > 0 } name ? RichText.Escape(name.ToUpperInvariant()) : "NO CASTE YET";
            PaintPoints("GOD SKILL POINTS", src.GodSkillPoints, $"{god.Spent} SPENT{Dot}{caste}");
        }
        else PaintPoints("SKILL POINTS", src.SkillPoints, $"{Math.Max(0, src.TotalSkillPoints - src.SkillPoints)} / {src.TotalSkillPoints} SPENT");
    }

    void PaintPoints(string caption, int points, string spent)
    {
        Set("dc_pts_k", caption);
        Set("dc_pts_v", $"{points}");
        Set("dc_spent", spent);
    }
}

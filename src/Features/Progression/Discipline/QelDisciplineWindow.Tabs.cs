/*
 * Paints the points at the head and keeps the rail of discipline tabs. BuildDiscs makes one tab
 * for each entry of tree.Tabs and names it by index; PaintTabs finds it again by that name, so the
 * rail must be built anew when the tabs change. ShowDiscipline moves the disc index that both
 * paints read.
 */
using static Qel.SkillWording;

namespace Qel;

// The head with the player's points, and the rail of disciplines.
public sealed partial class QelDisciplineWindow
{
    void PaintHead()
    {
        SetVerbatim("dc_hero_n", src.PlayerName.ToUpperInvariant());
        Set("dc_hero_c", RichText.Escape(tree.ClassName.ToUpperInvariant()) + Dot + QelLevel.Text(src.Level, upper: true));
        if (Disc is { IsGod: true } god)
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

    void BuildDiscs()
    {
        var rail = Need("dc_disc");
        rail.Clear();
        foreach (var (i, discipline) in tree.Tabs.Index())
        {
            var tab = (Button)Piece("tab");
            tab.Name = $"dc_d_{i}";
            tab.Need<Label>("title").Plain = QelLocalize.T(discipline.Name);
            tab.Clicked += () => ShowDiscipline(i);
            rail.Add(tab);
        }
        QelRailFx.Attach(rail);
    }

    void ShowDiscipline(int index)
    {
        // Compared before disc changes, so a tap on the open tab keeps its scroll position.
        if (index != disc) Scroll.Offset = default;
        disc = index;
        LetGo();
        Acknowledge();
    }

    void PaintTabs()
    {
        foreach (var (i, (_, nodes)) in tree.Tabs.Index())
        {
            var tab = Need($"dc_d_{i}");
            var learned = nodes.Count(static node => node.Rank > 0);
            // The dot needs one node that is both available and covered by the points at hand.
            var invites = nodes.Any(static node => node.State == NodeState.Available && node.Points >= node.Cost);
            tab.Classes.Set("rw-ri--on", i == disc);
            tab.Need<Label>("badge").Plain = $"{learned}";
            tab.Need("badge").Classes.Set("dc__tab-n--on", learned > 0);
            tab.Need("dot").Classes.Set("dc__tab-dot--on", invites);
        }
    }
}

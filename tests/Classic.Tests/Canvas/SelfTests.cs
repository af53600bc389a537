/*
 * Exercises the panels about the player's own character: emotes, letters, skills, titles, rankings
 * and crafts. The usual course is to arrange a state by command, open the panel, click, and wait
 * until the client's data or the panel shows the result. Waiting on a condition matters because
 * the change comes back some time after the click. The large ranking test enters an inhabited
 * world through Visit.ToTheWorld, since it needs full boards, and the theory about the tree's
 * lines is plain geometry without a canvas.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>What the player learns of the own character on the canvas, and does with it.</summary>
public class SelfTests
{
    [Fact]
    public void Whoever_sits_gets_up_when_hurt() => OnTheCanvas(async visit =>
    {
        var panel = Scenes.FindComponent<CanvasEmotePanel>()!;
        // The button may not be usable yet when the canvas appears, and a click before that would
        // be lost.
        await visit.Game.Until(() => panel.sitDownButton!.Interactable);
        await visit.Game.Click(panel.sitDownButton!);
        await visit.Game.Frames(2);
        Assert.Equal((true, false, true), (panel.IsSitting, panel.danceButton!.Interactable, panel.standUpButton!.Interactable));
        // Lowering health is what counts as being hurt; nobody presses the button to stand up.
        await visit.SetOwn(("health", 20));
        await visit.Game.Until(() => !panel.IsSitting);
    });

    [Fact]
    public void Letters_with_something_left_in_them_are_never_deleted_together() => OnTheCanvas(async visit =>
    {
        var mail = Mailing.Instance!;
        await visit.Arrange("letters 7");
        await visit.Game.Press(Key.N);
        await visit.Game.Until(() => mail.MailList.Count > 1);
        // The loop runs over a copy, so it stays valid if marking a letter changes the list.
        foreach (var letter in mail.MailList.ToArray()) mail.SetMailRead(letter);
        await visit.Game.Until(() => mail.MailList.All(static letter => letter.read));
        // A letter counts as full if it holds at least one real item, with a template above zero,
        // or an amount of some currency above zero. Empty item slots do not count.
        var full = mail.MailList.Where(static letter => letter.items.Exists(static item => item.templateId > 0)
            || letter.currencies.Values.Any(static amount => amount > 0)).ToArray();
        // There must be at least one full letter and one empty one, or the deletion below would
        // prove nothing.
        Assert.InRange(full.Length, 1, mail.MailList.Count - 1);
        await visit.Game.Click(Named("Delete read"));
        await visit.Game.Until(() => mail.MailList.Count == full.Length);
        // Equal numbers would not be enough: the very letters that held something must remain, in
        // their old order.
        Assert.Equal(full.Select(static letter => letter.mailId), mail.MailList.Select(static letter => letter.mailId));
    });

    [Fact]
    public void A_point_raises_a_skill_in_the_tree_and_opens_what_builds_on_it() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("level 8");
        await visit.PressTool("ClassSkillsPanel");
        var tree = Scenes.FindComponent<CanvasClassSkillsPanel>()!;
        // Counts anew at each call, unlike the number kept in locked, which is the state before
        // any point is spent.
        int Locked() => tree.Nodes.Count(static node => node.IsLocked);
        var level = tree.details.RichSkillLevel!.Text;
        var locked = Locked();
        // The copy fixes which nodes are visited, so those that open up during the loop are left
        // alone.
        foreach (var node in tree.Nodes.Where(static node => !node.IsLocked).ToArray())
        {
            await visit.Game.Click(node);
            // The button goes dead when a skill cannot be raised, for instance for want of points,
            // and the loop then moves on.
            if (tree.details.increaseButton!.Interactable) await visit.Game.Click(tree.details.increaseButton);
            await visit.Game.Frames(5);
        }
        await visit.Game.Until(() => Locked() < locked);
        // The details follow the node clicked last, so the first is chosen again before its level
        // is compared with the text read at the start.
        await visit.Game.Click(tree.Nodes.First());
        Assert.NotEqual(level, tree.details.RichSkillLevel.Text);
    });

    [Fact]
    public void New_skills_can_be_learnt_in_the_window_of_them_all() => OnTheCanvas(async visit =>
    {
        var window = Find<CanvasSkillsWindow_Custom>();
        // Counted before the level is raised, so that skills gained from here on show as an
        // increase.
        var learnt = Skills.Instance!.PlayerSkills.Count;
        await visit.Arrange("level 30");
        window.Show();
        await visit.Painted();
        foreach (var cell in window.activeSkillsGrid.GetAllInChildren<CanvasSkillButton>().Where(static cell => !cell.IsLocked).ToArray())
        {
            await visit.Game.Click(cell);
            if (window.details.increaseButton!.Interactable) await visit.Game.Click(window.details.increaseButton);
            await visit.Game.Frames(5);
        }
        await visit.Game.Until(() => Skills.Instance.PlayerSkills.Count > learnt);
    });

    [Fact]
    public void A_click_wears_an_earned_title_and_another_takes_it_off() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("title Lionheart");
        var book = Scenes.FindComponent<CanvasTitleBookPanel>()!;
        book.Show();
        // Looks the row up afresh at each call, and throws if no title has that name.
        CanvasTitleBookRow Row(string name) => book.Rows.First(row => row.nameRich.Text == name);
        await visit.Game.Until(() => book.Rows.Any(static row => row.Achievement!.active));
        await visit.Painted();
        string Worn() => visit.Player.GetProperty("title").Is(out string? title) ? title : "";

        // The title that was not arranged is clicked first, and it must not keep Lionheart from
        // being worn.
        await visit.Game.Click(Row("Warden of the Shore"));
        await visit.Game.Click(Row("Lionheart"));
        await visit.Game.Until(() => Worn() == "Lionheart");
        // The property and the mark on the row are waited for separately, as one may change before
        // the other.
        await visit.Game.Until(() => Row("Lionheart").activeIndicator.Active);
        await visit.Game.Click(Row("Lionheart"));
        await visit.Game.Until(() => Worn() == "");
    });

    [Fact]
    public void The_boards_of_all_gods_are_read_as_one_by_level_tribe_and_god() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("standing 40");
        var window = Scenes.FindComponent<CanvasRankingsPanel>()!;
        window.Show();
        // More than 200 entries are awaited so that the boards have come in before the total is
        // kept for comparison.
        await visit.Game.Until(() => window.Count > 200);
        var all = window.Count;
        window.godDropdown.Value = 1;
        // A filter has to leave something and take something away, hence the range from 1 to one
        // less than the total. Choice 0 lifts the filter and must bring the full number back.
        Assert.InRange(window.Count, 1, all - 1);
        window.godDropdown.Value = 0;
        Assert.Equal(all, window.Count);
        window.tribeDropdown.Value = 1;
        Assert.InRange(window.Count, 1, all - 1);
        // What is still to come has no list.
        window.tabs[3].Get<CanvasToggle>()!.IsOn = true;
        Assert.Equal((0, true, ""), (window.Count, window.comingSoonOverlay.Active, window.footerRankText.Text));
    }, new() { Ui = "canvas", Inhabited = true });

    [Fact]
    public void Where_the_gods_have_no_boards_of_their_own_the_common_one_is_read() => OnTheCanvas(async visit =>
    {
        var window = Scenes.FindComponent<CanvasRankingsPanel>()!;
        window.Show();
        // The realm's own answers are let in first, so that they do not arrive on top of the two
        // lists played in below.
        await visit.Answered();
        await visit.Hear("sv.RANKING_LIST", new() { ["num"] = 1, ["name0"] = "High Vedid", ["id0"] = 7 });
        // The id has to match the 7 from the list before it, which ties these entries to the one
        // board that was named.
        await visit.Hear("sv.RANKING_UPDATE", new() { ["id"] = 7, ["num"] = 1, ["name0"] = "Vala", ["value0"] = 10L, ["level0"] = 120 });
        Assert.Equal(1, window.Count);
    });

    /// <summary>
    /// Cells are 40 wide, so a line starts and ends 20 from their middles. From 0, 100 to 0, 0 it
    /// is one piece between the heights 80 and 20; to 300, 100 it is one level piece. To 300, 0 no
    /// straight piece will do, and it takes three.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 0, 0, 1)]
    [InlineData(0, 100, 300, 100, 1)]
    [InlineData(0, 100, 300, 0, 3)]
    public void A_line_of_the_tree_bends_where_cells_do_not_face_each_other(float x, float y, float toX, float toY, int pieces)
    {
        var way = TreeOfClass.Way(new(x, y), new(toX, toY), cell: 40).ToArray();
        Assert.Equal(pieces, way.Length);
        Assert.All(way, static line => Assert.True(line.From.X == line.To.X || line.From.Y == line.To.Y));
        // It begins and ends at the cells' edges.
        Assert.Equal(20, (way[0].From - new Vector2(x, y)).Length);
        Assert.Equal(20, (way[^1].To - new Vector2(toX, toY)).Length);
        // Each piece must begin exactly where the last one ended, or the line would show a gap.
        for (var i = 1; i < pieces; i++) Assert.Equal(way[i - 1].To, way[i].From);
    }

    [Fact]
    public void What_is_learnt_by_doing_stands_among_the_crafts() => OnTheCanvas(async visit =>
    {
        // Single demands that exactly one of these windows has a prefab for crafts, and fails if
        // there are none or several.
        var window = Scenes.FindComponents<CanvasSkillsWindow>().Single(static window => window.craftPrefab is not null);
        window.Show();
        await visit.Game.Frames(2);
        // Hidden slots are included, so a craft is found even when its slot is not on show. The
        // first label in a slot is taken as its name.
        var crafts = window.craftSlots!.GetAllInChildren<CanvasCraftSkillSlot>(inactive: true).Select(static slot => TextsOf(slot)[0]);
        Assert.Contains("Foraging", crafts);

        static string[] TextsOf(Component slot) => [.. slot.Object.GetAllInChildren<CanvasLabel>(inactive: true).Select(static label => label.Text)];
    });
}

/*
 * Checks the rules behind the skill tree: why a skill can't be learned, what the bar shows before
 * the server answers, how tabs and nodes are laid out, and how a tooltip is shortened. The nested
 * source stands in for the game's skills, bar and character, so each case sets only the values it
 * depends on. It writes down outgoing requests but never acts on them, which keeps a promised bar
 * and the real one apart.
 */
using Qel;
using Selvane;

namespace Tests.Progression;

public class SkillTreeModelTests
{
    const int Blow = 1, Stance = 2, God = 5523;

    /// <summary>
    /// SetAction, Increase and IncreaseGod only add a line to Sent; Ranks and Bar stay as the test
    /// filled them. A bar request reads slot:ability&lt;origin, so "2:11&lt;9" puts ability 11 on
    /// slot 2 from slot 9, and "9:&lt;" empties slot 9.
    /// </summary>
    sealed class Source : QelDisciplineWindow.ISource
    {
        public readonly Dictionary<int, int> Ranks = [];
        public readonly HashSet<int> Owned = [];
        public readonly Dictionary<int, Activatable> Bar = [];
        public readonly List<string> Sent = [];

        public bool SkillsReady => true;
        public bool BarReady => true;
        public string PlayerName => "Ann";
        public string CasteName => "";
        public int Level { get; init; } = 110;
        public int Aspect => 1;
        public int SkillPoints { get; init; } = 5;
        public int TotalSkillPoints => 5;
        public int GodSkillPoints => 0;

        /// <summary>
        /// Each id yields a valid template: skill 1 has abilities 11, 12 and 13, one for each rank,
        /// and costs 2 points a rank.
        /// </summary>
        public Skill? Template(int id) => new()
        {
            id = id, playerLevelReq = 20, pcost = 2, abilities = [10 * id + 1, 10 * id + 2, 10 * id + 3], abilityLevelReqs = [1, 2, 3],
        };

        public Skill? Learned(int id) => Ranks.TryGetValue(id, out var rank) ? new() { currentLevel = rank, maximumLevel = 3, pcost = 2 } : null;
        /// <summary>
        /// An id ending in 3 is a third rank, so only that rank carries a level in its tooltip.
        /// </summary>
        public SelvaneAbility? Ability(int id) => new() { id = id, tooltip = id % 10 == 3 ? "<b>(Level 120)</b> Hard." : "" };
        public SelvaneAbility? PlayerAbility(int id) => Owned.Contains(id) ? Ability(id) : null;
        public Activatable? ActionAt(int slot) => Bar.GetValueOrDefault(slot);
        public void SetAction(int slot, Activatable? action, int? movedFrom) => Sent.Add($"{slot}:{(action as SelvaneAbility)?.id}<{movedFrom}");
        public bool Increase(int id) => Note($"increase {id}");
        public bool IncreaseGod(int id) => Note($"god {id}");

        bool Note(string request)
        {
            Sent.Add(request);
            return true;
        }
    }

    static SkillNode Node(Source source, int id, float x = 0, float y = 0) =>
        new(source, source.Template(id)!, new() { skillId = id, position = new(x, y), prereqSkillIds = [Stance] });

    /// <summary>
    /// Where several rules fail, the order of the checks decides the text. At level 19 with Stance
    /// at rank 0 the level is named, not the missing skill; with all three ranks learned, neither
    /// matters any more.
    /// </summary>
    [Theory]
    [InlineData(Blow, 19, 0, 0, 5, "Reach character level 20 to learn this.")]
    [InlineData(Blow, 110, 0, 0, 5, "Learn the required skills first.")]
    [InlineData(Blow, 1, 0, 3, 5, "Every rank is learned.")]
    [InlineData(Blow, 110, 1, 2, 5, "Rank 3 requires Ridez 21.")]
    [InlineData(Blow, 110, 1, 1, 1, "No skill points left. Levels grant them.")]
    [InlineData(God, 110, 1, 0, 5, "No God Skill Points. A new caste rank grants one.")]
    [InlineData(God + 1, 110, 1, 0, 2, null)]
    [InlineData(Blow, 120, 1, 2, 2, null)]
    public void Every_refusal_says_why(int skill, int level, int rankBefore, int rank, int points, string? why)
    {
        var source = new Source { Level = level, SkillPoints = points, Ranks = { [Stance] = rankBefore } };
        // Rank 0 leaves the skill out of Ranks, so Learned returns null for it, whereas Stance is
        // present even at rank 0 and must still count as not learned.
        if (rank > 0) source.Ranks[skill] = rank;
        Assert.Equal(why, Node(source, skill).Objection);
    }

    [Fact]
    public void The_bar_shows_changes_at_once_and_the_servers_word_in_the_end()
    {
        var source = new Source();
        source.Bar[23] = source.Ability(11)!;
        var bar = new BarPlacement(source);
        bar.Place(9, source.Ability(11)!);
        bar.Swap(9, 2);
        // Slots 9 and 3 are both empty by now, so this swap must send nothing.
        bar.Swap(9, 3);
        Assert.Equal(["23:<", "9:11<", "9:<", "2:11<9"], source.Sent);
        Assert.Equal(2, bar.SlotOf(Node(source, Blow)));
        // The source still has the skill on 23, so settling drops the promised slot 2 and the
        // answer goes back to 23.
        bar.Settle();
        Assert.Equal(23, bar.SlotOf(Node(source, Blow)));
    }

    [Theory]
    [InlineData("Defense Flame Physical Blizzard", "Physical Defense Flame Blizzard")]
    [InlineData("Blizzards God Flame", "Flame Blizzards God")]
    [InlineData("God Defense", "God Defense")]
    public void Attack_stands_before_defence_and_fire_before_ice(string authored, string shown) => Play(_ =>
    {
        var tabs = authored.Split(' ').Select(name => new SkillTreeTab { tabName = name });
        var tree = SkillTree.Load(new Source(), [new() { classId = 1, tabs = [.. tabs] }]);
        Assert.Equal(shown.Split(' '), tree.Tabs.Select(tab => tab.Name));
        return Task.CompletedTask;
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });

    [Theory]
    [InlineData(100, 150)]
    [InlineData(5000, 176)]
    public void Nodes_keep_a_size_that_can_be_read_and_y_only_chooses_the_row(float viewport, float nodePx)
    {
        SkillNode[] nodes = [Node(new(), Blow, y: -900), Node(new(), Stance, x: 190, y: 3)];
        var layout = new TreeLayout(nodes, new(viewport, viewport));
        // The nodes are 190 apart in x, which comes out as two node widths, so 95 authored units
        // make one. The 903 between their y values counts as a single row of 140 units: at 150
        // pixels a node, about 221 pixels.
        var step = layout.Centre(nodes[1]) - layout.Centre(nodes[0]);
        Assert.Equal(nodePx, layout.NodePx, 0.01);
        Assert.Equal(2 * nodePx, step.X, 0.01);
        Assert.Equal(-140 * nodePx / 95, step.Y, 0.01);
    }

    /// <summary>
    /// The first tooltip holds a backslash and an n, not a line break, and both must turn into a
    /// space. A text that is nothing but a requirement comes back whole.
    /// </summary>
    [Theory]
    [InlineData(@"<b>(Level 12)</b> Strikes\nhard. Requires Level 10", "Strikes hard.")]
    [InlineData("Req: a sword", "Req: a sword")]
    public void A_description_is_its_tooltip_without_the_requirements(string tooltip, string plain) =>
        Assert.Equal(plain, SkillWording.Plain(tooltip));
}

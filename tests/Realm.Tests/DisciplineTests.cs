/*
 * Checks how skill points and god points are earned and spent, and what the ranks bought with them
 * bring. Tests set level and points with practice lines, send the commands a client would send,
 * and read the result from the `Skills` feature or from Ann's properties. Skills are named by
 * their ids in the book.
 */
namespace Tests;

public sealed class DisciplineTests : RealmTest
{
    const int Slash = 29001, FireBolt = 29015, OpenPalm = 29101, HeronsBeak = 29104, ThickHide = 29111, Unfold = 5500;

    /// <summary>
    /// The `!` holds only for ids that the book contains.
    /// </summary>
    int RankOf(int skill) => World.Get<Skills>().RankOf(Ann, World.Book.Find("skills", skill)!);

    /// <summary>
    /// Nine points outlast the five attempts, so it is level, tree or the kind of point that stops
    /// a skill. Open Palm reaches 1 at level 2 and 2 at level 3. The decrease at the end must
    /// change nothing.
    /// </summary>
    [Theory]
    [InlineData(2, OpenPalm, 1)]
    [InlineData(3, OpenPalm, 2)]
    [InlineData(50, OpenPalm, 3)]
    [InlineData(50, Slash, 5)]
    [InlineData(50, HeronsBeak, 0)]
    [InlineData(9, Unfold, 0)]
    [InlineData(50, Unfold, 1)]
    [InlineData(50, FireBolt, 0)]
    public void Points_buy_no_more_than_the_tree_allows_and_stay_spent(int level, int skill, int reached)
    {
        World.Try(Ann, $"level {level}");
        World.Try(Ann, "points 9");
        for (var i = 0; i < 5; i++) Ann.Command($"/skillIncrease {skill}");
        Ann.Command($"/skillDecrease {skill}");
        Assert.Equal(reached, RankOf(skill));
    }

    /// <summary>
    /// A rank comes with every ten levels, so level 49 gives 4 points. A caste spans three ranks,
    /// which makes the fourth "Keeper Level 1".
    /// </summary>
    [Theory]
    [InlineData(9, "", 0)]
    [InlineData(10, "Seeker Level 1", 1)]
    [InlineData(49, "Keeper Level 1", 4)]
    [InlineData(120, "Sage Level 3", 12)]
    public void Each_caste_rank_gives_one_god_point(int level, string caste, int points)
    {
        World.Try(Ann, $"level {level}");
        Assert.Equal((caste, points), (Ann.Properties.Find<string>("pvpRankName") ?? "", Ann.Properties.Find<int>("godSkillPoints")));
        Ann.Ask("sv.QEL_GOD", new() { ["verb"] = "learn", ["data"] = $"{Unfold}" });
        // Learning costs one god point if there is one: 4 points become rank 1 and 3 left, while 0
        // stay 0 and teach nothing.
        Assert.Equal((Math.Min(points, 1), Math.Max(points - 1, 0)), (RankOf(Unfold), Ann.Properties.Find<int>("godSkillPoints")));
    }

    [Fact]
    public void Each_passive_rank_adds_to_the_stats()
    {
        World.Try(Ann, "level 3");
        for (var i = 0; i < 2; i++) Ann.Command($"/skillIncrease {ThickHide}");
        Assert.Equal(20, Ann.Properties.Find<int>("defense"));
    }

    [Fact]
    public void A_veteran_has_paid_for_her_skills_and_knows_what_leads_to_them()
    {
        var skills = World.Get<Skills>();
        Ann.Character.IsVeteran = true;
        foreach (var path in World.Book["classes"])
        {
            Ann.Character.Properties["aspectId"] = path.Id;
            World.Try(Ann, "level 120");
            World.Try(Ann, "points 0");
            var known = World.Book["skills"].Where(skill => RankOf(skill.Id) > 0).ToArray();
            // Fails also when a known skill does not belong to this path, as `NeedsOf` then has no
            // list to go through.
            Assert.All(known.SelectMany(skill => skills.NeedsOf(path.Id, skill)!), need => Assert.True(RankOf(need.Id) >= need.Rank));
            var told = Ann.Last("skills")!;
            // A known skill is reckoned as one point spent, so ten known skills would leave 110 of
            // 120.
            Assert.Equal((120 - known.Length, 120), (told.Need<int>("skillPoints"), told.Need<int>("totalSkillPoints")));
        }
    }
}

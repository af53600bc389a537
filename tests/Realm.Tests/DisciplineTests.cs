namespace Tests;

public sealed class DisciplineTests : RealmTest
{
    const int Whirl = 29002, OpenPalm = 29101, HeronsBeak = 29104, Unfold = 5500, Gate = 101;

    int RankOf(int skill) => World.Get<Skills>().RankOf(Ann, World.Book.Find("skills", skill)!);

    [Theory]
    [InlineData(2, OpenPalm, 1)]
    [InlineData(3, OpenPalm, 2)]
    [InlineData(50, OpenPalm, 3)]
    [InlineData(50, HeronsBeak, 0)]
    [InlineData(50, Unfold, 0)]
    [InlineData(50, Whirl, 0)]
    public void Points_buy_no_more_than_the_tree_allows_and_stay_spent(int level, int skill, int reached)
    {
        World.Try(Ann, $"level {level}");
        World.Try(Ann, "points 9");
        for (var i = 0; i < 5; i++) Ann.Command($"/skillIncrease {skill}");
        Ann.Command($"/skillDecrease {skill}");
        Assert.Equal(reached, RankOf(skill));
    }

    [Fact]
    public void A_gift_comes_with_the_rank_of_its_path()
    {
        World.Try(Ann, "points 1");
        Ann.Command($"/skillIncrease {Gate}");
        Assert.Equal(1, RankOf(Whirl));
    }
}

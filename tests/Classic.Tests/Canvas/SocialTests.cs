/*
 * Plays the social panel and the patronage window against a running realm, so changes arrive as
 * answers and are awaited instead of read at once. Click presses a part of the panel by its object
 * name, and OpenMenuOf opens the menu of a row, whose entries Click then finds. The friends test
 * is one long story in which each step builds on the lists left by the one before. The two
 * theories check how spans and bonuses are put into words and need no canvas.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Friends, blocked players and patronage on the canvas, against the realm.</summary>
public class SocialTests
{
    static CanvasSocialPanel Panel => Find<CanvasSocialPanel>();

    /// <summary>
    /// Finds the part anew each time and waits until the panel is painted, so the next step sees
    /// its effect.
    /// </summary>
    static async Task Click(Visit visit, string name)
    {
        await visit.Game.Click(Panel.Object.FindFirst(name)!.Box!);
        await visit.Painted();
    }

    /// <summary>
    /// The menu is shared by the rows, so it must be open for the right one before an entry is
    /// clicked.
    /// </summary>
    static async Task OpenMenuOf(Visit visit, CanvasSocialMemberEntry row)
    {
        await visit.Game.Click(row);
        await visit.Game.Frames(2);
        Assert.True(Panel.memberPopup.Object.Active);
    }

    [Fact]
    public void Friends_are_added_by_target_and_by_name_and_can_be_spoken_to_invited_removed_and_blocked() => OnTheCanvas(async visit =>
    {
        var ana = await visit.BringArmed("Ana", new(2, 0, 1), "Reedcutter", enchanted: 0);
        await visit.Game.Press(Key.O);
        await visit.Painted();
        ClientAPI.SetTarget(ana.Oid);
        // With another player as target the name is known, so no popup asks for it.
        await Click(visit, "add friend");
        Assert.False(Panel.invitePopup.Active);
        await visit.Game.Until(() => Panel.Friends.Any());
        Assert.Equal(["Ana", "Online"], TextsOn(Panel.Friends.Single()));

        // As after healing oneself.
        ClientAPI.SetTarget(QelSafeClient.PlayerOid);
        visit.InRealm(world => world.Companion("Belan"));
        await Click(visit, "add friend");
        // A name is needed.
        await visit.Game.Press(Key.Return);
        Assert.True(Panel.invitePopup.Active);
        await visit.Game.Click(Panel.inviteNameField);
        await visit.Game.Type("Belan");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Panel.Friends.Count() == 2);

        await OpenMenuOf(visit, Panel.Friends.First());
        await Click(visit, "to party");
        await visit.Game.Until(() => SelvaneGroup.Instance!.Members.Count > 0);
        await OpenMenuOf(visit, Panel.Friends.First());
        await Click(visit, "whisper");
        Assert.True(ClientAPI.UIHasFocus());
        await visit.Game.Press(Key.Escape);
        await OpenMenuOf(visit, Panel.Friends.First());
        await Click(visit, "remove");
        Assert.Equal(["Belan"], Panel.Friends.Select(row => TextsOn(row)[0]));

        await Click(visit, "blocked tab");
        await Click(visit, "add blocked");
        await visit.Game.Type("Belan");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Panel.Blocked.Any());
        // Blocking Belan also ends the friendship, though nobody removed him from that list.
        Assert.Empty(Panel.Friends);
        await OpenMenuOf(visit, Panel.Blocked.Single());
        Assert.False(Panel.whisperButton!.Active);
        await Click(visit, "remove");
        Assert.Empty(Panel.Blocked);
    });

    /// <summary>
    /// A unit counts only when it is exceeded, and the number is rounded up: 90000 seconds is 25
    /// hours, so 2 days, while 86400 is still 24 hours. 61 seconds makes 2 minutes, and 60 gives no
    /// text.
    /// </summary>
    [Theory]
    [InlineData(90_000, "2 days")]
    [InlineData(86_400, "24 hours")]
    [InlineData(3_600, "60 minutes")]
    [InlineData(61, "2 minutes")]
    [InlineData(60, null)]
    public void A_standing_is_timed_in_the_largest_unit_that_has_passed(double seconds, string? text) => Assert.Equal(text, VipTerms.Span(seconds));

    /// <summary>
    /// A part that is zero is left out. The share carries its sign, and when both are present they
    /// stand on lines of their own with an ampersand between.
    /// </summary>
    [Theory]
    [InlineData(10, 0, "10")]
    [InlineData(0, -2, "-2 %")]
    [InlineData(10, 2.5f, "10\n&\n+2.5 %")]
    public void A_level_grants_a_number_a_share_or_both(int value, float share, string text) =>
        Assert.Equal(text, VipTerms.Grants(new() { bonuses = { ["Auctions"] = new("Auctions", value, share) } }, "Auctions"));

    [Fact]
    public void The_levels_of_patronage_are_compared_two_by_two() => OnTheCanvas(async visit =>
    {
        var seal = Find<CanvasVip>();
        var window = Find<CanvasVipWindow>();
        visit.Listen("VIP_LEVELUP");
        Assert.False(seal.Get<CanvasGroup>()!.Shown);
        await visit.Try("patron 1");
        await visit.Game.Click(seal);
        await visit.Painted();
        Assert.Single(visit.Told("VIP_LEVELUP"));
        // A local function rather than a list, so that the rows are read again after the update
        // below.
        string[] Rows() => [.. window.Rows.Select(row => string.Join('|', TextsOn(row)))];
        Assert.Equal(["Stall slots|8|12", "Free stall hours|26|36", "Things in a letter|8|10", "Brews at once|2|3"], Rows());
        // Two steps on, the pair compared is VVIP and Benefactor.
        window.Next();
        window.Next();
        Assert.Equal(("VVIP", "Benefactor"), (window.TitleVipA!.Text, window.TitleVipB!.Text));

        // An update that brings no levels must clear the title and the numbers, leaving a row with
        // nothing but its label.
        await visit.Hear("sv.ALL_VIP_UPDATE", new() { ["levNum"] = 0, ["vut"] = true });
        Assert.Equal(("", "Stall slots"), (window.TitleVipB.Text, Rows()[0]));
    });
}

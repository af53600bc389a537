/*
 * Tests guild rules and the canvas guild window. The rules, GuildOffice and GuildLevelling, are
 * given a Sample, a guild in memory that writes down each command and gift, so their tests compare
 * return values and sent texts without a server. The later tests run a whole visit: they open the
 * window by key, found a guild, add a rank, change a right and give a tribute, waiting for the
 * answer after each step that needs the server.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The canvas guild window, and the rules that it shares with its twins.</summary>
public class GuildTests
{
    /// <summary>
    /// Each array of rights becomes one rank, whose level is its position. With own set to 2 and
    /// the rights [], [], [Notice], the player holds the third rank, the only one with a right.
    /// </summary>
    sealed class Sample(int own, params SelvaneGuildRankPermission[][] rights) : GuildSource
    {
        public List<string> Sent { get; } = [];
        public Dictionary<int, int> Need { get; init; } = [];
        public Dictionary<int, int> Have { get; init; } = [];
        public int Held { get; init; } = 100;

        public override string GuildName => "Herons";
        public override long PlayerOid => 7;
        /// <summary>
        /// The oid equals PlayerOid, which is how the rules can find the player among the members.
        /// A negative own rank leaves the list empty, so the player belongs to no rank.
        /// </summary>
        public override IReadOnlyList<SelvaneGuildMember> Members { get; } = own < 0 ? [] : [new() { oid = new(7), rank = own }];
        public override IReadOnlyList<SelvaneGuildRank> Ranks { get; } =
            [.. rights.Select((held, level) => new SelvaneGuildRank { rankLevel = level, rankName = $"Rank {level}", permissions = [.. held] })];
        public override IReadOnlyDictionary<int, int> TributeNeed => Need;
        public override IReadOnlyDictionary<int, int> TributeHave => Have;
        /// <summary>
        /// The id is ignored: the same number of every item is in the bags.
        /// </summary>
        public override int BagCount(int id) => Held;
        /// <summary>
        /// The target is left out of the record, so these tests cannot notice a wrong one.
        /// </summary>
        public override void Command(string verb, OID? target = null, string data = "") => Sent.Add($"{verb} {data}");
        public override void Donate(int itemId, int count) => Sent.Add($"give {itemId} {count}");
    }

    const SelvaneGuildRankPermission Notice = SelvaneGuildRankPermission.setmotd, Level = SelvaneGuildRankPermission.levelUp;

    /// <summary>
    /// The five marks are rename 0, rename 2, delete 0, delete 1 and delete 2. Rank 0 may rename
    /// and delete the last rank, but delete neither itself nor the one between. It may not leave,
    /// and it changes rights only of another rank that exists: chosen 1 works, chosen 0 and 9 do
    /// not.
    /// </summary>
    [Theory]
    // own rank, chosen rank: may leave, change rights, write the notice; may rename ranks 0 and 2, delete ranks 1 and 2
    [InlineData(0, 0, false, false, false, "-r--d")]
    [InlineData(0, 1, false, true, true, "-r--d")]
    [InlineData(0, 9, false, false, false, "-r--d")]
    [InlineData(2, 1, true, false, true, "-----")]
    [InlineData(1, 1, true, false, false, "-----")]
    [InlineData(-1, 1, true, false, false, "-----")]
    public void A_rank_decides_what_can_be_changed(int own, int chosen, bool leaves, bool grants, bool writes, string ranks)
    {
        var office = new GuildOffice(new Sample(own, [], [], [Notice]), chosen);
        Assert.Equal((leaves, grants, writes), (office.MayLeave, office.MayChangeRights, office.MayWriteNotice));
        Assert.Equal(ranks, $"{Mark(office.MayRename(0), 'r')}{Mark(office.MayRename(2), 'r')}{Mark(office.MayDelete(0), 'd')}"
            + $"{Mark(office.MayDelete(1), 'd')}{Mark(office.MayDelete(2), 'd')}");

        static char Mark(bool may, char mark) => may ? mark : '-';
    }

    [Fact]
    public void Whoever_edits_claims_may_lay_and_use_them_and_only_a_changed_name_is_sent()
    {
        var guild = new Sample(0, [], [SelvaneGuildRankPermission.claimEdit], [SelvaneGuildRankPermission.claimAction]);
        // Lists the switches that show as on for the chosen rank. Holding claimEdit turns on
        // claimAdd and claimAction as well; claimAction brings nothing else with it.
        static string[] On(GuildOffice office) => [.. GuildOffice.Rights.Where(office.Has).Select(right => right.Switch)];
        Assert.Equal(["claimAdd", "claimEdit", "claimAction"], On(new(guild, 1)));
        Assert.Equal(["claimAction"], On(new(guild, 2)));

        var office = new GuildOffice(guild, 1);
        office.Grant(GuildOffice.Rights[1], on: false);
        var use = GuildOffice.Rights.Single(static right => right.Word == "claimAction");
        // Rank 1 holds claimEdit, so its claimAction cannot be turned off: the command goes out
        // with 1 and Grant returns true. Rank 2 lacks claimEdit, so there 0 is sent and false
        // returned. The result is the state the switch must show.
        Assert.True(office.Grant(use, on: false));
        Assert.False(new GuildOffice(guild, 2).Grant(use, on: false));
        // Only the last name is sent. The first is what the rank is called already, and the next
        // two are blank. A semicolon inside a name goes out unchanged, although it also parts the
        // fields of the command.
        foreach (var name in (string[])["Rank 1", " ", "", "Keeper; of oil"]) office.Rename(1, name);
        // There is no rank 5, so this adds nothing to the list compared below.
        office.Rename(5, "Nobody");
        Assert.Equal(["editRank 1;chat;0", "editRank 1;claimAction;1", "editRank 2;claimAction;0", "editRank 1;rename;Keeper; of oil"], guild.Sent);
        // No ranks at all and a chosen one beyond them: the call passes if it does not throw.
        new GuildOffice(new Sample(0), 3).Grant(GuildOffice.Rights[0], on: true);
    }

    /// <summary>
    /// With 10 needed and 7 there, 3 are missing. Typing 50 gives 3, or 2 if the bags hold no more;
    /// -4 is raised to 1; with empty bags nothing is sent. More than is needed, 11 of 10, also
    /// counts as complete.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 100, 5, true, null)]
    [InlineData(10, 11, 100, 5, true, null)]
    [InlineData(10, 7, 100, 50, false, "give 3 3")]
    [InlineData(10, 7, 2, 50, false, "give 3 2")]
    [InlineData(10, 7, 100, -4, false, "give 3 1")]
    [InlineData(10, 7, 0, 1, false, null)]
    public void A_level_takes_at_least_what_is_asked_and_a_gift_no_more_than_is_needed(int need, int have,
        int held, long typed, bool isComplete, string? sent)
    {
        // Item id 0 is needed but has no entry in Have, and still the first two rows are complete,
        // so a need under id 0 must be passed over. The Level right keeps permission from deciding
        // the result.
        var guild = new Sample(0, [Level]) { Need = { [0] = 5, [3] = need }, Have = { [3] = have }, Held = held };
        var levelling = new GuildLevelling(guild);
        Assert.Equal((isComplete, sent is not null), (levelling.MayLevelUp, levelling.Give(3, typed)));
        // An empty record gives null, which matches the rows where nothing may be sent.
        Assert.Equal(sent, guild.Sent.FirstOrDefault());
    }

    /// <summary>
    /// Each pair is needed and given. Progress is the mean of the items' shares: 5/10 and 4/4 give
    /// 0.75, and a surplus such as 9 of 4 counts as 1. Up to three gaps are named and the rest
    /// counted; the third item of the long row needs 0, so it is no gap. No pairs at all means the
    /// highest level.
    /// </summary>
    [Theory]
    [InlineData("10 5, 4 4", 0.75f, "NEEDS  ITEM 1 5/10")]
    [InlineData("10 10, 4 9", 1, "Tribute complete — LEVEL UP available in Resources.")]
    [InlineData("1 0, 1 0, 0 0, 1 0, 1 0, 1 0", 0, "NEEDS  ITEM 1 0/1   ITEM 2 0/1   ITEM 4 0/1  +2 more")]
    [InlineData("", 0, "Maximum level — no further tribute required.")]
    public void The_way_to_the_next_level_is_told_by_its_first_gaps(string lines, float progress, string missing)
    {
        var guild = new Sample(0);
        // Ids start at 1, since 0 is not counted as a need. Dropping empty entries lets the empty
        // row run through without a pair to parse.
        foreach (var (place, line) in lines.Split(", ", StringSplitOptions.RemoveEmptyEntries).Index())
            (guild.Need[place + 1], guild.Have[place + 1]) = (int.Parse(line.Split(' ')[0]), int.Parse(line.Split(' ')[1]));
        var levelling = new GuildLevelling(guild);
        // The text holds non-breaking spaces; they are swapped for plain ones so that the expected
        // texts can be typed normally.
        Assert.Equal((progress, missing), (levelling.Progress, levelling.Missing.Replace('\u00A0', ' ')));
    }

    [Fact]
    public void Whoever_is_taken_into_a_guild_sees_it_in_place_of_the_founding_box() => Visit.ToTheWorld(async visit =>
    {
        // The key is pressed only when the tooltip exists and the bags are known, because this
        // visit starts from ToTheWorld with its own settings and not from OnTheCanvas.
        await visit.Game.Until(() => CanvasTooltip.Instance is not null && visit.Inventory.BagsAreKnown);
        var panel = Find<CanvasGuildPanel>();
        await visit.Game.Press(Key.G);
        await visit.Game.Until(() => panel.createPopup.IsOpen);
        await visit.Try("guild rank 2");
        await visit.Game.Until(() => panel.IsOpen);
        Assert.False(panel.createPopup.IsOpen);
    }, new() { Ui = "canvas", Inhabited = true });

    [Fact]
    public void A_founding_that_the_line_holds_back_keeps_the_name_that_was_typed() => OnTheCanvas(async visit =>
    {
        var panel = Find<CanvasGuildPanel>();
        // One founding is already given to the line before the player types, so the one sent by
        // Return is held back. The box may then neither close nor lose its text.
        await visit.HoldUp(static () => SelvaneGuild.Instance!.CreateGuild("Herons"));
        await visit.Game.Press(Key.G);
        await visit.Game.Click(Named("New name"));
        await visit.Game.Type("Tide Turners");
        await visit.Game.Press(Key.Return);
        await visit.Game.Frames(2);
        Assert.Equal((true, "Tide Turners"), (panel.createPopup.IsOpen, panel.guildNameField.Text));
    });

    [Fact]
    public void A_guild_is_founded_in_a_colour_gets_a_rank_and_its_first_gift() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var panel = Find<CanvasGuildPanel>();
        await visit.Arrange("give Verida 1000", "give Lampwort 9");
        await game.Press(Key.G);
        await game.Click(Named("shade 6"));
        await game.Click(Named("New name"));
        await game.Type("<b>Tide Turners");
        await game.Press(Key.Return);
        await game.Until(() => panel.IsOpen);
        // The chosen shade is kept as a tag before the guild's name, while the title shows the
        // name alone. The tag that was typed must be gone from both.
        Assert.Equal(("<#7AB2D6>Tide Turners", "Tide Turners"), (SelvaneGuild.Instance!.GuildName, panel.titleBar!.titleText!.Text));

        panel.ToggleRankPopup();
        panel.AddRankClick();
        // The new rank is the sixth, index 5. The entries below are touched only after it has
        // arrived and the list has been drawn.
        await game.Until(() => SelvaneGuild.Instance.Ranks.Count == 6);
        await game.Frames(2);
        await game.Click(panel.guildRanks[5].inputRich);
        // The click gives the field the focus; emptying it then makes the typed text the whole
        // name instead of an addition to the given one.
        panel.guildRanks[5].inputRich.SetSilently("");
        await game.Type("Lamp boy");
        await game.Press(Key.Return);
        panel.ChooseRank(5);
        await game.Click(Named("Rights tab"));
        await game.Frames(2);
        await game.Click(panel.rights.switches.Single(static right => right.Name == "inviteMember"));
        await visit.Answered();
        Assert.Equal(("Lamp boy", 2), (SelvaneGuild.Instance.Ranks[5].rankName, SelvaneGuild.Instance.Ranks[5].permissions.Count));

        await game.Press(Key.I);
        panel.ShowResources();
        await visit.Painted();
        // With the resources page open, using an item in the bags chooses it as the gift.
        Scenes.FindComponent<CanvasInventory>()!.Slots.First(slot => slot.CurrentItem?.name == "Lampwort").Activate();
        panel.RichCountText.SetSilently("400");
        panel.SendResource();
        await visit.Answered();
        // 400 were asked for and 9 carried. Five have gone, so the gift was cut to what the level
        // still needed.
        Assert.Equal(4, visit.CountOf("Lampwort"));

        // Whatever has opened beside it closes with it, and the bags are used as ever.
        panel.Hide();
        await game.Frames(2);
        Assert.All(Scenes.FindComponents<CanvasPopup>(), popup => Assert.False(popup.IsOpen));
        // False means that nobody claims the next use of an item any more. Had the window kept its
        // claim, items in the bags would still go to the guild.
        Assert.False(SelvaneCursor.Instance!.HandleCanvasActivatableUseOverride(null!));
    });
}

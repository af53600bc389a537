/*
 * Checks how skill data is looked up: levels, effect variants, class trees, ability ids and
 * verdicts on effects. The first three tests build their records in memory. The last two put JSON
 * under the path that the loader reads, which has to happen before Load is called.
 */
using Qel;

namespace Tests.Casting;

public class SkillRecordTests
{
    /// <summary>
    /// Below the lowest level the lowest is taken, and above the highest the highest. Level 3 is as
    /// far from 2 as from 4 and goes up to 4.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 4)]
    [InlineData(99, 4)]
    public void A_level_is_the_nearest_that_there_is(int asked, int found) =>
        Assert.Equal(found, new OndaraSkillDef { levels = [new() { level = 1 }, new() { level = 2 }, new() { level = 4 }] }.Level(asked)!.level);

    /// <summary>
    /// The stage counts as well as the level: level 5 gives "high" on impact but "first" on
    /// activation. Level 6 has no variant of its own on activation, so an exact search finds null
    /// and a loose one takes the last.
    /// </summary>
    [Theory]
    [InlineData(SkillStages.Impact, 5, true, "high")]
    [InlineData(SkillStages.Activate, 12, true, "high")]
    [InlineData(SkillStages.Activate, 5, true, "first")]
    [InlineData(SkillStages.Activate, 6, false, "last")]
    [InlineData(SkillStages.Activate, 6, true, null)]
    public void A_stage_has_a_variant_for_each_band_of_levels(string stage, int level, bool exact, string? variant)
    {
        List<SkillFxVariant> variants = [new() { fxName = "first" }, new() { fxName = "high", offset = 2 }, new() { fxName = "last" }];
        var fx = new SkillFxStage { stage = stage, variants = variants };
        Assert.Equal(variant, fx.ForLevel(level, exact, out _)?.fxName);
    }

    [Fact]
    public void A_class_tree_lists_each_skill_once_and_other_trees_help_out()
    {
        static ClassTree Tree(string code, params int[] skills) =>
            new() { code = code, categories = [new() { nodes = [.. skills.Select(id => new ClassTreeNode { pcSkillId = id, row = code })] }] };
        // Ids 0 and 9 have no skill record and drop out, and the second 2 is a repeat, so tree A
        // gives 2, 1 in the order of its nodes. Skill 2 is missing from tree B, so its node comes
        // from A.
        var database = new OndaraSkillDatabase
        {
            skills = [new() { pcSkillId = 1 }, new() { pcSkillId = 2 }],
            classTrees = [Tree("A", 2, 0, 9, 1, 2), Tree("B", 1)],
        };
        Assert.Equal([2, 1], database.TreeSkills("A").Select(skill => skill.pcSkillId));
        Assert.Equal(("B", "A"), (database.NodeFor(1, "B")!.row, database.NodeFor(2, "B")!.row));
    }

    /// <summary>
    /// The order of entries does not matter between a new id and a legacy one, and a null entry is
    /// passed over. Between two equal legacy ids the first wins. Text that breaks off gives a map
    /// that answers 0.
    /// </summary>
    [Theory]
    [InlineData("""{"abilities":[{"newAbilityId":100,"legacyAbilityId":7,"pcSkillId":1},{"newAbilityId":7,"pcSkillId":2}]}""", 2)]
    [InlineData("""{"abilities":[{"newAbilityId":7,"pcSkillId":2},null,{"newAbilityId":100,"legacyAbilityId":7,"pcSkillId":1}]}""", 2)]
    [InlineData("""{"abilities":[{"legacyAbilityId":7,"pcSkillId":1},{"legacyAbilityId":7,"pcSkillId":2}]}""", 1)]
    [InlineData("""{"abilities":[{"newAbilityId":7,"pcSk""", 0)]
    public void A_new_ability_id_wins_over_an_old_one_and_a_broken_manifest_is_empty(string manifest, int skill) => Game.Play(game =>
    {
        game.Expect("did not parse");
        Resources.Add(OndaraKitMap.Path, manifest);
        Assert.Equal(skill, OndaraKitMap.Load().PcSkillFor(7));
        return Task.CompletedTask;
    });

    [Fact]
    public void Verdicts_are_found_whatever_their_capitals_and_are_counted() => Game.Play(_ =>
    {
        Resources.Add(OndaraFxDecisions.Path, """{"entries":[{"fxName":"A","decision":"replace","note":"dull"},{"fxName":"B","decision":"kep"}]}""");
        var log = OndaraFxDecisions.Load();
        // Setting "a" has to change the entry "A" and keep its note. A third entry would show in
        // the summary, where the counts 1 + 0 + 0 + 1 make up the 2 judged.
        log.Set("a", OndaraFxDecisions.Next(log.For("a")));
        Assert.Equal("dull", log.NoteFor("A"));
        Assert.Equal("2 judged — keep 1, improve 0, replace 0, 1 back to unreviewed", log.Summary());
        return Task.CompletedTask;
    });
}

/*
 * Checks how flat replies of the definition server become typed definitions. A reply is one
 * dictionary in which a row's fields share a prefix, such as "i0", and DefinitionRow reads them
 * through it. The tests hand such rows to the Read methods and look at converted units, words
 * turned into enum values, merged entries and refused input. The last test gives a whole reply to
 * the cache, where the row number stands at the end of the key instead.
 */
using Selvane;

namespace Tests.Contents;

/// <summary>Answers of a definition server that says things in its own way.</summary>
public class DefinitionRowTests
{
    /// <summary>
    /// A complete reply for one ability, shared by several tests, so a test that wants to change it
    /// has to copy it first. The field i0punum says how many i0pu…t values follow, here two.
    /// </summary>
    static readonly Dictionary<string, EncodedValue> ability = new()
    {
        ["i0id"] = 5, ["i0name"] = "Strike", ["i0tooltip"] = "", ["i0icon"] = default, ["i0cost"] = 3,
        ["i0costP"] = 250, ["i0costProp"] = "mana", ["i0pcost"] = 0, ["i0pcostP"] = 0, ["i0pcostProp"] = "mana",
        ["i0globancd"] = true, ["i0weaponcd"] = false, ["i0cooldT"] = "", ["i0cooldL"] = 2500, ["i0reqWeap"] = "",
        ["i0reqReag"] = -1, ["i0dist"] = 4, ["i0castInRun"] = false,
        ["i0targetType"] = "Single Target of your choice", ["i0targetSubType"] = "~ none ~", ["i0speed"] = 0, ["i0castTime"] = 500, ["i0passive"] = false, ["i0toggle"] = false,
        ["i0aoeType"] = "", ["i0aoePrefab"] = "", ["i0aoeRadius"] = 1, ["i0minRange"] = 0, ["i0maxRange"] = 4,
        ["i0date"] = 7L, ["i0punum"] = 2, ["i0pu0t"] = 0L, ["i0pu1t"] = 800L,
    };

    static DefinitionRow Row(Dictionary<string, EncodedValue> reply, string row = "i0") => new(reply, row);

    [Fact]
    public void An_ability_is_read_in_seconds_and_by_the_meaning_of_its_words()
    {
        var read = AbilityPrefabData.Read(Row(ability));
        // All three numbers arrive in thousandths: 250 becomes 0.25, 2500 becomes 2.5 seconds and
        // 500 becomes 0.5 seconds.
        Assert.Equal((0.25f, 2.5f, 0.5f), (read.costPercentage, read.cooldownLength, read.castTime));
        // The words need not match an enum name exactly. "Single Target of your choice" gives
        // Single_Target, and "~ none ~" gives All.
        Assert.Equal((TargetType.Single_Target, TargetSubType.All), (read.targetType, read.targetSubType));
        Assert.Equal([0L, 800L], read.powerup);
        // i0icon has no value and is read as null, whereas the next test shows that i0speed
        // without a value is an error.
        Assert.Null(read.iconPath);
    }

    [Theory]
    [InlineData("i0speed", null)]
    [InlineData("i0speed", "fast")]
    public void What_is_missing_or_of_another_kind_is_named(string key, string? value)
    {
        var reply = new Dictionary<string, EncodedValue>(ability) { [key] = value };
        // The message has to hold the full key with its row prefix, so that the faulty field can
        // be found in the reply.
        Assert.Contains(key, Assert.Throws<InvalidDataException>(() => AbilityPrefabData.Read(Row(reply))).Message);
    }

    [Fact]
    public void A_level_of_an_item_set_raises_damage_once_and_cuts_percentages()
    {
        // The "dmg-max" entry has neither value nor percentage and still raises no error, so it is
        // passed over without being read. Only "dmg-base" sets the damage.
        var level = SelvaneInventoryItemSetLevel.Read(Row(new()
        {
            ["i0l0numParts"] = 2, ["i0l0efnum"] = 1, ["i0l0ef0v"] = 9, ["i0l0abnum"] = 0, ["i0l0snum"] = 3,
            ["i0l0s0n"] = "dmg-base", ["i0l0s0v"] = 10, ["i0l0s0p"] = 2500, ["i0l0s1n"] = "dmg-max", ["i0l0s2n"] = "heart",
            ["i0l0s2v"] = 5, ["i0l0s2p"] = 999,
        }, "i0l0"));
        // Percentages are divided by 1000 and lose their fraction: 2500 gives 2, and the 999 of
        // "heart" gives 0.
        Assert.Equal((10, 2), (level.DamageValue, level.DamageValuePercentage));
        Assert.Equal(["heart"], level.itemStatName);
        Assert.Equal([5, 0], [.. level.itemStatValues, .. level.itemStatValuesPercentage]);
        Assert.Equal([9], level.itemEffects);
    }

    [Fact]
    public void A_reward_that_a_quest_names_twice_is_given_twice()
    {
        var grade = QuestRewardGradeData.Read(Row(new()
        {
            ["i0experience1"] = 5, ["i0completionText1"] = "", ["i0currencies1"] = 0, ["i0rewardsC1"] = 0, ["i0factions1"] = 0, ["i0rewards1"] = 3,
            ["i0reward1_0"] = 7, ["i0rewardc1_0"] = 2, ["i0reward1_1"] = 9, ["i0rewardc1_1"] = 1, ["i0reward1_2"] = 7, ["i0rewardc1_2"] = 3,
        }), 1);
        // Item 7 stands in rows 0 and 2 with 2 and 3 pieces, which add up to 5. It keeps the place
        // of its first row, ahead of item 9.
        Assert.Equal([(7, 5), (9, 1)], grade.rewardsItems.Select(static entry => (entry.Key, entry.Value)));
    }

    [Fact]
    public void A_promise_of_more_rows_than_there_are_values_takes_no_memory()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => Row(new() { ["num"] = int.MaxValue }, "").Rows("num", "i", static row => row));
        // Room reserved for int.MaxValue rows would go far beyond this limit. The allowance covers
        // the small dictionary and the exception, which are counted as well.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    [Fact]
    public void Rows_of_one_race_make_one_race_and_a_broken_answer_takes_none_away() => Play(async game =>
    {
        var reply = new Dictionary<string, EncodedValue> { ["num"] = 3 };
        // The three rows all name race 1, with classes 10, 11 and 10 again. Class 10 must
        // therefore gather the genders of rows 0 and 2.
        foreach (var (row, offered) in new[] { (0, 10), (1, 11), (2, 10) })
        {
            foreach (var (what, id) in new[] { ("race", 1), ("class", offered) })
            {
                reply[$"{what}Id{row}"] = id;
                reply[$"{what}Name{row}"] = what;
                reply[$"{what}Desc{row}"] = "";
                reply[$"{what}IconP{row}"] = what;
                reply[$"{what}Icon{row}"] = "AAAA";
            }
            reply[$"gennum{row}"] = 1;
            reply[$"genId{row}_0"] = row;
            reply[$"genName{row}_0"] = "";
            reply[$"genPrefab{row}_0"] = "";
            reply[$"genIconP{row}_0"] = "";
            reply[$"genIcon{row}_0"] = "";
        }
        var cache = new SceneObject("Definitions").Add<SelvanePrefabManager>();
        cache.ReceiveRaces(reply);
        var race = Assert.Single(cache.GetRaceData()).Value;
        Assert.Equal([10, 11], race.classList.Keys);
        Assert.Equal([0, 2], race.classList[10].genderList.Keys);
        // The count is 2 although there is one race, which here equals the number of its classes.
        Assert.Equal(2, cache.GetCountRaces());

        // Only the middle row is spoilt, so a good row comes before the bad one. The reply must
        // fail as a whole and leave the earlier count standing.
        reply["classIcon1"] = "no picture";
        Assert.Throws<InvalidDataException>(() => cache.ReceiveRaces(reply));
        Assert.Equal(2, cache.GetCountRaces());
        await game.Frames();
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });
}

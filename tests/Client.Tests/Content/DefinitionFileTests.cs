/*
 * Checks which definitions and icons survive on disk from one run of the game to the next. Run
 * plays a short game with a new SelvanePrefabManager over the folder in data, so within a test the
 * files there are what one Run hands to the next. A typical test saves in a first Run, perhaps
 * spoils the files in between, and asserts in a later one. xUnit makes a new instance of the class
 * for every test case, so each case begins with an empty folder.
 */
using Qel;
using Selvane;

namespace Tests.Contents;

/// <summary>What the definition cache leaves behind for the next run.</summary>
public class DefinitionFileTests
{
    // The smallest PNG there is, of one pixel.
    const string Pixel = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

    readonly string data = Directory.CreateTempSubdirectory("qel-test-").FullName;

    string File(string name) => Path.Combine(data, name);

    /// <summary>A run in which nobody is there to ask.</summary>
    void Run(Action<SelvanePrefabManager> body, PrefabManagerSettings? settings = null) => Play(async game =>
    {
        // These two messages are allowed in every run, as damaged and undamaged files both pass
        // through here. A run over good files must therefore not fail for their absence.
        game.Expect("Failed to deserialize");
        game.Expect("icon store unreadable");
        // The settings must be among the resources before the cache is added on the next line, and
        // the two frames after that let it start before body uses it.
        if (settings is not null) Resources.Add("Settings/PrefabManagerSettings", settings);
        var cache = new SceneObject("Definitions").Add<SelvanePrefabManager>();
        await game.Frames(2);
        body(cache);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly], DataFolder = data });

    [Fact]
    public void Definitions_come_back_as_they_were_but_not_those_that_nobody_can_name_an_icon_for()
    {
        Run(cache =>
        {
            // The cost is above int.MaxValue, so it comes back whole only if it is kept in 64
            // bits. The empty effect type must keep its place in the list too.
            cache.SaveItem(new() { templateId = 1, name = "Sword", iconPath = "", itemEffectTypes = ["Stat", ""], cost = 5_000_000_000, date = 7 });
            cache.SaveItem(new() { templateId = 2, name = "Ghost", iconPath = null });
            cache.SaveAbility(new() { id = 3, name = null, targetType = TargetType.Location, cooldownLength = 1.5f, powerup = [0, 800] });
            // The set names item 1, which exists, and item 9, which does not. In the next run the
            // sword has setId 4, taken from this list, and loses it again when the set is deleted.
            cache.SaveItemSet(new() { Setid = 4, itemList = [1, 9], levelList = [new() { NumerOfParts = 2, itemStatName = ["heart"] }] });
            cache.SaveQuest(new() { id = 5, rewardsGrades = { [1] = new() { rewardsReputation = { ["Lamp"] = 50 } } } });
            // No definition was saved for node 6, only pictures, so the next run counts no
            // resource nodes.
            cache.SaveResourceNodeIcon(6, 0, null, Pixel, "ore", null, Pixel, null, 1);
        });
        Run(cache =>
        {
            var sword = Assert.Single(cache.GetItemPrefabData());
            Assert.Equal(("Sword", 5_000_000_000, 7, 4), (sword.name, sword.cost, sword.date, sword.setId));
            Assert.Equal(["Stat", ""], sword.itemEffectTypes);
            var ability = cache.GetAbilityPrefab(3);
            Assert.Equal((null, TargetType.Location, 1.5f), (ability.name, ability.targetType, ability.cooldownLength));
            Assert.Equal([0L, 800L], ability.powerup);
            Assert.Equal("heart", cache.LoadItemSet(4)!.levelList[0].itemStatName[0]);
            Assert.Equal(50, cache.GetQuestByID(5)!.rewardsGrades[1].rewardsReputation["Lamp"]);
            Assert.Equal(0, cache.GetCountResourceNodes());
            cache.DeleteItemSet(4);
            Assert.Equal(0, sword.setId);
        });
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("one bit")]
    [InlineData("empty")]
    public void A_damaged_file_means_a_fresh_start(string damage)
    {
        Run(cache => cache.SaveCurrency(new() { id = 1, name = "Verida" }));
        var bytes = System.IO.File.ReadAllBytes(File("game.data"));
        // The flipped bit lies in the last eight bytes, which "cut off" drops again. That case
        // thus differs from the good file in its length alone.
        bytes[^3] ^= 1;
        System.IO.File.WriteAllBytes(File("game.data"), damage switch { "one bit" => bytes, "cut off" => bytes[..^8], _ => [] });
        Run(cache => Assert.Equal(0, cache.GetCountCurrencies()));
        // After the damage a forced load from the server must still write a file that the next,
        // ordinary run can read.
        Run(cache => cache.SaveCurrency(new() { id = 1 }), new() { forceLoadAllPrefabsFromServer = true });
        Run(cache => Assert.Equal(1, cache.GetCountCurrencies()));
    }

    [Fact]
    public void Icons_lie_in_their_store_until_they_are_shown()
    {
        Run(cache =>
        {
            cache.SaveCurrency(new() { id = 1, iconPath = "coin" });
            cache.SaveCurrencyIcon(1, null, Pixel, "coin");
            cache.SaveIcon(null, "", "nothing");
        });
        // The second round shows that displaying the icon in the first neither used up the stored
        // picture nor copied it back into iconData.
        for (var run = 0; run < 2; run++)
        {
            Run(cache =>
            {
                // Pixel has 96 Base64 characters, two of them padding, which makes 24 * 3 - 2 = 70
                // bytes in the store.
                Assert.Equal((70, ""), (cache.GetIconsPrefabData()["coin"].storeLen, cache.GetIconsPrefabData()["coin"].iconData));
                Assert.Equal(new(1, 1), cache.GetCurrencyIconByID(1)!.Size);
                Assert.Same(cache.GetIcon("coin"), cache.GetCurrencyIconByID(1));
                Assert.Null(cache.GetIcon("nothing"));
            });
        }
        // A newer definition may have a newer icon.
        Run(cache =>
        {
            cache.SaveCurrency(new() { id = 1, iconPath = "coin" });
            Assert.Null(cache.GetIcon("coin"));
        });
    }

    [Fact]
    public void A_store_that_promises_more_than_it_holds_is_given_up()
    {
        Run(cache => cache.SaveIcon(null, Pixel, "coin"));
        // The number and the count take 8 bytes, and the name "coin" takes 5, its four letters and
        // one byte before them. The four bytes that follow are overwritten with a length far
        // beyond the end of the file.
        var bytes = System.IO.File.ReadAllBytes(File("game_icon.bin"));
        // The length of the only picture, after the magic number, the count and the name.
        BitConverter.TryWriteBytes(bytes.AsSpan(8 + 5), 2_000_000_000);
        System.IO.File.WriteAllBytes(File("game_icon.bin"), bytes);
        Run(cache =>
        {
            Assert.Empty(cache.GetIconsPrefabData());
            Assert.False(System.IO.File.Exists(File("game_icon.bin")));
        });
    }

    [Fact]
    public void The_older_icon_file_moves_into_the_store()
    {
        Run(cache =>
        {
            // With this static switch off, the run writes game_icon.data instead of the store. The
            // next run moves the icon only if the switch is on again when it starts.
            QelIconStore.On = false;
            cache.SaveIcon(null, Pixel, "coin");
        });
        Assert.True(System.IO.File.Exists(File("game_icon.data")));
        Run(cache =>
        {
            Assert.Equal(new(1, 1), cache.GetIcon("coin")!.Size);
            Assert.Equal([false, true], [System.IO.File.Exists(File("game_icon.data")), System.IO.File.Exists(File("game_icon.bin"))]);
        });
    }

    [Fact]
    public void Definitions_that_keep_their_own_icons_make_each_picture_once() => Run(cache =>
    {
        cache.SaveSkill(new() { id = 1, iconPath = "skill" });
        cache.SaveSkillIcon(1, null, Pixel, "skill");
        Assert.NotNull(cache.GetSkillIconByID(1));
        // Getting the same object twice shows that the picture is kept after it is first made. The
        // shared icon table stays empty, since the setting below puts icons into the definitions.
        Assert.Same(cache.GetSkillIconByID(1), cache.GetSkillIconByID(1));
        Assert.Empty(cache.GetIconsPrefabData());
    }, new() { useOldStoreIconsInDefinitions = true });
}

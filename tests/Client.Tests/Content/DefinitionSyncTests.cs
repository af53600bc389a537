/*
 * Runs the real client against the practice realm's own definition server and checks what is asked
 * for, when, and what reaches the cache. Start opens the game at the login with one data folder
 * per test, so a second Start finds the files of the first. The server's Answers list holds
 * entries of a kind and a number, such as "Race 24", and is the main evidence for what was
 * fetched. Expected counts come from the realm's Book through Count. The test of a designer's
 * change goes through Visit.ToTheYard instead, as it needs a player in the world.
 */
using Qel;
using Realm;
using Selvane;

namespace Tests.Contents;

/// <summary>The game's definition cache against the definition server of its own realm.</summary>
public class DefinitionSyncTests
{
    readonly string data = Directory.CreateTempSubdirectory("qel-test-").FullName;

    static PracticeRealm OwnRealm => GameServers.OwnRealm!;

    static int Count(string kind) => OwnRealm.World.Book[kind].Count;

    /// <summary>Starts the game at the login, each time with the same data folder.</summary>
    void Start(Func<Game, Task> body, bool everything) => Play(async game =>
    {
        // The settings go in before body first waits. With loadOnStartup false, icons are left
        // until something wants them.
        Resources.Add("Settings/PrefabManagerSettings", new PrefabManagerSettings { loadOnStartup = everything });
        await body(game);
        // Checked at the end of each Start, so a request that the realm refuses fails the test
        // even if the data arrived.
        Assert.Empty(OwnRealm.Refusals);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Login", DataFolder = data });

    /// <summary>
    /// Records the loading events in the order they come. Show and hide are noted by name, an
    /// update as its arguments joined by a slash, such as "3/20". It must be called before the
    /// events are raised, since earlier ones are not heard.
    /// </summary>
    static List<string> ListenToTheCount()
    {
        var heard = new List<string>();
        foreach (var name in new[] { EVENTS.LOADING_PREFAB_SHOW, EVENTS.LOADING_PREFAB_UPDATE, EVENTS.LOADING_PREFAB_HIDE })
            SelvaneEventSystem.RegisterEvent(name, news => heard.Add(name == EVENTS.LOADING_PREFAB_UPDATE ? string.Join('/', news.eventArgs) : name));
        return heard;
    }

    [Fact]
    public void The_first_start_fetches_everything_and_counts_up_and_the_second_only_what_has_changed()
    {
        var store = Path.Combine(data, Desktop.Options([]).Title, "game_icon.bin");
        var written = default(DateTime);
        Start(async game =>
        {
            var heard = ListenToTheCount();
            await game.Until(() => heard.Contains(EVENTS.LOADING_PREFAB_HIDE));
            Assert.Equal(EVENTS.LOADING_PREFAB_SHOW, heard[0]);
            // The first and last entries are show and hide, so the slice leaves the updates. Each
            // becomes a pair of numbers, the first starting at 0 and ending equal to the second.
            var counts = heard[1..^1].Select(count => count.Split('/').Select(int.Parse).ToArray()).ToArray();
            Assert.Equal(0, counts[0][0]);
            Assert.Equal(counts[^1][1], counts[^1][0]);
            Assert.Equal(Count("items"), SelvanePrefabManager.Instance!.GetCountItems());
        }, everything: true);
        Start(async game =>
        {
            var heard = ListenToTheCount();
            await game.Frames(2);
            // The time is taken before the answers come in and compared after the run, which shows
            // that a start without new icons leaves the store unwritten.
            written = File.GetLastWriteTimeUtc(store);
            // From the files of the first run, before the server has said a word.
            var cache = SelvanePrefabManager.Instance!;
            Assert.Equal(("Reedcutter", "One Hand Sword", 1800, 60),
                cache.LoadItem(1001) is { } sword ? (sword.name, sword.subType, sword.weaponSpeed, sword.maxDurability) : default);
            Assert.Equal(new(128, 128), cache.GetItemIconByID(1001)!.Size);
            Assert.Equal("Characters/Gandharva/Woman/Traveller", cache.GetRaceData()[2].classList[3].genderList[458].prefab);
            Assert.NotNull(cache.GetGenderIconByID(2, 3, 458));
            await game.Until(() => heard.Contains(EVENTS.LOADING_PREFAB_HIDE));
            // The faction answer with 0 rows marks the end of the exchange, so the list of answers
            // can be judged after it.
            await game.Until(() => OwnRealm.Definitions.Answers.Contains("Faction 0"));
            // Races have no stamps.
            Assert.Equal(["GameSettings 18", "Instances 4", "Race 24"], OwnRealm.Definitions.Answers.Where(answer => !answer.EndsWith(" 0")));
        }, everything: true);
        Assert.Equal(written, File.GetLastWriteTimeUtc(store));
    }

    [Fact]
    public void Whatever_befalls_the_answers_everything_arrives_in_the_end() => Start(async game =>
    {
        game.Expect("Read message from prefab server got");
        // Items now come at most seven to an answer, so 16 of them would come as 7, 7 and 2.
        OwnRealm.Switches.DefinitionsAtOnce = 7;
        // Good and faulty answers alternate, so the client has to recover twice. The queue must be
        // empty at the end, or a fault was never put to use.
        foreach (var fault in new[] { DefinitionFault.None, DefinitionFault.CutOff, DefinitionFault.None, DefinitionFault.UnknownLetter })
            OwnRealm.Switches.DefinitionFaults.Enqueue(fault);
        await game.Until(() => SelvanePrefabManager.Instance is { } cache && cache.GetCountItems() == Count("items"));
        await game.Until(() => SelvanePrefabManager.Instance!.GetCountFactions() == Count("factions"));
        var portions = OwnRealm.World.Book["items"].Chunk(7).Select(portion => $"Item {portion.Length}");
        // The space after "Item" keeps out ItemSet, ItemIcon and ItemAudioProfile. Equality also
        // demands that no portion is listed twice or out of order.
        Assert.Equal(portions, OwnRealm.Definitions.Answers.Where(answer => answer.StartsWith("Item ")));
        Assert.Empty(OwnRealm.Switches.DefinitionFaults);
    }, everything: false);

    [Fact]
    public void Back_at_the_login_the_game_asks_again_for_all_but_quests_and_factions() => Start(async game =>
    {
        // The order matters, as the lists are compared entry by entry. Item stands here once,
        // although the first round takes several answers for it.
        const string again = "Stats Race Item ItemSet WeaponProfile ItemAudioProfile Currency Skill Ability Effect ResourceNode BuildingObject CraftingRecipe GlobalEvents InteractiveObjects SlotsProfile";
        // Pictures come whenever something wants to show them.
        string[] Asked() =>
            [.. OwnRealm.Definitions.Answers.Select(static answer => answer.Split(' ')[0]).Where(static kind => !kind.EndsWith("Icon"))];
        // The items take more than one answer, and the last of them comes after the factions.
        await game.Until(() => Asked().Contains("Faction") && SelvanePrefabManager.Instance!.GetCountItems() == Count("items"));
        var first = Asked();
        Scenes.LoadNow("Login");
        // SlotsProfile is the last kind expected, so its arrival means the second round is
        // complete. Answers of the first round are cut off by their number.
        await game.Until(() => Asked()[first.Length..].Contains("SlotsProfile"));
        Assert.Equal(again.Split(' '), Asked()[first.Length..]);
    }, everything: false);

    [Fact]
    public void An_icon_is_asked_for_when_it_is_first_wanted()
    {
        Start(async game =>
        {
            await game.Until(() => OwnRealm.Definitions.Answers.Contains($"Faction {Count("factions")}"));
            // The server notes its answer before the client has necessarily read it, so the cache
            // is waited for separately.
            await game.Until(() => SelvanePrefabManager.Instance!.GetCountFactions() == Count("factions"));
            var cache = SelvanePrefabManager.Instance!;
            Assert.DoesNotContain(OwnRealm.Definitions.Answers, answer => answer.StartsWith("ItemIcon"));
            Assert.Null(cache.GetItemIconByID(77));
            // A window that is drawn anew each frame.
            await game.Until(() => cache.GetItemIconByID(1001) is not null & cache.GetItemIconByID(1002) is not null);
            // The wait above uses a single &, so both icons are asked for in every check and not
            // one after the other. Despite the repetition there is one answer for each, and none
            // for the unknown item 77.
            Assert.Equal(["ItemIcon 1", "ItemIcon 1"], OwnRealm.Definitions.Answers.Where(answer => answer.StartsWith("ItemIcon")));
        }, everything: false);
        Start(async game =>
        {
            game.Expect("Read message from prefab server got");
            // With the server gone, the icon can only come from what the first start saved.
            OwnRealm.Definitions.Dispose();
            await game.Frames(2);
            Assert.NotNull(SelvanePrefabManager.Instance!.GetItemIconByID(1002));
        }, everything: false);
    }

    [Fact]
    public void A_designers_change_reaches_those_who_are_playing() => Visit.ToTheYard(async visit =>
    {
        var cache = SelvanePrefabManager.Instance!;
        await visit.Game.Until(() => cache.GetCountItems() == Count("items") && Selvane.Abilities.Instance!.dodgeAbility == 220560);
        Assert.True(cache.PrefabReloading);
        // The definitions are copied without the maps, so that the test can edit them and leave
        // the realm's own files alone.
        var folder = Directory.CreateTempSubdirectory("qel-world-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "features"));
        foreach (var file in Directory.GetFiles(OwnRealm.Options.Definitions, "*.json", SearchOption.AllDirectories))
            if (!file.StartsWith(OwnRealm.Options.Maps))
                File.Copy(file, Path.Combine(folder, Path.GetRelativePath(OwnRealm.Options.Definitions, file)));
        // Writes the whole feature file anew, so items left out of a call are gone after the next
        // reload. Both arguments are inserted as raw JSON, and an empty items text gives an empty
        // list.
        void Design(string items, string from) => File.WriteAllText(Path.Combine(folder, "features", "tea.json"), $$"""
            { "items": [{{items}}], "recipes": [{ "id": 99, "name": "Tea", "makes": { "Lampwort": 1 }, "from": { {{from}} } }] }
            """);

        void Change(string file, string from, string to)
        {
            // The old text has to match exactly, because Replace leaves the file as it was when it
            // finds nothing.
            file = Path.Combine(folder, file);
            File.WriteAllText(file, File.ReadAllText(file).Replace(from, to));
        }
        SelvaneInventoryItem? Carried() => Inventory.Instance!.CarriedItems.SingleOrDefault(item => item.templateId == 1403);
        await visit.Try("give Lampwort");
        await visit.Game.Until(() => Carried() is not null && cache.GetItemIconByID(1403) is not null);
        var green = cache.GetItemIconByID(1403);

        Design("""{ "id": 99, "name": "Leaf" }""", """ "Leaf": 1, "Lampwort": 1 """);
        Change("items.json", "Grows where somebody once waited.", "Grows where somebody waits.");
        OwnRealm.ReloadDefinitions(folder);
        await visit.Game.Until(() => cache.GetItemTemplateByID(99) is not null && cache.LoadCraftingRecipe(99)?.itemsReq.Count == 2);
        // The item already in the bag must show the new text without being given again.
        await visit.Game.Until(() => Carried()?.tooltip == "Grows where somebody waits.");

        // Leaf is gone but the recipe still needs it, so the reload is refused with the file and
        // the place in the list. The realm must still accept the next reload.
        Design("", """ "Leaf": 1 """);
        var fault = Assert.Throws<InvalidDataException>(() => OwnRealm.ReloadDefinitions(folder));
        Assert.Equal("features/tea, recipes 1: Tea speaks of \"Leaf\", which is not in items.json.", fault.Message);

        Design("", """ "Lampwort": 1 """);
        // The colour in which all herbs are drawn.
        Change("icons.json", "#8CCB7E", "#CB7E8C");
        OwnRealm.ReloadDefinitions(folder);
        await visit.Game.Until(() => cache.GetItemTemplateByID(99) is null && cache.LoadCraftingRecipe(99)!.itemsReq.Count == 1);
        // The icon may be missing while the new one is on its way, so null does not count as a
        // change.
        await visit.Game.Until(() => cache.GetItemIconByID(1403) is { } pink && pink != green);
    });

    [Fact]
    public void A_server_of_another_version_is_named_and_play_goes_on() => Start(async game =>
    {
        // Set before the first wait in body. The popup must appear and can be closed, and the
        // items must arrive all the same.
        OwnRealm.Switches.DefinitionVersion = "10.13.1";
        await game.Until(() => UISelvaneDialogPopupManager.Instance is { IsVisible: true });
        var popup = UISelvaneDialogPopupManager.Instance!;
        Assert.NotNull(popup.uiDialogPopupDocument!.Panel);
        Assert.True(popup.HideDialogPopup());
        await game.Until(() => SelvanePrefabManager.Instance!.GetCountItems() == Count("items"));
    }, everything: false);
}

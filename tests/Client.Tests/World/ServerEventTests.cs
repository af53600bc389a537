/*
 * Checks the way from a server message to the events that the interface listens to: reports, chat,
 * changed properties and festivals. Most tests let the realm send something, wait until the client
 * has raised an event, and compare its name and arguments; the last hands its answer to the client
 * directly. Messages arrive some frames after they are sent, so every such step waits for a first
 * event before it compares.
 */
using Selvane;

namespace Tests.World;

/// <summary>What the server reports becomes what the player reads.</summary>
public class ServerEventTests
{
    /// <summary>All events that the report of one code raises, in their order: "NAME: first argument, second …".</summary>
    static async Task<string[]> Report(Visit visit, List<string> told, string kind, string code, int number, string text)
    {
        // Emptied before sending, so that what is found afterwards belongs to this report alone.
        told.Clear();
        visit.InRealm(_ => visit.Guest.Report(kind, code, number, text));
        await visit.Game.Until(() => told.Count > 0);
        // One report may raise several events. The further frames let those after the first come
        // in, and would also show one too many.
        await visit.Game.Frames(3);
        return [.. told];
    }

    /// <summary>
    /// Codes that depend on the reader are sent twice: the visitor is Ann, so a duel lost by her
    /// brings "Defeat!", while one lost by Bob just stops the timer. An unknown code that begins
    /// with "Guild" gets a general sentence as an error and an empty announcement as a general
    /// event. An unknown requirement is shown as its own code.
    /// </summary>
    [Fact]
    public void Every_report_is_told_in_its_own_words() => Visit.ToTheYard(async visit =>
    {
        var told = new List<string>();
        // Listens to all the names a report may raise and writes them into one list, so the order
        // between different events is compared too.
        foreach (var name in new[] { EVENTS.ANNOUNCEMENT, EVENTS.ERROR_MESSAGE, EVENTS.CHAT_MSG_SYSTEM,
            EVENTS.TimerStart, EVENTS.TimerStop, "GUILD_FX" })
            SelvaneEventSystem.RegisterEvent(name, data => told.Add($"{name}: {string.Join("|", data.eventArgs)}"));
        // Names are looked up by the number in the report: 7 becomes "Swords" and 9 "Brass key".
        // The number 1000 has no definition and leaves the name blank.
        var definitions = SelvanePrefabManager.Instance!.prefabsdatadata;
        definitions.skills[7] = new() { id = 7, skillname = "Swords" };
        definitions.items[9] = new() { templateId = 9, name = "Brass key" };

        (string Kind, string Code, int Number, string Text, string[] Told)[] reports =
        [
            ("general_event", "DuelCountdown", 3, "", ["ANNOUNCEMENT: Duel starts in 3..."]),
            ("general_event", "DuelStart", 10, "", ["TimerStart: 10", "ANNOUNCEMENT: Fight!"]),
            ("general_event", "DuelVictory", 0, "Ann,Bob",
                ["CHAT_MSG_SYSTEM: Ann has defeated Bob in a duel|System|", "TimerStop: ", "ANNOUNCEMENT: Victory!"]),
            ("general_event", "DuelVictory", 0, "Bob,Ann", ["CHAT_MSG_SYSTEM: Bob has defeated Ann in a duel|System|"]),
            ("general_event", "DuelDefeat", 0, "Ann", ["TimerStop: ", "ANNOUNCEMENT: Defeat!"]),
            ("general_event", "DuelDefeat", 0, "Bob", ["TimerStop: "]),
            ("general_event", "GuildMemberJoined", 0, "Bob", ["CHAT_MSG_SYSTEM: Bob has joined the Guild.|System|", "ANNOUNCEMENT: "]),
            ("general_event", "GuildMasterNoLeave", 0, "", ["ERROR_MESSAGE: Guild Master can't leave Guild.|System|", "ANNOUNCEMENT: "]),
            ("general_event", "GuildDungeonCleared", 1, "3:12", ["GUILD_FX: GuildDungeonCleared", "ANNOUNCEMENT: Guild dungeon cleared in 3:12 — Hard unlocked!"]),
            ("general_event", "GuildDungeonCleared", 0, "3:12", ["GUILD_FX: GuildDungeonCleared", "ANNOUNCEMENT: Guild dungeon cleared in 3:12!"]),
            ("general_event", "GuildDungeonLaunched", 0, "", ["ANNOUNCEMENT: The guild dungeon has begun!"]),
            ("general_event", "GuildSomethingNew", 0, "", ["ANNOUNCEMENT: "]),
            ("error_event", "InventoryFull", 0, "", ["ERROR_MESSAGE: Your Inventory is full"]),
            ("error_event", "EquipFailItemUnique", 0, "", ["ERROR_MESSAGE: You can wear only one of these at a time"]),
            ("error_event", "EquipMissing", 0, "Axe", ["ERROR_MESSAGE: Requires a Axe equipped"]),
            ("error_event", "EquipMissing", 0, "axe", ["ERROR_MESSAGE: Requires an axe equipped"]),
            ("error_event", "SkillLevelTooLow", 7, "12", ["ERROR_MESSAGE: Requires level 12 Swords"]),
            ("error_event", "SkillLevelTooLow", 7, "0", ["ERROR_MESSAGE: Requires Skill: Swords"]),
            ("error_event", "SkillAlreadyKnown", 7, "", ["ERROR_MESSAGE: You already know the Swords Skill"]),
            ("error_event", "MissingItem", 9, "", ["ERROR_MESSAGE: Missing Item Brass key"]),
            ("error_event", "MissingItem", 1000, "", ["ERROR_MESSAGE: Missing Item "]),
            ("error_event", "ErrorNoEquipSlot", 0, "[Back]{val}", ["ERROR_MESSAGE: Slot does not exist: [Back]{val}"]),
            ("error_event", "GuildMasterNoLeave", 0, "Ann", ["ERROR_MESSAGE: Guild Master can't leave Guild Ann"]),
            ("error_event", "GuildCraftTierLow", 4, "", ["ERROR_MESSAGE: That recipe needs guild Exam 4."]),
            ("error_event", "GuildSomethingNew", 0, "", ["ERROR_MESSAGE: That Ashram action couldn't be completed."]),
            ("error_event", "Oops", 0, "", ["ERROR_MESSAGE: "]),
            ("requirement_failed_event", "RequirementResultWrongRace", 0, "", ["ERROR_MESSAGE: You do not meet the requirements"]),
            ("requirement_failed_event", "TooEarly", 0, "", ["ERROR_MESSAGE: TooEarly"]),
        ];
        // Runs in one visit, one report after the other, since they share the list.
        foreach (var (kind, code, number, text, expected) in reports)
            Assert.Equal(expected, await Report(visit, told, kind, code, number, text));
    });

    /// <summary>
    /// The channel number chooses the event. -10, -2, 0 and 2 have their own, while -3 and 4 go to
    /// CHAT_MSG_SAY with the speaker, the channel and the speaker's id. On channel 4 a sentence
    /// about the group ends in a full stop, replacing "!" where there is one; the same words in
    /// another order are left as they are.
    /// </summary>
    [Fact]
    public void Each_channel_of_the_chat_reaches_its_own_listeners() => Visit.ToTheYard(async visit =>
    {
        string[] names = [EVENTS.PVP_MESSAGE, EVENTS.ADMIN_MESSAGE, EVENTS.CHAT_MSG_SERVER, EVENTS.CHAT_MSG_SYSTEM, EVENTS.CHAT_MSG_SAY];
        visit.Listen(names);
        (int Channel, string Text, string Name, string[] Arguments)[] lines =
        [
            (-10, "Fight!", EVENTS.PVP_MESSAGE, ["Fight!", "Admin", ""]),
            (-2, "Hear me", EVENTS.ADMIN_MESSAGE, ["Hear me", "Admin", ""]),
            (0, "Welcome", EVENTS.CHAT_MSG_SERVER, ["Welcome"]),
            (2, "Saved", EVENTS.CHAT_MSG_SYSTEM, ["Saved", "System", ""]),
            (-3, "Hello", EVENTS.CHAT_MSG_SAY, ["Hello", "Oren", "-3", "0000000000000005"]),
            (4, "Bob has joined the group!", EVENTS.CHAT_MSG_SAY, ["Bob has joined the group.", "Oren", "4", "0000000000000005"]),
            (4, "You have invited Bob to your group", EVENTS.CHAT_MSG_SAY, ["You have invited Bob to your group.", "Oren", "4", "0000000000000005"]),
            (4, "to your group: You have invited", EVENTS.CHAT_MSG_SAY, ["to your group: You have invited", "Oren", "4", "0000000000000005"]),
        ];
        foreach (var (channel, text, name, arguments) in lines)
        {
            // Spoken by a creature with id 5, which comes out as sixteen digits in the last
            // argument.
            visit.InRealm(world =>
                world.Home.TellAll(new Realm.Creature(5, "Oren", "").Say(Realm.MessageType.Chat).Text("Oren").Int(channel).Text(text)));
            string?[][] told = [];
            // The result is kept inside the condition because Told hands over what has gathered
            // and starts anew. CHAT_MSG_SAY comes four times in this loop, and a single line is
            // expected each time.
            await visit.Game.Until(() => (told = visit.Told(name)).Length > 0);
            Assert.Equal(arguments, Assert.Single(told));
        }
    });

    [Fact]
    public void Changed_properties_are_told_of_the_target_the_player_and_anybody() => Visit.ToTheYard(async visit =>
    {
        visit.Listen("PROPERTY_mood");
        // The player is made their own target, so one change has to be told in all three ways.
        visit.World.TargetId = visit.Player.Oid;
        visit.InRealm(world => world.Home.TellAll(visit.Guest.Say(Realm.MessageType.Properties).Values(new Realm.Properties { ["mood"] = 3 })));
        string?[][] told = [];
        await visit.Game.Until(() => (told = visit.Told("PROPERTY_mood")).Length > 0);
        // The order matters: target, then player, then anybody, and the last alone names whom it
        // concerns by id.
        Assert.Equal([["target"], ["player"], ["any", $"{visit.Player.Oid}"]], told);
        Assert.Equal(3, (int)visit.Player.GetProperty("mood"));
    });

    [Fact]
    public void Festivals_are_listed_with_their_emblems() => Visit.ToTheYard(async visit =>
    {
        // The festival was started in the realm before the visit, so its list comes with the
        // arrival.
        await visit.Game.Until(() => SelvaneGlobalEvents.Instance!.List.Count == 1);
        // So that its own event is not taken for the next list's.
        await visit.Game.Frames(2);
        visit.Listen(EVENTS.GLOABL_EVENTS_UPDATE);
        // Anything but exactly one festival yields the default pair and fails the comparison.
        Assert.Equal((1, "Night of a Thousand Lamps"), SelvaneGlobalEvents.Instance!.List is [var lamps] ? (lamps.id, lamps.name) : default);
        // Its definition was asked for on that occasion.
        await visit.Game.Until(() => SelvanePrefabManager.Instance!.LoadGlobalEventsData(1)?.iconPath is { Length: > 0 });

        // An empty list from the realm must clear the client's list, not be passed over as no
        // news.
        visit.InRealm(world => world.Get<Realm.Events>().Running = []);
        await visit.Game.Until(() => visit.Told(EVENTS.GLOABL_EVENTS_UPDATE).Length == 1);
        Assert.Empty(SelvaneGlobalEvents.Instance!.List);
    }, prepare: world => world.Get<Realm.Events>().SetRunning(1, on: true));

    /// <summary>
    /// An answer with "all" false is a part: it may remove entries and must lead to a further
    /// request.
    /// </summary>
    [Fact]
    public void An_incomplete_answer_about_festivals_is_taken_and_the_rest_is_asked_for() => Visit.ToTheYard(async visit =>
    {
        var cache = SelvanePrefabManager.Instance!;
        foreach (var id in new[] { 3, 5, 7 }) cache.SaveGlobalEvent(new() { id = id });
        visit.Listen(EVENTS.GLOABL_EVENTS_ICON);
        // Remembered before the answer is handled, to notice a later reload by its growing number.
        var complete = cache.reloaded;
        // The empty piece between the two semicolons must do no harm: 3 and 7 are removed and 5
        // stays.
        SelvaneGlobalEvents.Instance!.HandleGlobalEventsData(new() { ["num"] = 0, ["all"] = false, ["toRemove"] = "3;;7" });
        // Looks at these three ids alone, since the cache may hold other festivals as well.
        Assert.Equal([5], cache.GetGlobalEventPrefabData().Select(known => known.id).Where(id => id is 3 or 5 or 7));
        // The icons are told of first, and the rest counts as loaded when the number has grown.
        await visit.Game.Until(() => visit.Told(EVENTS.GLOABL_EVENTS_ICON).Length > 0);
        await visit.Game.Until(() => cache.reloaded > complete);
    });
}

/*
 * Runs the guards as xUnit tests, from two sides. The classes under GuardTests hand a new guard to
 * Pass, which plays the game in one set-up and fails with the list of faults. PlantedGuardTests
 * turns this round: it adds a window that is wrong on purpose and fails unless the guard names it.
 * A new guard needs both, since a clean run alone does not show that it can catch anything.
 */
using Qel;
using static Tests.Guards.Planted;

namespace Tests.Guards;

/// <summary>Every guard has a class of its own, since a class is what a core takes: these tests are the longest of all.</summary>
[Long]
public abstract class GuardTests
{
    public static TheoryData<string> Setups => [.. Setup.Names];

    /// <summary>
    /// Expects a guard that has not run yet: faults gather in the instance and Run does not clear
    /// them, so a second run would report those of the first again. Without planted types, every
    /// window is a suspect.
    /// </summary>
    protected static void Pass(Guard guard, string ui)
    {
        var faults = guard.Run(ui);
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }
}

public class InAndOutGuardTests : GuardTests
{
    [Theory, MemberData(nameof(Setups))]
    public void Every_window_gives_the_game_back_however_it_is_left(string ui) => Pass(new InAndOut(), ui);
}

public class SecondCharacterGuardTests : GuardTests
{
    [Theory, MemberData(nameof(Setups))]
    public void Nothing_of_one_character_shows_to_the_next(string ui) => Pass(new SecondCharacter(), ui);
}

public class HostileNamesGuardTests : GuardTests
{
    [Theory, MemberData(nameof(Setups))]
    public void No_label_reads_the_tags_of_another_player(string ui)
    {
        var guard = new HostileNames();
        Pass(guard, ui);
        // Read after the run, since the guard sets it while it looks. In "game" a run that met no
        // hostile text fails even without faults, as it has proved nothing; "canvas" passes with
        // HasMetOne still false.
        Assert.True(guard.HasMetOne || ui != "game");
    }
}

public class ColouredGuildsGuardTests : GuardTests
{
    [Theory, MemberData(nameof(Setups))]
    public void No_label_spells_out_the_colour_of_a_guild(string ui) => Pass(new ColouredGuilds(), ui);
}

public class CountsOfOneGuardTests : GuardTests
{
    [Fact]
    public void No_window_speaks_of_one_as_of_several() => Pass(new CountsOfOne(), "game");
}

public class RefusedDealsGuardTests : GuardTests
{
    [Fact]
    public void No_window_celebrates_what_was_refused() => Pass(new RefusedDeals(), "game");
}

public class PromisesGuardTests : GuardTests
{
    [Fact]
    public void The_realm_keeps_what_cards_and_bestiary_promise() => Pass(new Promises(), "game");
}

public class BrokenRepliesGuardTests : GuardTests
{
    /// <summary>
    /// One line is the limit that Delivery sets: a single warning passes, and two become the fault
    /// "2 lines are logged".
    /// </summary>
    [Theory, MemberData(nameof(Setups))]
    public void A_broken_reply_costs_at_most_one_line(string ui) => Pass(new BrokenReplies(), ui);
}

public class NamesGuardTests : GuardTests
{
    [Theory, MemberData(nameof(Setups))]
    public void Every_element_is_found_and_every_class_of_the_kit_has_a_rule(string ui) => Pass(new Names(), ui);
}

public class ClosedWindowGuardTests : GuardTests
{
    [Theory, MemberData(nameof(Setups))]
    public void Entering_the_world_builds_no_closed_window(string ui) => Pass(new Start(), ui);
}

[Long]
public class PlantedGuardTests
{
    /// <summary>
    /// Each row gives a guard, the window planted for it and pieces of the faults it must report.
    /// The pieces are matched word for word against the guards' messages, so rewording a message
    /// breaks its row. For WiresTwice, InAndOut counts one handler more after the second round than
    /// after the first, and "WiresTwice has 1 more" is the beginning of its message.
    /// </summary>
    [Theory]
    [InlineData(typeof(InAndOut), typeof(HidesTheHud), "HidesTheHud keeps the HUD hidden")]
    [InlineData(typeof(InAndOut), typeof(WiresTwice), "WiresTwice has 1 more")]
    [InlineData(typeof(InAndOut), typeof(LeavesATimer), "LeavesATimer has 1 more")]
    [InlineData(typeof(InAndOut), typeof(KeepsTheKeys), "KeepsTheKeys keeps the keyboard")]
    [InlineData(typeof(InAndOut), typeof(PollsKeys), "PollsKeys takes an Escape", "PollsKeys opens when J is typed")]
    [InlineData(typeof(SecondCharacter), typeof(RemembersTheFirst), "(RemembersTheFirst) shows \"Quixana\"")]
    [InlineData(typeof(SecondCharacter), typeof(StaysSubscribed), "StaysSubscribed is gone, and Translations.Changed still calls it")]
    [InlineData(typeof(HostileNames), typeof(ReadsTags), "(ReadsTags) reads another player's tags")]
    [InlineData(typeof(CountsOfOne), typeof(CountsInPlurals), "says \"1 new notes\"")]
    [InlineData(typeof(RefusedDeals), typeof(CelebratesAtOnce), "CelebratesAtOnce celebrates what was refused")]
    [InlineData(typeof(BrokenReplies), typeof(BelievesReplies), "InvalidCastException escapes", "reads on without end", "2 lines are logged")]
    [InlineData(typeof(Names), typeof(MissesNames), "no Button \"finnish\"", "\"k-b--gold\", which has no rule")]
    [InlineData(typeof(Interruptions), typeof(SpendsOnAKey), "a trade, when another window's key comes in between, turns")]
    [InlineData(typeof(Start), typeof(BuildsAtOnce), "BuildsAtOnce is built")]
    [InlineData(typeof(Start), typeof(PollsKeys), "PollsKeys works in every frame")]
    public void A_guard_finds_the_fault_that_was_put_there_for_it(Type guard, Type planted, params string[] expected)
    {
        // Activator gets nothing but the type, so a guard in these rows needs a public constructor
        // without parameters. The planted type also narrows Suspects to that window, which spares
        // the walk through the others.
        var faults = string.Join('\n', ((Guard)Activator.CreateInstance(guard)!).Run("game", planted));
        // Further faults do no harm here; only a missing one fails the test.
        Assert.All(expected, fault => Assert.Contains(fault, faults));
    }
}

/// <summary>A class for each set-up, since these are the longest of the longest.</summary>
public abstract class InterruptionsGuardTests(string ui) : GuardTests
{
    /// <summary>
    /// Names leaves out the two covers, so of the ten entries in the guard's table eight run in
    /// each set-up.
    /// </summary>
    public static TheoryData<string> Seconds => [.. Interruptions.Names];

    [Theory, MemberData(nameof(Seconds))]
    public void What_comes_in_between_costs_nothing(string second) => Pass(new Interruptions(second), ui);
}

public class GameInterruptionsTests() : InterruptionsGuardTests("game")
{
    public static TheoryData<string> Covers => [.. Interruptions.Covers];

    /// <summary>
    /// These two come on top of the eight inherited ones, and only here, because only the game's
    /// own windows fill the screen.
    /// </summary>
    [Theory, MemberData(nameof(Covers))]
    public void What_lies_behind_another_window_is_found_as_it_was_left(string cover) => Pass(new Interruptions(cover), "game");
}

public class CanvasInterruptionsTests() : InterruptionsGuardTests("canvas");
public class DocumentInterruptionsTests() : InterruptionsGuardTests("documents");

/*
 * Tests the test harness itself. The first test shows that a refusal or an exception in the realm
 * reaches the caller of Visit as a failure. The second runs Play twice and shows that static
 * fields changed in one run are back at their start in the next.
 */
using Realm;
using Selvane;

namespace Tests;

/// <summary>What every other test relies on.</summary>
public class FixtureTests
{
    [Theory]
    [InlineData("test.UNKNOWN", "test.UNKNOWN")]
    [InlineData("test.STUMBLE", "A stone in the way")]
    public void What_the_realm_refuses_or_fails_at_fails_the_test_even_in_its_last_frame(string request, string said)
    {
        // The body ends right after sending, so the answer comes only when the test is otherwise
        // over. Getting Clumsy first brings its handler into this world; the other request has
        // none.
        var failure = Assert.Throws<InvalidOperationException>(() => Visit.ToTheYard(visit =>
        {
            visit.InRealm(world => world.Get<Clumsy>());
            NetworkAPI.SendExtensionMessage(0, false, request, []);
            return Task.CompletedTask;
        }));
        Assert.Contains(said, failure.Message);
    }

    [Fact]
    public void No_static_field_carries_anything_into_the_next_test()
    {
        // The first run leaves values behind, and the second fails if it meets them.
        for (var run = 0; run < 2; run++)
        {
            Play(game =>
            {
                Assert.Equal((0, 0, 0), (Ledger.Lines.Count, Tally.Count, Bank.Visits));
                // Clerk takes its list from Ledger, so after a reset both must again share one
                // list and not hold two empty ones.
                Assert.Same(Ledger.Lines, Clerk.Lines);
                Ledger.Lines.Add("left over");
                Tally.Count = Bank.Visits = 1;
                return Task.CompletedTask;
            }, new() { Screen = ScreenKind.None, Assemblies = [typeof(FixtureTests).Assembly] });
        }
    }

    sealed class Clumsy(Realm.World world) : Feature(world)
    {
        [Request("test.STUMBLE")]
        static void Stumble(Player player, Realm.Properties values) => throw new InvalidOperationException("A stone in the way");
    }

    static class Clerk
    {
        public static readonly List<string> Lines = Fetch();

        static List<string> Fetch() => Ledger.Lines;
    }

    static class Ledger
    {
        public static readonly List<string> Lines = [];
    }

    static class Tally
    {
        public static int Count;
    }

    /// <summary>
    /// Each closed generic type has statics of its own: Bank.Visits is the field of
    /// Counter&lt;Bank&gt;, which a reset looking only at plain classes would miss.
    /// </summary>
    class Counter<T>
    {
        public static int Visits;
    }

    sealed class Bank : Counter<Bank>;
}

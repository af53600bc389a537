using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// A boss's great blow over a line that takes its time: whoever has run out of the mark when he sees it fall must not be hurt, and whoever stands in it
/// must.
/// </summary>
static class MarkBench
{
    const int Blows = 6;

    [Measures("marks")]
    public static void Run()
    {
        foreach (var delay in (string[])["0", "100", "200"]) Play(delay);
    }

    /// <param name="delay">There and back, in milliseconds.</param>
    [Measures("marks-after", IsPart = true)]
    public static void Play(string delay)
    {
        Log.Output = null;
        Visit.ToTheWorld(visit => Clock.KeepPaceWith(Fight(visit, delay)), new() { Touch = true });
    }

    static async Task Fight(Visit visit, string delay)
    {
        // What falls on the player's own ground: its radius, and the seconds until then.
        const float Radius = 4, Length = 2;
        // He sets out so late that he has just left it.
        const float SetsOutBefore = 1.05f;
        var game = visit.Game;
        await visit.Settle();
        await visit.Try("level 100");
        // The gate shelters.
        await visit.Try("go Yard Market");
        await visit.Summon("Vuded Colossus", new(0, 0, 12));
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(int.Parse(delay));
        visit.Listen(EVENTS.COMBAT_EVENT);
        foreach (var runs in (bool[])[true, false])
        {
            var hits = 0;
            List<string> margins = [];
            for (var blow = 0; blow < Blows; blow++)
            {
                await game.Seconds(3);
                var middle = visit.Player.Position;
                var seen = Scenes.FindComponents<FoeArea>().ToHashSet();
                await visit.Try("announce");
                await game.Until(() => Scenes.FindComponents<FoeArea>().Any(mark => !seen.Contains(mark)));
                var falls = Clock.Time + Length;
                var isVault = Scenes.FindComponents<FoeArea>().Any(mark => !seen.Contains(mark) && (mark.Object.Position - middle).Flat.Length < 0.5f);
                if (!isVault)
                {
                    blow--;
                    continue;
                }
                var wounds = Wounds();
                await game.Until(() => Clock.Time >= falls - SetsOutBefore);
                if (runs) _ = game.Hold(blow % 2 == 0 ? Key.D : Key.A, SetsOutBefore + 0.4);
                await game.Until(() => Clock.Time >= falls);
                margins.Add($"{(visit.Player.Position - middle).Flat.Length - Radius:+0.0;-0.0}");
                await game.Seconds(1);
                if (Wounds() > wounds) hits++;
            }
            Console.WriteLine($"{delay,4} ms, {(runs ? "runs out" : "stands")}: hurt by {hits} of {Blows}; metres from the rim when it fell: {string.Join(" ", margins)}");
        }

        // Whoever has been hit strikes back, and is struck by other blows as well.
        int Wounds() => visit.Told(EVENTS.COMBAT_EVENT)
            .Count(static args => args[0]?.StartsWith("CombatDamage", StringComparison.Ordinal) is true && args.Contains("8513"));
    }
}

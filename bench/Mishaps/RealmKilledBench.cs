/*
 * Run hosts a realm and a client without a screen in one temporary folder and leaves the game to
 * Live. A round there enters the world, compares Ann's belongings with the text kept from the
 * round before, adds gifts, keeps the new text, begins a trade or a map change and kills the realm
 * in the midst of it. The realm is started again before the next round enters. The last round
 * returns while it still runs, so Run kills it before deleting the folder.
 */
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// A realm that was started by hand is killed again and again, in the middle of a trade and while a map loads. The player is told in words, logs in
/// at the same place as soon as it is back, and owns what he had.
/// </summary>
static class RealmKilledBench
{
    /// <summary>
    /// Six kills take seven visits: the loop includes this number, and its last pass just checks
    /// what the sixth kill left.
    /// </summary>
    const int Times = 6;

    [Measures("realm-killed")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-realm-killed-").FullName;
        using var realm = new HostedRealm(Path.Combine(folder, "realm"));
        realm.Start();
        var options = Visit.AtTheLogin() with { Screen = ScreenKind.None, DataFolder = Path.Combine(folder, "client") };
        Game.Play(game => Clock.KeepPaceWith(Live(game, realm)),
            options with { ContentFolder = realm.Content(options.ContentFolder, Path.Combine(folder, "content")) });
        realm.Kill();
        Directory.Delete(folder, recursive: true);
    }

    static async Task Live(Game game, HostedRealm realm)
    {
        game.Expect("");
        var before = "";
        await HostedRealm.Register(game, "Ann");
        for (var time = 0; time <= Times; time++)
        {
            var visit = await HostedRealm.Enter(game, "Ann");
            if (before.Length > 0)
                Console.WriteLine(Owned(visit) == before ? $"  and has all of it: {before}" : $"  but had {before} and has {Owned(visit)}");
            if (time == Times) return;

            realm.Say("try Ann give Verida 100");
            realm.Say("try Ann give Lampwort 3");
            var gifts = visit.CountOf("Lampwort");
            await game.Until(() => visit.CountOf("Lampwort") > gifts);
            // Noted once the Lampwort has arrived and before the trade or journey begins, so the
            // next visit is held to what Ann had before the kill.
            before = Owned(visit);
            var isTrade = time % 2 == 0;
            if (isTrade)
            {
                realm.Say("try Ann as Ana trade");
                await game.Until(() => QelOverlay.IsAsking);
                await visit.Agree();
                await game.Until(() => SelvaneTrade.Instance!.TheirOffers[0] is not null);
            }
            else
            {
                // The goal is the map she is not in, as going to the present one might load
                // nothing and leave the wait below hanging.
                realm.Say($"try Ann go {(Scenes.Active.Name == "Yard" ? "Qel_MainWorld" : "Yard")}");
                await game.Until(() => visit.World.SceneInLoading);
            }
            realm.Kill();
            var start = Clock.UnscaledTime;
            await game.Until(static () => Scenes.Active.Name == "Login" && Visit.WordAtTheLogin is { Length: > 0 }, seconds: 60);
            Console.WriteLine($"killed {(isTrade ? "in a trade" : "while a map loads")}: after {Clock.UnscaledTime - start:0} s the player reads \"{Visit.WordAtTheLogin}\"");
            realm.Start();
            await game.Seconds(1);
            await game.Press(Key.Escape);
            await game.Seconds(1);
        }
    }

    /// <summary>
    /// Compared as text, so the items are sorted to make their places in the bags irrelevant.
    /// Stacks still count: "3 Lampwort, 3 Lampwort" differs from "6 Lampwort".
    /// </summary>
    static string Owned(Visit visit) =>
        $"{visit.Purse()} Verida, {string.Join(", ", visit.Inventory.CarriedItems.Select(static item => $"{item.count} {item.name}").Order())}";
}

/*
 * Each pair of a user interface and a place is played in a process of its own, which prints one
 * line. Player brings the game to the place, takes the realm away, waits for a word at the login,
 * brings the realm back and logs in again. What it sees goes through tell into the story that Play
 * prints at the end.
 */
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// The realm is gone from one moment to the next, wherever the player is: at the login, in the hall, on the loading screen, in a trade. He is told
/// in words, and once it is back he logs in again with all that he had.
/// </summary>
static class LostLineBench
{
    /// <summary>
    /// Live handles the first three itself and leaves the rest to GoTo. "world" has no case there,
    /// since the visit already stands in the world.
    /// </summary>
    static readonly string[] places = ["login", "hall", "door", "loading", "world", "trade", "auction", "dungeon"];

    [Measures("lost-line")]
    public static void Run()
    {
        foreach (var ui in Setup.Names)
            foreach (var place in places) Run(ui, place);
    }

    [Measures("lost-line-in", IsPart = true)]
    public static void Run(string ui, string place)
    {
        // The output isn't redirected, so the child's line goes straight to the console. Waiting
        // for its end keeps the lines in the order of the loops.
        using var child = System.Diagnostics.Process.Start(Environment.ProcessPath!, ["lost-line-at", ui, place]);
        child.WaitForExit();
    }

    [Measures("lost-line-at", IsPart = true)]
    public static void Play(string ui, string place)
    {
        Log.Output = null;
        var story = "";
        try
        {
            Game.Play(async game =>
            {
                game.Expect("");
                await new Player(game, ui, what => story += what).Live(place);
            }, Visit.AtTheLogin(ui) with { Screen = ScreenKind.None });
        }
        catch (Exception exception)
        {
            // The story so far is kept and the exception added to it, so a place where the game
            // breaks off still gets its line and shows how far it came.
            story += $"  {exception.GetType().Name}: {exception.Message.Split('\n')[0]}";
        }
        Console.WriteLine($"{ui,9} {place,8}  {story}");
    }

    sealed class Player(Game game, string ui, Action<string> tell)
    {
        public async Task Live(string place)
        {
            Visit? visit = null;
            if (place == "login")
            {
                await AtTheForm();
                await PressLogin();
                // Short enough to take the realm away while the login may still be under way; the
                // 0.4 s at the door do the same for the way into the world.
                await game.Seconds(0.3);
            }
            else
            {
                visit = await Visit.Begin(game, new() { WithLoadingScreen = ui == "game" && (place is "loading" or "door") });
                await visit.Answered();
                if (place is "hall" or "door")
                {
                    NetworkAPI.SendLogoutMessage();
                    await game.Until(static () => Scenes.Active.Name == "CharacterSelection");
                    await game.Seconds(3);
                    if (place == "door")
                    {
                        visit.Me.EnterGameWorld(visit.Me.CharacterEntries[0].CharacterId);
                        await game.Seconds(0.4);
                    }
                }
                else await GoTo(place, visit);
            }
            var start = Clock.UnscaledTime;
            // Noted before the realm goes, because the player is in another scene by the time he
            // is told.
            var scene = Scenes.Active.Name;
            Visit.KillTheRealm();
            var word = await Clock.KeepPaceWith(Word());
            tell($"in {scene}; after {Clock.UnscaledTime - start:0.0} s: \"{word}\" in {Scenes.Active.Name}");
            await game.Seconds(2);
            Visit.BringTheRealmBack();
            await game.Press(Key.Escape);
            await game.Seconds(1);
            // Escape should have closed the message. Whatever is still there a second later is
            // reported, and the login is tried all the same.
            if (Visit.WordAtTheLogin is { } left) tell($"  STILL \"{left}\"");
            await LogIn();
            tell("  logged in again");
        }

        async Task GoTo(string place, Visit visit)
        {
            switch (place)
            {
                case "loading":
                    visit.InRealm(world => world.Try(visit.Guest, "go Qel_MainWorld"));
                    // Waits only for the loading to begin, so that the realm goes in the middle of
                    // it.
                    await game.Until(() => visit.World.SceneInLoading);
                    break;
                // The first two cases are bound to their interface and have to stand before the
                // bare "trade", which takes what is left.
                case "trade" when ui == "game": await visit.TradingWithAna(); break;
                case "trade" when ui == "canvas": await visit.TradeWithAna(); break;
                case "trade": await visit.TradeWithAnaInDocuments(); break;
                case "auction":
                    visit.InRealm(static world => world.Inhabit<Realm.Auctions>());
                    if (ui == "canvas") await visit.DealWith("Padu", "Auction");
                    else if (ui == "documents") await visit.DealInDocuments("Padu", "Auction");
                    else
                    {
                        await visit.Address("Padu");
                        await visit.Reply("Auction");
                    }
                    await game.Seconds(1);
                    break;
                case "dungeon":
                    await visit.Try("level 40");
                    visit.InRealm(world => world.Try(visit.Guest, "run halls vuded"));
                    await game.Until(static () => Scenes.Active.Name == "Qel_VudedDungeon" && GameWindow.IsWorldReady);
                    break;
            }
        }

        /// <summary>
        /// Looks once a frame, for up to 120 seconds of the game's clock. Empty texts and those
        /// ending in "..." are passed over as mere progress: "Please wait..." is not an answer,
        /// "The realm is gone." would be. Without one it returns "NOTHING" instead of throwing, so
        /// the way back is still tried.
        /// </summary>
        async Task<string> Word()
        {
            for (var end = Clock.UnscaledTime + 120; Clock.UnscaledTime < end; await game.Frames())
                if (Visit.WordAtTheLogin is { Length: > 0 } word && !word.EndsWith("...", StringComparison.Ordinal)) return word;
            return "NOTHING";
        }

        async Task AtTheForm()
        {
            if (ui == "canvas") await CanvasLogin.Begin(game);
            else await LoginVisit.Begin(game);
        }

        async Task LogIn()
        {
            await AtTheForm();
            await PressLogin();
            await game.Until(static () => Scenes.Active.Name == "CharacterSelection");
        }

        /// <summary>
        /// Needs the login form to be open, so AtTheForm comes first. The canvas has its button
        /// clicked, the other interfaces take the Return key.
        /// </summary>
        async Task PressLogin()
        {
            if (ui == "canvas") await (await CanvasLogin.Begin(game)).Click("Enter");
            else await game.Press(Key.Return);
        }
    }
}

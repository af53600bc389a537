/*
 * Checks the loading screen by sending it the events that report progress and reading its labels.
 * Tell dispatches an event and lets three frames pass, so that the labels can be read right after
 * it; Count wraps it for progress updates. Each test starts from the login form, since this screen
 * takes the form's place and has to give it back.
 */
using Qel;
using Selvane;

namespace Tests.Logins;

/// <summary>The screen that stands in the login's place while definitions are fetched.</summary>
public class DefinitionScreenTests
{
    static Task Tell(LoginVisit login, string name, params string[] words)
    {
        SelvaneEventSystem.DispatchEvent(name, words);
        return login.Game.Frames(3);
    }

    /// <summary>
    /// Takes objects so that a test can also send words that are no numbers.
    /// </summary>
    static Task Count(LoginVisit login, object loaded, object total) => Tell(login, EVENTS.LOADING_PREFAB_UPDATE, $"{loaded}", $"{total}");

    /// <summary>
    /// A verification needs both a stored flag of 1 and enough files at once: 20 of 100 suffice, 10
    /// do not. With the flag at 0, the same 20 are a download. A full count lights step 3.
    /// </summary>
    [Theory]
    [InlineData(0, 20, "DOWNLOADING GAME DATA", "Downloading file 20 of 100…", 2)]
    [InlineData(1, 10, "DOWNLOADING GAME DATA", "Downloading file 10 of 100…", 2)]
    [InlineData(1, 20, "VERIFYING GAME FILES", "Checking file 20 of 100…", 2)]
    [InlineData(1, 100, "VERIFYING GAME FILES", "Verification complete.", 3)]
    public void It_tells_a_download_from_a_verification(int wasReady, int loaded, string title, string status, int step) =>
        LoginVisit.ToTheForm(async login =>
        {
            Assert.Equal(1, Preferences.GetInt("qel_vellumar_ready"));
            Preferences.Set("qel_vellumar_ready", wasReady);
            await Count(login, loaded, 100);
            // An unreadable count must leave the texts of the last good one standing.
            await Count(login, "many", "");
            Assert.Equal((title, status, false), (login.Text("qel_prefabTitle"), login.Text("qel_prefabStatus"), login.Shows("loginButton")));
            Assert.True(login.Find<Label>($"qel_prefabStep{step}").Classes.Has("qel-vellumar-step--on"));
        });

    [Fact]
    public void It_guesses_the_time_and_says_when_the_server_is_silent() => LoginVisit.ToTheForm(async login =>
    {
        await Count(login, 0, 1000);
        await login.Game.Seconds(2);
        await Count(login, 10, 1000);
        // 10 files in 2 s leave 990 at 5 a second, which is 198 s or 3.3 minutes, rounded up to 4.
        Assert.Equal("0:02 · ABOUT 4 MIN LEFT", login.Text("qel_prefabEta"));
        await login.Game.Seconds(8.1);
        Assert.StartsWith("Still working…", login.Text("qel_prefabStatus"));
        await Count(login, 990, 1000);
        // A new count ends the silence. With 990 files done in about 10 s, the last 10 need a
        // fraction of a second.
        Assert.Equal(("Checking file 990 of 1000…", "0:10 · ALMOST DONE"), (login.Text("qel_prefabStatus"), login.Text("qel_prefabEta")));
    });

    [Fact]
    public void Whoever_goes_on_is_left_alone_until_the_next_start() => LoginVisit.ToTheForm(async login =>
    {
        // The two rounds show that a new start brings back the screen and a full countdown, even
        // after the player went on.
        Scenes.FindComponent<QelPrefabLoadingUI>()!.skipTimeout = 3;
        for (var start = 0; start < 2; start++)
        {
            await Tell(login, EVENTS.LOADING_PREFAB_SHOW);
            await login.Click("qel_prefabSkip");
            // Neither the click nor Return gets past the screen during the countdown; the Return
            // after it does.
            await login.Game.Press(Key.Return);
            Assert.Equal("CONTINUE ANYWAY · 0:02", login.Text("qel_prefabSkip"));
            await login.Game.Seconds(3);
            await login.Game.Press(Key.Return);
            // Later counts must not bring the screen back or take the keyboard from the password
            // field.
            await Count(login, 5, 100);
            await login.Game.Seconds(1);
            await Count(login, 6, 100);
            Assert.Equal((false, true), (login.Shows("qel_prefabTitle"), login.Find<TextField>("loginPasswordTextField").HasFocus));
        }
        // Each Return was meant for the loading screen, so none may have reached the form as a
        // login.
        Assert.Empty(login.Welcome.Logins);
    });
}

/*
 * Checks three pieces next to the login: the beta notice, the diagnostic log and the safe-area
 * handling of panels. The first two run inside a full visit, to the login form or into the world,
 * while the third builds its own small document and needs no realm. The notice test moves the
 * shared Clock, so its steps depend on their order.
 */
using Qel;

namespace Tests.Logins;

/// <summary>The small parts that stand around the login and the hall.</summary>
public class LoginSceneTests
{
    [Fact]
    public void The_beta_notice_shows_once_before_its_date_and_goes_by_itself() => LoginVisit.ToTheForm(async login =>
    {
        // At the very end date nothing is left to count down to, so Spawn must show nothing.
        Clock.SetCalendar(QelBetaNotice.PolishEndsUtc);
        QelBetaNotice.Spawn();
        await login.Game.Frames(2);
        Assert.False(login.Shows("bn_count"));

        // 3 d 4 h 5 min 30 s are left. The counter drops the seconds, while the sentence rounds
        // the days up to 4.
        Clock.SetCalendar(QelBetaNotice.PolishEndsUtc - new TimeSpan(3, 4, 5, 30));
        QelBetaNotice.Spawn();
        await login.Game.Frames(3);
        Assert.Equal("FINAL POLISH ENDS IN  3d  4h  5m", login.Text("bn_count"));
        Assert.Contains("over the next 4 days.", login.Text("bn_en"));
        Assert.Contains("sa susunod na 4 araw.", login.Text("bn_fil"));
        Assert.Contains("durante los próximos 4 días.", login.Text("bn_es"));
        // Twenty seconds are enough for the notice to go by itself. The Spawn after that must stay
        // without effect, although the date is still ahead.
        await login.Game.Seconds(20);
        QelBetaNotice.Spawn();
        await login.Game.Frames(3);
        Assert.False(login.Shows("bn_count"));
    });

    [Fact]
    public void The_diagnostic_log_follows_the_road_and_stays_short() => Visit.ToTheWorld(async visit =>
    {
        var logger = Scenes.FindComponent<LoginDiagnosticLogger>()!;
        Assert.Contains("Game state: Waiting → Login", logger.fullLog);
        Assert.Contains("*** LOCAL PLAYER LOADED ***", logger.fullLog);
        Assert.DoesNotContain("DISCONNECTED", logger.fullLog);
        // The check that nothing was disconnected has to stand before this call, which brings on
        // the summary.
        visit.Me.Disconnected();
        await visit.Game.Until(() => logger.fullLog.Contains("[SUMMARY]"));

        // Going over the limit cuts the log to half of it: a marker line, four older entries and
        // the new one, so five of ten.
        logger.maxLogLines = 10;
        logger.Log("TEST", "last");
        Assert.Matches(@"^--- \(older entries truncated\) ---\n(.*\n){4}.*last\n$", logger.fullLog);
    });

    [Fact]
    public void A_ground_reaches_past_the_notch_that_its_screen_keeps_clear_of() => Play(async game =>
    {
        // At scale 2 an inset of 132 screen pixels is 66 panel units, the number expected below.
        var document = new SceneObject("Hall").Add<Document>(shown => shown.Panel = new("Hall") { Scaling = PanelScaling.Constant, Scale = 2 });
        var screen = new Element { Name = "qel_cs_screen", Style = { Position = Placement.Absolute } };
        var ground = new Element { Classes = { "qel-safe-bleed", "qel-safe-bleed-l", "qel-safe-pad" }, Style = { Width = 300, PaddingLeft = 10 } };
        // Hidden while the insets are first applied, so the component has to catch up once the
        // ground is displayed.
        ground.Displayed = false;
        document.Root!.Add(screen);
        screen.Add(ground);
        var safeArea = document.Add<QelGateSafeAreaUI>(safe => safe.simulateInsets = new(132, 0, 0, 0));
        await game.Seconds(0.3);
        ground.Displayed = true;
        await game.Seconds(0.6);
        // The screen moves in by 66. The ground goes back by 66 and a further 24, to -90, and its
        // padding grows from 10 to 76 to keep the content clear.
        Assert.Equal<Length?>([66, -90, 76], [screen.Style.Left, ground.Style.Left, ground.Style.PaddingLeft]);
        safeArea.simulateInsets = new(0, 0, 132, 0);
        await game.Seconds(0.6);
        // With the inset on the right, the left bleed falls back to its own -24 and the padding to
        // the 10 it began with.
        Assert.Equal<Length?>([66, -24, 10], [screen.Style.Right, ground.Style.Left, ground.Style.PaddingLeft]);
    });
}

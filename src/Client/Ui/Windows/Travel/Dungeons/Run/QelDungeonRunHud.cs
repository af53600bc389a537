using Selvane;
using static Qel.QelDungeonClient;

namespace Qel;

/// <summary>Follows the run, or the hour of Ruzize, on a plate at the foot of the HUD, and announces the boss.</summary>
[StandsIn(Setups.Game)]
public sealed class QelDungeonRunHud : ListeningComponent
{
    /// <summary>In seconds.</summary>
    const float PaintEvery = 0.5f, ResultStays = 8, SealingIsLate = 4, AskEvery = 5;
    /// <summary>In metres: no hall is longer, and the next begins farther away.</summary>
    const float HallLength = 70;
    const string SlayQuestion = "Slay every living force in the halls? A Game Master's test - no loot, no EXP, the run still clears.";

    RunPlate? plate;
    BossBanner? banner;
    double nextPaint, nextStatusAsk, resultUntil;
    bool statusAsked;

    public static QelDungeonRunHud? instance { get => field.Live(); private set; }

    static double Now => Diya.Clock.UnscaledTime;

    protected override void OnCreated() => instance = this;

    protected override void Listen(Wiring wiring)
    {
        RunChanged += Paint;
        RuzizeChanged += Paint;
        Cleared += ShowResult;
        BossRises += AnnounceRise;
        BossSlain += AnnounceFall;
        wiring.AtEnd(() =>
        {
            RunChanged -= Paint;
            RuzizeChanged -= Paint;
            Cleared -= ShowResult;
            BossRises -= AnnounceRise;
            BossSlain -= AnnounceFall;
            plate?.Remove();
            banner?.Remove();
            QelCastRail.HourTabUp = false;
        });
    }

    protected override void OnFrame()
    {
        banner?.Tick();
        AskAtEachArrival();
        if (Now < nextPaint) return;
        nextPaint = Now + PaintEvery;
        Paint();
    }

    void AskAtEachArrival()
    {
        if (QelHudSystem.Instance is not { WorldReady: var isReady }) return;
        if (isReady && !statusAsked) RequestStatus();
        statusAsked = isReady;
    }

    void Paint()
    {
        if (CurrentRun is { state: "RUNNING" or "ARMED" } run)
        {
            resultUntil = 0;
            Show(RunView.Of(run, isQuiet: !run.IsPlayerAway && IsQuiet));
            AskWhenSealing(run);
        }
        else if (Now >= resultUntil) Show(Ruzize is { SecondsLeftNow: > 0 } hour ? RunView.Of(hour) : null);
    }

    /// <summary>The next hall's forces are in sight of the server, but not of the player.</summary>
    static bool IsQuiet => QelSafeClient.Player is { Position: var here } && !ClientAPI.WorldManager.GetMobNodes().Exists(foe =>
        foe.CheckBooleanProperty("attackable") && !foe.CheckBooleanProperty("deadstate") && (foe.Position - here).Flat.Length < HallLength);

    /// <summary>The clock has run out, and the server has not said so.</summary>
    void AskWhenSealing(Run run)
    {
        if (run is not { captured: true, phase: not "BOSS", SecondsLeftNow: <= 0 }) return;
        if (Now - run.receivedAt <= SealingIsLate || Now < nextStatusAsk) return;
        nextStatusAsk = Now + AskEvery;
        RequestRun();
    }

    void ShowResult(ClearCard card)
    {
        resultUntil = Now + ResultStays;
        Show(RunView.Of(card));
    }

    /// <summary>The HUD is made anew in each scene, and news may come before it: the plate moves in once it is there.</summary>
    void Show(RunView? view)
    {
        if (view is not null && (QelHudSystem.Instance?.Root ?? QelOverlay.Instance?.Root) is { } host && plate?.Host != host)
        {
            plate?.Remove();
            plate = new(host, back: GoBack, slay: AskToSlay);
        }
        plate?.Show(view);
        QelCastRail.HourTabUp = view is not null;
    }

    static void GoBack()
    {
        QelUIAudio.Confirm();
        Rejoin();
    }

    static void AskToSlay()
    {
        QelUIAudio.Tick();
        QelOverlay.Confirm(SlayQuestion, static yes =>
        {
            if (yes) Slay();
        }, danger: true);
    }

    void AnnounceRise() => Announce(slain: false);
    void AnnounceFall() => Announce(slain: true);

    void Announce(bool slain)
    {
        if (CurrentRun is not { } run) return;
        if (slain) QelUIAudio.Confirm();
        else QelUIAudio.Prompt();
        if (banner is not { IsAttached: true } && (QelOverlay.Instance?.Root ?? QelHudSystem.Instance?.Root) is { } host) banner = new(host);
        banner?.Show(run.bossName, slain);
    }
}

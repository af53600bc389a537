/*
 * Puts up an end card when a run is over and takes it down when its countdown ends. Cleared brings
 * the victory with its chest, while RunChanged brings the defeat, for a last run whose state is
 * not CLEARED. Both go through Show, which replaces a card that still stands. OnFrame then counts
 * down on unscaled time, and closeAt is null while no card is up.
 */
using Selvane;
using static Qel.QelDungeonClient;

namespace Qel;

/// <summary>Shows how a run has ended, until its halls close. The card cannot be closed by hand, so it goes with the character.</summary>
[StandsIn(Setups.Game)]
public sealed class QelDungeonEndScreen : ListeningComponent
{
    const string HallsClose = "The halls close in", CarriedOut = "You are carried out in";
    /// <summary>In seconds.</summary>
    const float ShortestVictory = 5, DefeatStays = 8, SampleStays = 45;

    EndCard? card;
    string closeWord = "";
    double? closeAt;
    int secondsShown;
    long shownOverRun;

    public static QelDungeonEndScreen? instance { get => field.Live(); private set; }

    static double Now => Diya.Clock.UnscaledTime;

    public static void DebugShow(bool won)
    {
        var run = new Run
        {
            runId = 7, key = "vuded", name = "Vuded Dungeon", tierName = "MEDIUM", state = won ? "CLEARED" : "TIMEOUT",
            killed = won ? 199 : 151, total = 199, seats = [new(1, "Ana", true, true), new(2, "Chiro", true, true), new(3, "Devi", true, true)],
        };
        var clear = new ClearCard
        {
            tier = 1, eligible = true, mailed = true, seconds = 170, verida = 120000, exp = 500000, items = [(503145, 2), (502322, 1), (501591, 8)],
        };
        instance?.Show(run, won ? clear : null, SampleStays);
    }

    public void Close()
    {
        card?.Remove();
        card = null;
        closeAt = null;
    }

    protected override void OnCreated() => instance = this;

    protected override void Listen(Wiring wiring)
    {
        Cleared += OnCleared;
        RunChanged += OnRun;
        wiring.AtEnd(() =>
        {
            Cleared -= OnCleared;
            RunChanged -= OnRun;
            Close();
        });
    }

    protected override void OnFrame()
    {
        // Without a card closeAt is null, the subtraction gives null too, and the frame ends here.
        if (closeAt - Now is not { } left) return;
        // Rounded up, so 4.2 seconds left read as 5, and the card is gone before it could say 0.
        // The label is written only when this whole number changes.
        var seconds = (int)Math.Ceiling(left);
        if (left <= 0) Close();
        else if (seconds != secondsShown) card?.Countdown = $"{QelLocalize.T(closeWord)} {secondsShown = seconds} s";
    }

    /// <summary>
    /// The run may already have moved from CurrentRun to LastRunOver when its clear card comes. A
    /// short or zero closeIn still leaves the card up for 5 seconds.
    /// </summary>
    void OnCleared(ClearCard clear) => Show(CurrentRun ?? LastRunOver, clear, MathF.Max(clear.closeIn, ShortestVictory));

    void OnRun()
    {
        if (LastRunOver is not { } run || run.runId == shownOverRun) return;
        // RunChanged can come again while LastRunOver holds the same run, so the id is noted to
        // show each defeat once. A cleared run is noted too, but its card is left to OnCleared.
        shownOverRun = run.runId;
        if (run.state != "CLEARED") Show(run, null, DefeatStays);
    }

    /// <param name="clear">Null for a defeat.</param>
    void Show(Run? run, ClearCard? clear, float seconds)
    {
        Close();
        if (QelOverlay.Instance is not { } overlay) return;
        QelTooltip.Hide();
        card = new(overlay.Root, run, clear);
        closeWord = clear is null ? CarriedOut : HallsClose;
        closeAt = Now + seconds;
        // OnFrame closes the card before the count could reach 0, so 0 never equals a number to
        // show and the first frame writes the label.
        secondsShown = 0;
        if (clear is null) QelUIAudio.Error();
        else QelUIAudio.Confirm();
    }
}

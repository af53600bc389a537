using Selvane;

namespace Qel;

/// <summary>
/// The one surface for notices and questions, above every window. Without an overlay a notice is dropped and a question is answered no.
/// </summary>
[StandsIn(Setups.Game | Setups.Canvas)]
public sealed partial class QelOverlay : ListeningComponent
{
    public const float SortingOrder = 34300;
    public const float TopLaneTop = 150;
    /// <summary>Hides the HUD while the player takes pictures.</summary>
    public const string TakingPictures = "shot";

    const float ShortestLine = 600;
    /// <summary>The canvas has lines of its own for errors, the game masters' word, announcements and what was received.</summary>
    readonly bool canvasTells = Setup.Current == Setups.Canvas;

    Document document = null!;
    Element screen = null!, stack = null!, top = null!, line = null!, refusals = null!;
    AdminCrawl crawl = null!;
    ErrorRows errors = null!;
    ReceivedCard card = null!;
    LevelBurst levelBurst = null!;
    NameCards nameCards = null!;
    QuestionDialog dialog = null!;
    QelBulletinBoard board = null!;
    QelBoardComposer composer = null!;

    public static QelOverlay? Instance { get => field.Live(); private set; }

    /// <summary>Where other features hang what must lie above all windows.</summary>
    public Element Root => document.Root!;

    /// <summary>Whether the Escape key of this frame is the overlay's, and no window's.</summary>
    public static bool EatsEscape => QelBoardComposer.EatsEscape || Instance is { dialog.EatsEscape: true };

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Log.Warning("[Qel Overlay] duplicate host retired; the first overlay remains authoritative.", this);
            Enabled = false;
            return;
        }
        Instance = this;
        document = WindowPanel.Show(Object, "overlay/Qel_Overlay", "Overlay", SortingOrder);
        screen = Root.Need("Screen");
        stack = Root.Need("ov_stack");
        top = Root.Need("ov_top");
        line = Root.Need("ov_line");
        top.Style.Top = line.Style.Top = TopLaneTop;
        Lanes.Open(top, LaneRank.Celebration);
        Lanes.Open(line, LaneRank.Line, ShortestLine);
        Lanes.Open(refusals = Root.Need("ov_errors"), LaneRank.Refusal);
        Lanes.Open(stack, LaneRank.Received);
        crawl = new(screen, Object);
        errors = new(screen);
        card = new(screen);
        levelBurst = new(screen);
        nameCards = new(screen);
        dialog = new(screen);
        board = new(screen);
        composer = new(screen);
    }

    protected override void Listen(Wiring wiring)
    {
        if (Instance != this) return;
        screen.Displayed = true;
        wiring.AtEnd(() => screen.Displayed = false);
        ListenForNotices(wiring);
        if (!canvasTells) ErrorSources.Listen(wiring, errors.Push);
        board.Listen(wiring);
        composer.Listen(wiring);
        dialog.Listen(wiring);
    }

    protected override void OnFrame()
    {
        if (Instance != this) return;
        KeepScreen();
        crawl.Tick();
        errors.Tick();
        card.Tick(isSeen: stack.Displayed);
        levelBurst.Tick();
        nameCards.Tick();
        dialog.Tick();

        var hudUp = QelHudSystem.Instance is { IsDisplayed: true };
        board.Tick(canvasTells ? GameWindow.IsWorldReady : hudUp);
        // Whoever takes a picture wants the world alone in it.
        var mayTell = QelHudSystem.Instance?.IsSuppressedBy(TakingPictures) is not true;
        refusals.Displayed = mayTell;
        top.Displayed = mayTell && (hudUp || nameCards.IsLive);
        line.Displayed = mayTell && (hudUp || crawl.IsRunning);
        // Also over the windows that hide the HUD: most of what is received comes out of one of them.
        stack.Displayed = mayTell && (hudUp || GameWindow.IsWorldReady);
    }

    /// <summary>A document that was switched off and on has a blank tree. The old one takes its place, with all that it showed.</summary>
    void KeepScreen()
    {
        if (document.Root is not { } root || screen.Parent == root) return;
        root.Clear();
        root.Add(screen);
    }

    protected override void OnDestroyed()
    {
        if (dialog is null) return;
        Instance = null;
        dialog.DeclineAll();
    }
}

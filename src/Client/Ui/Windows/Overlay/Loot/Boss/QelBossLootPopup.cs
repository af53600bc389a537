using Selvane;
using static Diya.Clock;

namespace Qel;

/// <summary>
/// The newest boss result: a toast tells of it, its crown flies into a button, and for three minutes that button opens the whole sheet.
/// It lives in the overlay, and has no elements before the first result.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelBossLootPopup : ListeningComponent
{
    const float ToastSeconds = 3.2f, OutSeconds = 0.32f, ButtonSeconds = 180, FlySeconds = 0.6f;

    sealed record Pieces(BossToast Toast, BossButton Button, BossSheet Sheet);

    static QelBossLootPopup? instance;

    Pieces? pieces;
    Result? pending, last;
    bool lastSeen;
    double? toastUntil, flyUntil, buttonUntil;

    /// <summary>Of several results in one frame only the last is presented.</summary>
    public static void Show(Result result) => instance.Live()?.pending = result;

    protected override void OnCreated() => instance = instance.Live() ?? this;

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply(Subtype, static reply => Show(Parse(reply)));
        wiring.Escape(QelOverlay.SortingOrder - 1, () => !Device.IsMobile && pieces?.Sheet.Close() is true);
        wiring.Event(EVENTS.LOADING_SCENE_START, () => pieces?.Sheet.Close());
    }

    protected override void OnFrame()
    {
        PresentPending();
        if (pieces is not var (toast, button, sheet)) return;
        if (UnscaledTime >= toastUntil)
        {
            toastUntil = null;
            flyUntil = UnscaledTime + (button.FlyCrownFrom(toast.End()) ? FlySeconds : 0);
        }
        if (UnscaledTime >= flyUntil)
        {
            flyUntil = null;
            button.Show(unseen: !lastSeen);
        }
        if (buttonUntil is not { } end) return;
        if (UnscaledTime < end)
        {
            button.Count((float)(end - UnscaledTime), ButtonSeconds, isSeen: QelHudSystem.Instance is { IsDisplayed: true } && !sheet.IsOpen);
            return;
        }
        buttonUntil = null;
        button.Hide();
    }

    /// <summary>The sheet and the button lie beneath the overlay's own notices and questions.</summary>
    Pieces Build(Element screen) => new(new(screen.Need("ov_lvl")), new(screen, OpenResult), new(screen));

    void PresentPending()
    {
        if (pending is not { } result || QelOverlay.Instance is not { } overlay || !LargeWords.MayShow(this)) return;
        LargeWords.Take(this, ToastSeconds + OutSeconds);
        var shown = pieces ??= Build(overlay.Root.Need("Screen"));
        pending = null;
        last = result;
        lastSeen = false;
        toastUntil = UnscaledTime + ToastSeconds;
        flyUntil = null;
        buttonUntil = UnscaledTime + ButtonSeconds;
        shown.Sheet.Close();
        shown.Button.Hide();
        shown.Toast.Show(result);
    }

    void OpenResult()
    {
        if (last is null || pieces is not { Sheet.IsOpen: false }) return;
        QelUIAudio.Tick();
        pieces.Sheet.Open(last, rollPrize: !lastSeen);
        pieces.Button.MarkSeen();
        lastSeen = true;
    }
}

using Selvane;

namespace Qel;

/// <summary>Asks before something is done to the party. A second question takes the place of the first.</summary>
public sealed class QelPartyConfirm : CanvasWindowBase
{
    public enum Accent { Gold, Red }

    static readonly Colour GoldInk = Colour.FromBytes(240, 220, 174), RedInk = Colour.FromBytes(242, 180, 154);

    public CanvasLabel title = null!, body = null!, confirmLabel = null!;
    public CanvasPicture confirmBg = null!;
    public Picture? plateConfirmVerm, plateConfirmOlive;

    Action? pending;
    Func<bool>? holds;

    public static QelPartyConfirm? Instance { get => field.Live(); private set; }

    /// <summary>Asks the player. Where there is no dialog, it is done at once.</summary>
    /// <param name="bodyText">With markup: a name in it must be escaped.</param>
    /// <param name="still">Once it fails, the question is taken back.</param>
    public static void Show(string titleText, string bodyText, Accent accent, Action? onConfirm, Func<bool>? still = null)
    {
        if (Instance is { } dialog) dialog.Ask(titleText, bodyText, accent, onConfirm, still);
        else onConfirm?.Invoke();
    }

    public void Confirm()
    {
        var confirmed = holds?.Invoke() is false ? null : pending;
        Cancel();
        confirmed?.Invoke();
    }

    public void Cancel() => Hide();

    protected override void Listen(Wiring wiring)
    {
        Instance = this;
        wiring.AtEnd(() =>
        {
            if (Instance == this) Instance = null;
        });
    }

    protected override void OnFrame()
    {
        if (IsOpen && holds?.Invoke() is false) Cancel();
    }

    protected override void Hidden()
    {
        pending = null;
        holds = null;
    }

    void Ask(string titleText, string bodyText, Accent accent, Action? onConfirm, Func<bool>? still)
    {
        pending = onConfirm;
        holds = still;
        title.Text = titleText;
        body.Text = bodyText;
        (confirmBg.Picture, confirmLabel.Colour) = accent == Accent.Red ? (plateConfirmVerm, RedInk) : (plateConfirmOlive, GoldInk);
        Show();
    }
}

namespace Qel;

// How the screen fits the device, comes in and leaves. The style sheet says what the classes look like.
public sealed partial class QelLoginUI
{
    const string EnterClass = "qel-enter", InClass = "qel-in", ExitClass = "qel-exit";
    const int LastExitStep = 7;

    LoginCrest? crest;

    bool IsLeaving => Host.Classes.Has(ExitClass);

    void StartMotion()
    {
        PlayEntrance(60);
        foreach (var spinner in root.FindAllByClass("qel-spinner")) Spin(spinner);
        OnPress("registerOpenButton", () => SwapTo("panel_register"));
        OnPress("registerCloseButton", () => SwapTo("panel_login"));
        crest = new(root);
        ShowBuildStamp();
        Fit();
        wiring.On<GeometryChange>(root, _ => Fit());
    }

    /// <summary>Lets the crest flare up.</summary>
    public void AwakenSeal() => crest?.Awaken();

    public static void ReplayEntrance() => instance?.PlayEntrance(40);

    void PlayEntrance(float afterMs)
    {
        foreach (var element in root.FindAllByClass(EnterClass)) Enter(element, afterMs);
        FocusSoon();
    }

    static void Enter(Element element, float afterMs)
    {
        element.Classes.Remove(InClass);
        element.Schedule.Once(() => element.Classes.Add(InClass), afterMs);
    }

    static void Spin(Element spinner)
    {
        var angle = 0f;
        spinner.Schedule.Every(16, () => spinner.Style.Rotate = angle = (angle + 1.6f) % 360);
    }

    /// <summary>The framework's form changes the panels; this lets the new one come in.</summary>
    void SwapTo(string name) => root.Schedule.Once(() =>
    {
        if (root.Find(name) is not { Resolved.Display: Display.Flex } panel) return;
        panel.Classes.Add(EnterClass);
        panel.Classes.Add("qel-swap");
        Enter(panel, 16);
        QelUIMotionUI.Reveal(panel, 40, 8);
        FocusSoon();
    }, 30);

    /// <summary>The rows leave from the foot upwards. There is no way back: the next login is a new screen.</summary>
    public static void PlayExit()
    {
        if (instance is not { IsLeaving: false, Host: var host } screen) return;
        host.IgnoresPointer = true;
        foreach (var button in host.FindAll<Button>()) button.Enabled = false;
        foreach (var (step, row) in (host.Find("panel_login")?.Children ?? []).Reverse().Index())
        {
            row.Classes.Remove(InClass);
            row.Classes.AddAll($"qel-exit-row qel-xd{Math.Min(step, LastExitStep)}");
        }
        host.Classes.Add(ExitClass);
        screen.AwakenSeal();
    }

    void ShowBuildStamp()
    {
        var stamp = SelvaneVersionChecker.BuildStamp is { Length: > 0 } written ? written : VersionLabel(Engine.Options.Version);
        if (stamp.Length > 0) root.Find<Label>("qel-version")?.Plain = "QEL " + stamp;
        // The check of the content may take longer than the login.
        if (root.Find<Label>("qel-note") is { } note) wiring.Every(note, 1000, () => note.Text = QelPatchGate.Note);
    }

    void Fit()
    {
        ApplySafeArea();
        AdaptLayoutToAspect();
    }

    /// <summary>A notch on one side keeps both sides in, so that the middle stays the middle.</summary>
    void ApplySafeArea()
    {
        if (root.Panel?.SafeInsets is not { } insets) return;
        var side = MathF.Max(36, MathF.Max(insets.Left, insets.Right));
        var (top, bottom) = (MathF.Max(24, insets.Top), MathF.Max(28, insets.Bottom));
        if (root.Find("qel-safe")?.Style is { } safe)
        {
            safe.Left = side;
            safe.Top = top;
            safe.Right = side;
            safe.Bottom = bottom;
        }
        if (root.Find("qel-chrome")?.Style is { } chrome) (chrome.Left, chrome.Bottom) = (side, bottom);
        if (root.Find("qel-meta")?.Style is { } meta) (meta.Right, meta.Bottom) = (side, bottom);
        if (root.Find(StatusOverlay)?.Style is { } status) (status.PaddingRight, status.PaddingBottom) = (side, bottom + 56);
    }

    void AdaptLayoutToAspect()
    {
        const float wide = 2.12f, tall = 1.45f;
        if (root.Box is not { Width: >= 8, Height: >= 8 } size) return;
        var aspect = size.Width / size.Height;
        foreach (var element in new[] { root, Host })
        {
            element.Classes.Set("qel-aspect-wide", aspect >= wide);
            element.Classes.Set("qel-aspect-mid", aspect is > tall and < wide);
            element.Classes.Set("qel-aspect-tall", aspect <= tall);
        }
    }
}

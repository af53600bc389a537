/*
 * Lays a notice with a running countdown over the main world and removes it after a tap or 20
 * seconds. Boot runs after the first scene and calls Spawn when the main world is active or gets
 * loaded; Spawn lets one notice through per run. OnStarted then has Build make the document,
 * corrects the day counts in its texts and wires the tap. OnFrame repaints the countdown until the
 * time is up.
 */
namespace Qel;

/// <summary>
/// Tells the player in three languages that the world is still being polished: once in a run, in the main world, until that is over.
/// </summary>
public sealed class QelBetaNotice : Component
{
    const string Scene = "Qel_MainWorld";
    const float AutoCloseSeconds = 20, Order = 30000;
    public static readonly DateTime PolishEndsUtc = new(2026, 10, 4, 16, 0, 0, DateTimeKind.Utc);

    static bool shownThisLaunch;

    Label? countLabel, hintLabel;
    double shownAt;
    int paintedSeconds = -1;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot()
    {
        Scenes.SceneLoaded += static (scene, _) =>
        {
            if (scene.Name == Scene) Spawn();
        };
        // The first scene was loaded before the handler above was added, so it needs a check of
        // its own.
        if (Scenes.Active.Name == Scene) Spawn();
    }

    public static void Spawn()
    {
        if (shownThisLaunch || Clock.UtcNow >= PolishEndsUtc) return;
        // Set before anything is built, so a notice that fails for want of a layout or panel is
        // not tried again in this run.
        shownThisLaunch = true;
        new SceneObject("Qel Beta Notice").Add<QelBetaNotice>();
    }

    protected override void OnStarted()
    {
        if (Build() is not { } root)
        {
            Close();
            return;
        }
        countLabel = root.Find<Label>("bn_count");
        hintLabel = root.Find<Label>("bn_hint");
        // They were written twelve days before the end.
        var days = (long)Math.Ceiling((PolishEndsUtc - Clock.UtcNow).TotalDays);
        foreach (var text in root.FindAllByClass("k-dialog__text").OfType<Label>())
        {
            // Days are rounded up, so 2.3 days left reads as 3. Spanish swaps the whole phrase,
            // because its article and adjective also change for a single day.
            text.Text = text.Text
                .Replace("12 days", InWords.Counted(days, "day"))
                .Replace("12 araw", $"{days} araw")
                .Replace("los próximos 12 días", days == 1 ? "el próximo día" : $"los próximos {days} días");
        }
        root.IgnoresPointer = false;
        root.On<PointerDown>(_ => Close());
        shownAt = Clock.UnscaledTime;
        Paint();
    }

    Element? Build()
    {
        if (Resources.Load<Layout>("UI/QelBetaNotice") is not { } layout)
        {
            Log.Warning("[QEL-BETA] document missing — no notice.");
            return null;
        }
        if (Scenes.FindComponents<Document>(inactive: true).Find(other => other.Panel is not null)?.Panel is not { } borrowed)
        {
            Log.Warning("[QEL-BETA] no panel settings to borrow — no notice.");
            return null;
        }
        var document = Add<Document>(own => (own.Layout, own.Panel) = (layout, borrowed));
        document.TakeOwnPanel("Beta notice", Order);
        return document.Root;
    }

    protected override void OnFrame()
    {
        Paint();
        if (Clock.UnscaledTime - shownAt >= AutoCloseSeconds) Close();
    }

    void Paint()
    {
        // Rounded up and held at 0 or more: 3.4 seconds in, 16.6 are left and 17 is shown. The -1
        // that paintedSeconds starts with can't come out here, so the first call paints.
        var seconds = (int)Math.Max(0, Math.Ceiling(AutoCloseSeconds - (Clock.UnscaledTime - shownAt)));
        if (seconds == paintedSeconds) return;
        paintedSeconds = seconds;
        var left = Clock.UtcNow < PolishEndsUtc ? PolishEndsUtc - Clock.UtcNow : TimeSpan.Zero;
        countLabel?.Text = $"FINAL POLISH ENDS IN  {left.Days}d  {left.Hours}h  {left.Minutes}m";
        hintLabel?.Text = $"Tap anywhere to close  ·  closes in {seconds}s";
    }

    void Close() => Object.Destroy();
}

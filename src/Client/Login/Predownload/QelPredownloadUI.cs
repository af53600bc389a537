using static Qel.QelContentPreload;

namespace Qel;

/// <summary>
/// Offers the download of the world's data on the login screen, and starts it by itself where it costs nothing.
/// It steps back whenever something else wants the player's eyes.
/// </summary>
public sealed class QelPredownloadUI : Component
{
    const string OptOutKey = "qel.predl.optout";
    const float BindSeconds = 60, GateSeconds = 30;
    static readonly string[] Blocking =
        ["qel_bootVeil", "qel_maintOverlay", "qel_updateOverlay", "qel_pickerOverlay", "qel_downloadOverlay", "panel_register"];

    public Document? uiDocument;
    /// <summary>How long the player can decide before the download starts by itself, in seconds.</summary>
    public float autoStartSeconds = 2.5f;

    PredownloadCard? card;
    Element? screen;
    Element[] overlays = [];
    double readyAt = -1;
    bool autoStarted;

    protected override void OnCreated() =>
        uiDocument ??= Scenes.FindComponents<Document>().Find(shown => shown.Root?.Find("qel_pdlCard") is not null);

    protected override void OnStarted() => StartRoutine(Run());

    protected override void OnDisabled() => RequestStop();

    IEnumerator<Wait?> Run()
    {
        var start = Clock.UnscaledTime;
        while (!Bind() && Clock.UnscaledTime - start < BindSeconds) yield return null;
        if (card is null)
            Log.Warning("[QEL-PREDL] qel_pdlCard not found in the login document after 60s — running the scan anyway, without a card.", this);
        // What the scene is just fetching for itself is not to be offered.
        while ((!QelPatchGate.Checked || QelLoginSpawnTracker.Pending > 0) && Clock.UnscaledTime - start < GateSeconds) yield return null;
        yield return Wait.Task(ScanAsync());
        if (card is null) yield break;
        if (GrandTotal < 1)
        {
            Log.Info("[QEL-PREDL] no remote content in this catalog — the card stays down.");
            yield break;
        }
        if (Remaining < 1)
        {
            Log.Info("[QEL-PREDL] every remote byte is already on this device — the screen never opens.");
            yield break;
        }
        Log.Info($"[QEL-PREDL] {Bytes(GrandTotal)} of world data, {Bytes(Remaining)} still to fetch, connection={Device.Reachability}");
        while (true)
        {
            Tick();
            yield return null;
        }
    }

    bool Bind()
    {
        var root = uiDocument?.Root;
        card = PredownloadCard.Of(root);
        if (card is null) return false;
        card.Go += OnGo;
        card.Skip += OnSkip;
        screen = root!.Find("Screen");
        overlays = [.. Blocking.Select(root.Find).OfType<Element>()];
        return true;
    }

    void Tick()
    {
        if (card is not { IsAttached: true } && !Bind()) return;
        if (State == Phase.Ready)
        {
            if (readyAt < 0) readyAt = Clock.UnscaledTime;
            else if (!autoStarted && Clock.UnscaledTime - readyAt >= autoStartSeconds && Remaining > 0 && !Offline && !OnCellular)
            {
                autoStarted = true;
                Log.Info("[QEL-PREDL] Wi-Fi and no opt-out — starting the download on its own");
                Begin();
            }
        }
        // After a download that failed the gate is open, but the player should know and may try again.
        var isDone = Satisfied && (Remaining < 1 || Note.Length == 0);
        if (isDone || IsBlocked)
        {
            card!.Hide();
            return;
        }
        card!.Show();
        card.Paint(PredownloadNumbers.Now);
    }

    bool IsBlocked =>
        screen?.Classes.Has("qel-exit") is true || Array.Exists(overlays, static overlay => overlay.Resolved.Display == Display.Flex);

    void OnGo()
    {
        // The button means the opposite then.
        Router.CountOnce();
        if (Running) RequestStop();
        else OnSkip();
    }

    void OnSkip()
    {
        Router.CountOnce();
        Preferences.Set(OptOutKey, 0);
        Preferences.Save();
        Begin();
    }
}

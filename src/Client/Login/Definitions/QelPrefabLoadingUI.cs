using Selvane;

namespace Qel;

/// <summary>
/// Stands in the login's place while the game's definitions are fetched, and lets the player go on when that takes too long.
/// It is added after <see cref="UISelvaneLoadingPrefabData"/>, so that it has the last word on each event.
/// </summary>
[Needs(typeof(Document))]
public sealed class QelPrefabLoadingUI : ListeningComponent
{
    const string ReadyKey = "qel_vellumar_ready", Continue = "CONTINUE ANYWAY";

    /// <summary>With less than this share on the device, it is a download all over again.</summary>
    const float DownloadBelow = 0.12f;

    /// <summary>Of the whole bar, in a second.</summary>
    const float BarSpeed = 0.6f;
    const float SceneryAfter = 2, BusyFor = 1.5f;

    /// <summary>Seconds until the player may go on.</summary>
    public float skipTimeout = 180;

    /// <summary>Seconds until the screen goes by itself, and of silence before it says so; 0 for never.</summary>
    public float autoHideTimeout, stallSeconds = 8;

    DefinitionScreen? screen;
    DefinitionCount count = new();
    float shownValue;
    bool skipUsed;

    static bool WasEverReady => Preferences.GetInt(ReadyKey) != 0;

    public static void SetLoginHidden(bool hidden)
    {
        foreach (var document in Scenes.FindComponents<Document>())
            if (document.Root is { } root && root.Find("panel_login") is not null) root.Find("Screen")?.Displayed = !hidden;
    }

    /// <summary>The fetching goes on underneath.</summary>
    public void SkipLoading()
    {
        if (skipUsed) return;
        skipUsed = true;
        screen?.OfferSkip("CONTINUING…", isLive: false);
        Log.Info("[QelPrefabLoading] Continue anyway (once).");
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_HIDE);
    }

    protected override void Listen(Wiring wiring)
    {
        if (Get<Document>()!.Root?.Find("background") is not { } bg) return;
        screen = new(bg);
        if (screen.Skip is { } skip) wiring.Click(skip, SkipLoading);
        wiring.Event(EVENTS.LOADING_PREFAB_SHOW, OnShow);
        wiring.Event(EVENTS.LOADING_PREFAB_UPDATE, news => OnUpdate(Number(news, 0), Number(news, 1)));
        wiring.Event(EVENTS.LOADING_PREFAB_HIDE, OnHide);
        wiring.Every(bg, 16, Tick);
        wiring.AtEnd(() => SetLoginHidden(false));
    }

    static int? Number(SelvaneEventData news, int place) =>
        news.eventArgs.ElementAtOrDefault(place).AsInt();

    void OnShow()
    {
        skipUsed = false;
        Show();
        var isDownload = !WasEverReady;
        screen!.IsDownload = isDownload;
        screen.Detail = "0 / 0";
        screen.Status = isDownload ? "Pulling Vellumar data from the server…" : "Checking Vellumar data…";
    }

    void Show()
    {
        SetLoginHidden(true);
        count = new();
        shownValue = 0;
        screen!.Show();
        screen.Progress = 0;
        PaintTimes();
    }

    void OnUpdate(int? loaded, int? total)
    {
        // The player has gone on: the counts that still come must not cover the login again.
        if (skipUsed) return;
        if (!screen!.IsUp) Show();
        if (loaded is null || total is null) return;
        count.Note(loaded.Value, total.Value);
        var isDownload = !WasEverReady || count.Share < DownloadBelow;
        screen.IsDownload = isDownload;
        screen.Progress = shownValue;
        screen.Detail = $"{count.Value} / {count.Max}";
        screen.Status = count.HasWorkLeft ? $"{(isDownload ? "Downloading" : "Checking")} file {count.Value} of {count.Max}…"
            : isDownload ? "Download complete." : "Verification complete.";
    }

    void OnHide()
    {
        SetLoginHidden(false);
        // Written in passing: the form does not wait for the disk.
        Preferences.Set(ReadyKey, 1);
        // The form has lost the keyboard while it was away.
        if (screen!.IsUp) QelLoginUI.ReplayEntrance();
        screen.Status = "";
        screen.Hide();
    }

    void Tick()
    {
        if (!screen!.IsSeen) return;
        screen.TurnSeal(count.SecondsSilent < BusyFor ? 0.42f : 0.18f);
        screen.Progress = shownValue = Maths.MoveTowards(shownValue, count.Share, BarSpeed * Clock.UnscaledStep);
        if (!screen.IsUp) return;
        PaintTimes();
        if (count.SecondsShown > SceneryAfter) screen.ShowScenery();
        if (stallSeconds > 0 && count.SecondsSilent > stallSeconds && count.HasWorkLeft)
            screen.Status = "Still working… the server is slow to answer. Your place is safe.";
        if (skipUsed || autoHideTimeout <= 0 || count.SecondsShown <= autoHideTimeout) return;
        Log.Warning($"[QelPrefabLoading] The sync did not finish within {autoHideTimeout} seconds: the screen dismisses itself.", this);
        SkipLoading();
    }

    void PaintTimes()
    {
        screen!.Eta = count.Eta;
        screen.Step = count.Step;
        var locked = skipTimeout - count.SecondsShown;
        if (!skipUsed) screen.OfferSkip(locked > 0 ? $"{Continue} · {ClockText.Of(locked)}" : Continue, isLive: locked <= 0);
    }
}

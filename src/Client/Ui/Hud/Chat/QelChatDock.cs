using Selvane;

namespace Qel;

/// <summary>
/// The chat in the corner of the HUD. It lives as long as the character stays in the world, so a dungeon's door keeps the log
/// and a logout leaves nothing of it.
/// </summary>
public sealed partial class QelChatDock : ListeningComponent, IChatDoor
{
    const string OpenKey = "qel.chat.open", VersionKey = "qel.chat.layout-version";
    /// <summary>A dock that was left open in an older layout starts closed once.</summary>
    const int LayoutPreferenceVersion = 4;
    /// <summary>New lines are painted at most once in so many seconds: nobody could read a flood any faster.</summary>
    const float NewsEvery = 0.15f;

    Document document = null!;
    Element screen = null!, body = null!;
    ChatLogView view = null!;
    ChatTabs tabs = null!;
    ChatComposer composer = null!;
    ChatPreview preview = null!;
    SpeakerCard card = null!;
    bool open, isStale, hasNews;
    double newsAt;

    /// <summary>The admin level from which the tools of game masters show.</summary>
    public int adminGate = 3;

    public static QelChatDock? Instance { get => field.Live(); private set; }
    public static bool Ready => Instance is { body: not null };
    public static bool IsOpen => Instance is { open: true };
    public static bool IsWriting => Instance is { composer.IsWriting: true };

    /// <summary>While set, no lines float over the world.</summary>
    public static bool PreviewSuppressed { get; set; }

    public ChatLog History { get; } = new();

    internal static bool IsGameMaster => QelWindowSystem.PlayerAdminLevel() >= Instance?.adminGate;

    public static void OpenDock() => Instance?.SetOpen(true);
    public static void CloseDock() => Instance?.SetOpen(false);
    public static void Toggle() => Instance?.SetOpen(!IsOpen);

    [StandsIn(Setups.Game | Setups.Canvas)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "chat/dock", "Chat", RestingOrder);
        owner.Add<QelChatDock>();
    }

    protected override void OnCreated()
    {
        document = Get<Document>()!;
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        Log.Warning("[Qel Chat] duplicate standalone dock retired; the first dock remains authoritative.", this);
        document.Enabled = Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        Build(wiring, document.Root!);
        foreach (var name in ChatIntake.Events) wiring.Event(name, news => OnChat(name, news.eventArgs ?? []));
        wiring.Escape(RestingOrder, TakeEscape);
        // After everything that offers the player something.
        wiring.Return(float.NegativeInfinity, TakeReturn);
        wiring.AtEnd(() => screen.Displayed = false);
        LoadPrefs();
    }

    protected override void OnFrame()
    {
        TakePlace();
        preview.Tick(mayShow: tabs.PreviewOn && !PreviewSuppressed && !overVeil && !open);
        if (!screen.Displayed) return;
        composer.Tick();
        ProbeKeyboard();
    }

    /// <summary>Repaints the log: at once after something that the player did, a moment later for lines that follow hard on others.</summary>
    protected override void OnLateFrame()
    {
        var isNewsDue = hasNews && Clock.UnscaledTime >= newsAt;
        if (!(isStale || isNewsDue) || !screen.Displayed) return;
        if (isNewsDue) newsAt = Clock.UnscaledTime + NewsEvery;
        isStale = hasNews = false;
        if (open)
        {
            tabs.PaintTabs();
            view.PaintLog(tabs.Timestamps);
        }
        else
        {
            preview.PaintPreview();
        }
    }

    /// <summary>The older interface has no chat of its own, and no HUD that would make way for a window.</summary>
    static bool HasPlaceOnScreen => Setup.Current == Setups.Game ? QelHudSystem.Instance is { IsDisplayed: true } : QelSafeClient.HasPlayer;

    void PaintSoon() => isStale = true;

    void Build(Wiring wiring, Element page)
    {
        screen = page.Need("Screen");
        body = page.Need("chat_root");
        view = new(page, History, PaintSoon);
        tabs = new(page, History, PaintSoon);
        composer = new(page);
        preview = new(page);
        card = new(page.Need("ch_name"));
        screen.Displayed = false;
        body.Classes.Set("ch__dock--slim", Setup.Current == Setups.Canvas);

        view.Wire(wiring, body, line => card.OpenName(line.Who, line.Oid));
        tabs.Wire(wiring);
        composer.Wire(wiring, escaped: () => TakeEscape());
        preview.Wire(wiring, OpenDock);
        card.Wire(wiring, body);
        wiring.Tap(page.Need("ch_close"), CloseDock);
        // While the player types, Escape comes to the field alone.
        wiring.On<KeyDown>(page.Need("ch_name"), key =>
        {
            if (key.Key == Key.Escape && TakeEscape()) key.Stop();
        }, Way.Down);
        wiring.On<GeometryChange>(page, _ => ApplyLayout());

        // A click on a tab or a channel leaves the keyboard where it is: in the field, or with the game.
        screen.KeepsFocus = true;
        foreach (var button in page.FindAll<Button>()) button.Focusable = false;
    }

    void LoadPrefs()
    {
        if (Preferences.GetInt(VersionKey) < LayoutPreferenceVersion)
        {
            Preferences.Set(OpenKey, 0);
            Preferences.Set(VersionKey, LayoutPreferenceVersion);
        }
        SetOpen(Preferences.GetInt(OpenKey) == 1);
    }

    void SetOpen(bool on)
    {
        if (on && !open) History.MarkRead();
        if (on || open) preview.Clear();
        body.Displayed = open = on;
        Preferences.Set(OpenKey, on ? 1 : 0);
        PaintSoon();
        if (on) return;
        card.Hide();
        tabs.HideFilters();
        composer.Blur();
    }

    bool TakeEscape()
    {
        // With fingers, the same key of a device leads back through the windows.
        if (Setup.Current == Setups.Game && !QelDesktopMode.On || !open || !screen.Displayed) return false;
        SetOpen(false);
        return true;
    }

    bool TakeReturn()
    {
        if (Device.IsMobile || QelSafeClient.UIHasFocus() || !screen.Displayed) return false;
        OpenAndFocus();
        return true;
    }

    void OnChat(string eventType, string?[] args)
    {
        if (eventType == EVENTS.CHAT_MSG_SYSTEM) composer.Mute.ParseMuteSentence(ChatIntake.Sentence(args));
        if (ChatIntake.Read(eventType, args, composer.WhisperTo) is not { Text.Length: > 0 } line) return;
        hasNews = true;
        if (line.Text.Contains('\n'))
        {
            foreach (var piece in line.Text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                Push(line with { Text = ChatText.Tame(piece) });
            return;
        }
        line = line with { Text = ChatText.Tame(line.Text) };
        if (History.TryCoalesceStatus(line) is { } replaced) preview.Replace(replaced, line);
        else Push(line);
    }

    void Push(ChatLine line)
    {
        History.Push(line, isWatched: open);
        preview.Push(line);
    }
}

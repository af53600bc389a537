using Selvane;

namespace Qel;

/// <summary>
/// The tools of all pages of the ashram's window: where they read, how they ask the player, and the request under way with the line that
/// says what became of it. The servers answer few requests: most are settled when the data shows it.
/// </summary>
sealed class GuildDesk
{
    public const string Sending = "SENDING";

    const string NoWordYet = "No word from the server yet. What comes of this shows here.";
    const float ConfirmGiveUp = 12, FlightTickMs = 100;

    /// <summary>When a request that is confirmed asks for the guild's data again, in seconds.</summary>
    static readonly float[] confirmAt = [0.4f, 1.2f, 2.5f, 4.5f, 7, 10];

    enum Stage
    {
        InFlight,
        /// <summary>It seems to have landed, but the news may have been about something else, so a refusal still counts.</summary>
        TakenAsLanded,
        Refused,
        /// <summary>Nobody waits for it any more, but a late answer is still told.</summary>
        GivenUp,
    }

    /// <param name="IsSettled">Whether the data shows by now that the server has done it.</param>
    sealed record Flight(string Verb, Func<bool> IsSettled, Action Land)
    {
        readonly double sentAt = Clock.UnscaledTime, sentInGame = Clock.Time;

        /// <summary>In seconds.</summary>
        public double Age => Clock.UnscaledTime - sentAt;
        /// <summary>Whether it may still be carried out: another of its kind would be paid as well.</summary>
        public bool MayBeUnderWay => NetworkAPI.MayBeUnderWay(sentInGame);
        public Stage Stage { get; set; }
        /// <summary>Said while the data is asked for again and again; empty for one that only waits.</summary>
        public string Confirming { get; init; } = "";
        /// <summary>How often the data was asked for again.</summary>
        public int Step { get; set; }
        /// <summary>Any news of the guild lands it.</summary>
        public bool IsLoose { get; init; }
        /// <summary>Names it in its answer, where it gets one.</summary>
        public string? Uuid { get; init; }
    }

    readonly GameWindow window;
    readonly Func<GuildSource> source;
    readonly Receipt receipt;
    Flight? flight;
    /// <summary>How often the guild itself was heard of.</summary>
    int updates;

    /// <param name="source">Asked each time: another can take its place.</param>
    public GuildDesk(Wiring wiring, GameWindow window, Func<GuildSource> source)
    {
        this.window = window;
        this.source = source;
        receipt = new(window.Need("gl_receipt"), "gl__receipt");
        wiring.Event(EVENTS.GUILD_UPDATE, _ => updates++);
        ErrorSources.Hear(wiring, OnError);
    }

    /// <summary>A request was carried out: what was chosen for it is done with.</summary>
    public event Action? Settled;

    public GuildSource Src => source();

    /// <summary>The words of the line.</summary>
    public string ReceiptText { get; private set; } = "";

    public bool IsBusy => flight is { Stage: Stage.InFlight };

    /// <summary>Why nothing else can be sent now; null when it can.</summary>
    public string? BusyReason => IsBusy ? Sending : null;

    /// <summary>Of the request that is waited for.</summary>
    public string FlightVerb => IsBusy ? flight!.Verb : "";

    public void PaintSoon() => window.PaintSoon();

    /// <summary>News may move what the player is pressing, so it waits for the release.</summary>
    public void Refresh() => window.PaintWhenFree(window.PaintSoon);

    /// <summary>Asks in the window's card. A question ends unanswered when the player joins an ashram or leaves this one.</summary>
    /// <param name="yes">Gets what was written, if there is an entry.</param>
    public void Ask(string title, string line, string go, Action<string> yes, QuestionEntry? entry = null, bool destructive = false)
    {
        var asked = Src.GuildName;
        new Question
        {
            Title = RichText.Escape(title), Message = line, Verb = go, WayOut = "CANCEL", Danger = destructive, Entry = entry,
            Still = () => Src.GuildName == asked,
            Yes = () => yes(OneLine(entry?.Text ?? "")),
        }.Put(window);
    }

    static string OneLine(string text) => text.ReplaceLineEndings(" ").Trim();

    public void Say(string text, Receipt.Kind kind)
    {
        ReceiptText = text;
        receipt.Show(text, kind);
        PaintSoon();
    }

    /// <summary>A new visit begins, and waits only for what the last one has sent just now.</summary>
    public void Open(Wiring wiring)
    {
        if (flight is not { Stage: Stage.InFlight, MayBeUnderWay: true }) flight = null;
        TurnPage();
        wiring.Every(window.Root, FlightTickMs, TickFlight, FlightTickMs);
    }

    /// <summary>Clears the line for another page: an earlier request concerns only the one on which it was sent.</summary>
    public void TurnPage()
    {
        if (!IsBusy) Say("Nothing sent yet.", Receipt.Kind.Plain);
    }

    /// <summary>A request that is settled when the data shows what it asked for.</summary>
    /// <param name="confirming">Said while the data is asked for again and again; empty where the server sends it by itself.</param>
    public void StartFlight(string verb, string line, Func<bool> isSettled, string landed, string confirming = "") =>
        StartFlight(verb, line, isSettled, () => Say(landed, Receipt.Kind.Good), confirming);

    public void StartFlight(string verb, string line, Func<bool> isSettled, Action land, string confirming = "")
    {
        flight = new(verb, isSettled, land) { Confirming = confirming };
        Say(line, Receipt.Kind.Work);
    }

    /// <summary>A request of which the data shows nothing: the next news of the guild counts as its answer.</summary>
    public void StartLooseFlight(string verb, string line)
    {
        var before = updates;
        flight = new(verb, () => updates != before, () => Say("The ashram answered.", Receipt.Kind.Good)) { IsLoose = true };
        Say(line, Receipt.Kind.Work);
    }

    /// <summary>A request with an answer of its own, which alone lands it.</summary>
    public void StartTracked(string verb, string uuid, string line)
    {
        flight = new(verb, static () => false, static () => { }) { Uuid = uuid };
        Say(line, Receipt.Kind.Work);
    }

    public static string NewUuid() => $"{Guid.NewGuid():N}";

    /// <summary>The request is over, and somebody else has told how.</summary>
    public void EndFlight(string line, Receipt.Kind kind)
    {
        flight = null;
        Say(line, kind);
    }

    /// <summary>Tells what became of requests, also of those that nobody waited for any more.</summary>
    /// <param name="good">Null for an answer that is a refusal.</param>
    public void TakeAnswers(HashSet<string> awaited, Func<QelGuildAnswer, string?> good, string refused, Action refresh)
    {
        foreach (var uuid in awaited.ToArray())
        {
            if (Src.AnswerTo(uuid) is not { } answer) continue;
            awaited.Remove(uuid);
            if (flight?.Uuid == uuid) flight = null;
            if (good(answer) is { } line) Say(line, Receipt.Kind.Good);
            else Say(Reject(answer.RejectKey, refused), Receipt.Kind.Bad);
            refresh();
        }
    }

    static string Reject(string key, string fallback) => key switch
    {
        "" => fallback,
        "GuildShopLocked" => "The store is not open for this house.",
        "GuildShopFunds" or "insufficient_funds" => "You cannot afford that.",
        "GuildShopStale" => "The shelf changed - refreshing.",
        "GuildObjLocked" => "That exam is not unlocked yet.",
        "GuildObjClosed" => "That objective is not accepting contributions.",
        "GuildObjNotEnough" or "insufficient_items" => "You do not hold that much.",
        "insufficient_space" => "No bag space for that.",
        "GuildObjStale" => "The exam moved on - refreshing.",
        _ => $"{fallback}  ({key})",
    };

    /// <summary>The data may show that a request was carried out.</summary>
    public void Settle()
    {
        if (flight is not { Stage: not Stage.TakenAsLanded } landing || !landing.IsSettled()) return;
        if (landing.Stage == Stage.Refused && (landing.IsLoose || landing.Age > ConfirmGiveUp)) return;
        if (landing.IsLoose) landing.Stage = Stage.TakenAsLanded;
        else flight = null;
        if (landing.Stage != Stage.Refused) Settled?.Invoke();
        landing.Land();
    }

    /// <summary>The framework's errors do not say what they are about, so one that comes during a flight is taken as its refusal.</summary>
    void OnError(string text)
    {
        if (text.Length == 0 || flight is not { Stage: Stage.InFlight or Stage.TakenAsLanded, Age: < ConfirmGiveUp } refused) return;
        refused.Stage = Stage.Refused;
        Say(text, Receipt.Kind.Bad);
    }

    void TickFlight()
    {
        if (!IsBusy || flight is not { } waiting) return;
        if (waiting.Confirming.Length > 0 && waiting.Step < confirmAt.Length && waiting.Age >= confirmAt[waiting.Step])
        {
            waiting.Step++;
            Src.RequestData();
            Say($"{waiting.Confirming} ({waiting.Step})", Receipt.Kind.Work);
        }
        if (waiting.Age < ConfirmGiveUp) return;
        if (waiting.MayBeUnderWay)
        {
            if (ReceiptText != NoWordYet) Say(NoWordYet, Receipt.Kind.Work);
            return;
        }
        waiting.Stage = Stage.GivenUp;
        Say($"The server has not answered in {ConfirmGiveUp:0} seconds. Nothing was charged unless the hall opens. "
            + "Try again, or check the chat log for a refusal.", Receipt.Kind.Bad);
    }
}

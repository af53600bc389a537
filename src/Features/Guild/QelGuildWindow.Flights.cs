namespace Qel;

// The request under way, and the line that says what became of it. The servers answer few requests: most are settled when the data shows it.
public sealed partial class QelGuildWindow
{
    const float ConfirmGiveUp = 12, FlightTickMs = 100;

    /// <summary>When founding and leaving ask for the guild's data again, in seconds.</summary>
    static readonly float[] confirmAt = [0.4f, 1.2f, 2.5f, 4.5f, 7, 10];

    enum Stage
    {
        InFlight,
        /// <summary>What landed it may have been about something else, so a refusal still counts.</summary>
        TakenAsLanded,
        Refused,
        /// <summary>Nobody waits for it any more, but a late answer is still told.</summary>
        GivenUp,
    }

    /// <param name="IsSettled">Whether the data shows by now that the server has done it.</param>
    sealed record Flight(string Verb, Func<bool> IsSettled, Action Land)
    {
        readonly double sentAt = Clock.UnscaledTime;

        /// <summary>In seconds.</summary>
        public double Age => Clock.UnscaledTime - sentAt;
        public Stage Stage { get; set; }
        /// <summary>How often the data was asked for again.</summary>
        public int Step { get; set; }
        /// <summary>Any news of the guild lands it.</summary>
        public bool IsLoose { get; init; }
        /// <summary>Names it in its answer, where it gets one.</summary>
        public string? Uuid { get; init; }
    }

    Receipt receipt = null!;
    Flight? flight;
    string receiptText = "";
    /// <summary>How often the guild itself was heard of.</summary>
    int updates;

    bool IsBusy => flight is { Stage: Stage.InFlight };

    string FlightVerb => IsBusy ? flight!.Verb : "";

    void Say(string text, Receipt.Kind kind)
    {
        receiptText = text;
        // It may be told of something before the first opening.
        if (IsBuilt) receipt.Show(text, kind);
        PaintSoon();
    }

    void ClearFlight()
    {
        flight = null;
        Say("Nothing sent yet.", Receipt.Kind.Plain);
    }

    /// <summary>A request that is settled when the data shows what it asked for.</summary>
    void StartFlight(string verb, string line, Func<bool> isSettled, string landed) =>
        StartFlight(verb, line, isSettled, () => Say(landed, Receipt.Kind.Good));

    void StartFlight(string verb, string line, Func<bool> isSettled, Action land)
    {
        flight = new(verb, isSettled, land);
        Say(line, Receipt.Kind.Work);
    }

    /// <summary>A request of which the data shows nothing: the next news of the guild counts as its answer.</summary>
    void StartLooseFlight(string verb, string line)
    {
        var before = updates;
        flight = new(verb, () => updates != before, () => Say("The ashram answered.", Receipt.Kind.Good)) { IsLoose = true };
        Say(line, Receipt.Kind.Work);
    }

    /// <summary>A request with an answer of its own, which alone lands it.</summary>
    void StartTracked(string verb, string uuid, string line)
    {
        flight = new(verb, static () => false, static () => { }) { Uuid = uuid };
        Say(line, Receipt.Kind.Work);
    }

    static string NewUuid() => $"{Guid.NewGuid():N}";

    /// <summary>Tells what became of requests, also of those that nobody waited for any more.</summary>
    /// <param name="good">Null for an answer that is a refusal.</param>
    void TakeAnswers(HashSet<string> awaited, Func<QelGuildAnswer, string?> good, string refused, Action refresh)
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
    void Settle()
    {
        if (flight is not { Stage: not Stage.TakenAsLanded } landing || !landing.IsSettled()) return;
        if (landing.Stage == Stage.Refused && (landing.IsLoose || landing.Age > ConfirmGiveUp)) return;
        if (landing.IsLoose) landing.Stage = Stage.TakenAsLanded;
        else flight = null;
        if (landing.Stage != Stage.Refused) (sel, selPet) = (null, null);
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
        if (waiting.Verb is "FOUND" or "LEAVE" && waiting.Step < confirmAt.Length && waiting.Age >= confirmAt[waiting.Step])
        {
            waiting.Step++;
            Src.RequestData();
            Say(waiting.Verb == "FOUND"
                ? $"Founding sent. Asking the server whether the ashram stands... ({waiting.Step})"
                : $"Leaving sent. Confirming with the server... ({waiting.Step})", Receipt.Kind.Work);
        }
        if (waiting.Age < ConfirmGiveUp) return;
        waiting.Stage = Stage.GivenUp;
        Say($"The server has not answered in {ConfirmGiveUp:0} seconds. Nothing was charged unless the hall opens. "
            + "Try again, or check the chat log for a refusal.", Receipt.Kind.Bad);
    }
}

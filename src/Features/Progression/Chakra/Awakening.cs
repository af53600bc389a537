using Selvane;
using static Qel.QelNum;

namespace Qel;

/// <summary>
/// The question before an awakening, and the sending of what it named. The server knows only single increases and answers none of them, so
/// the one sign of success is that the level moves.
/// </summary>
/// <param name="run">Starts a routine, which goes on behind the closed window.</param>
sealed class Awakening(
    ChakraStaging staging, ChakraMarks marks, AwakeningCeremony ceremony, Func<IEnumerable<Wait?>, Routine> run, Action refresh, Action<string> say)
{
    const float SendEvery = 0.1f;
    /// <summary>Seconds without an arrival after which a chakra is given up; sooner for one that never moved.</summary>
    const double Stall = 2, StallAtTheStart = 1.5;
    const int SendsBeforeAStall = 3;

    /// <summary>The levels that were confirmed for one chakra.</summary>
    sealed class Increase(ChakraCard card, int levels)
    {
        readonly int start = card.Level;

        public ChakraCard Card => card;
        public int Levels => levels;
        public int Arrived => ChakraStaging.SkillFor(card.SkillId) is { } skill ? field = Math.Clamp(skill.currentLevel - start, 0, levels) : field;
        public bool IsGivenUp { get; set; }
        public int Awaited => IsGivenUp ? 0 : levels - Arrived;
    }

    Action<bool>? awaitingAnswer;
    Increase[] sending = [];
    double lastSentAt;

    public bool MayAwaken => staging.PendingCost() > 0 && !staging.IsSending && !ceremony.IsPlaying;

    public void Withdraw() => QelOverlay.Cancel(awaitingAnswer);

    public void OnAwaken()
    {
        if (!MayAwaken || awaitingAnswer is not null) return;
        var staged = Array.ConvertAll(staging.Cards, static card => card.Cached is null ? 0 : card.Pending);
        var cost = staging.PendingCost();
        var tint = staging.DominantPendingChakra()!.Tint;
        var question = new QelOverlay.ConfirmSpec
        {
            title = $"AWAKEN {N(cost)} {(cost == 1 ? "POINT" : "POINTS")}?",
            subject = string.Join("    ", staging.Cards.Where((_, index) => staged[index] > 0).Select(Subject)),
            subjectIsMarkup = true,
            subjectColour = tint,
            meta = InWords.Counted(staging.AvailablePoints(), "CHAKRA POINT REMAINS", "CHAKRA POINTS REMAIN"),
            message = "Awakening is permanent. What is given cannot be taken back.",
            yes = "AWAKEN",
            no = "STAY",
        };
        QelOverlay.Confirm(question, awaitingAnswer = yes =>
        {
            awaitingAnswer = null;
            if (yes) ConfirmAwaken(staged, tint);
        });

        static string Subject(ChakraCard card) =>
            $"<color=#{card.Tint.ToHex()}>{(card.Name == "" ? "CHAKRA" : RichText.Escape(card.Name))} +{N(card.Pending)}</color>";
    }

    /// <param name="staged">By card, as the question named it.</param>
    void ConfirmAwaken(int[] staged, Colour tint)
    {
        if (staging.IsSending) return;
        sending = [.. staging.Cards.Zip(staged, static (card, levels) => new Increase(card, levels)).Where(static one => one.Levels > 0)];
        staging.IsSending = true;
        marks.Expect(staged);
        ceremony.Play(staged, tint);
        run(SendIncreases());
        refresh();
    }

    IEnumerable<Wait?> SendIncreases()
    {
        foreach (var increase in sending) yield return run(Send(increase));

        var awaited = Awaited();
        var lastMove = Clock.UnscaledTime;
        // Levels that are only held up on the line will be awakened, and nobody should spend the points for them twice.
        while (awaited > 0 && Clock.UnscaledTime - lastMove <= Stall || Missing > 0 && NetworkAPI.MayBeUnderWay(lastSentAt))
        {
            yield return Wait.NextFrame;
            if (Awaited() != awaited) (awaited, lastMove) = (Awaited(), Clock.UnscaledTime);
        }
        EndSending();

        int Awaited() => sending.Sum(static increase => increase.Awaited);
    }

    IEnumerable<Wait?> Send(Increase increase)
    {
        var lastSeen = 0;
        var lastMove = Clock.UnscaledTime;
        for (var sent = 1; sent <= increase.Levels && !increase.IsGivenUp; sent++)
        {
            if (!PaidRequests.InOneAct(sending, () => Skills.Instance?.IncreaseSkill(increase.Card.SkillId))) yield break;
            lastSentAt = Clock.Time;
            yield return Wait.Seconds(SendEvery);
            if (increase.Arrived != lastSeen) (lastSeen, lastMove) = (increase.Arrived, Clock.UnscaledTime);
            var patience = lastSeen == 0 && sent >= SendsBeforeAStall ? StallAtTheStart : Stall;
            increase.IsGivenUp = Clock.UnscaledTime - lastMove > patience;
        }
    }

    int Missing => sending.Sum(static increase => increase.Levels - increase.Arrived);

    /// <summary>A level that has arrived is paid for, and no longer staged.</summary>
    public void CountArrivals()
    {
        foreach (var increase in sending) increase.Card.Pending = increase.Awaited;
    }

    void EndSending()
    {
        var missing = Missing;
        sending = [];
        staging.IsSending = false;
        marks.ExpectNothing();
        staging.ClearPending();
        if (missing == 0) return;
        QelUIAudio.Error();
        say(missing == 1 ? "1 level was not awakened." : $"{N(missing)} levels were not awakened.");
    }
}

using Selvane;

namespace Qel;

// Levels are staged first, by stepping, typing or MAX. Nothing of it reaches the server before the awakening is confirmed.
public sealed partial class QelChakraWindow
{
    /// <summary>After so many repeats a held button steps by ten, and after twice as many by a hundred.</summary>
    const int HoldBoostRepeats = 14;
    /// <summary>Steps that follow one another within so many seconds are those of a held button.</summary>
    const double HoldGap = 0.2;

    /// <summary>Muscle, nerve, heart and mental. A chakra's place here is that of its card, its tint, its arc and its seal.</summary>
    static readonly int[] SkillRail = [23, 22, 20, 21];
    static readonly int[] StepChoices = [1, 10, 100];

    static readonly Colour[] chakraTints =
        [new(0.84f, 0.60f, 0.31f), new(0.42f, 0.62f, 0.83f), new(0.83f, 0.44f, 0.42f), new(0.65f, 0.51f, 0.85f)];
    static readonly Colour unawakenedTint = new(0.651f, 0.553f, 0.369f);

    static int StepSize = 1;

    ChakraCard[] cards = [];
    ChakraCard? lastStepCard;
    int lastStepDir, holdRepeats;
    double lastStepAt = -1;

    /// <summary>From 0 on, takes the place of the player's talent points.</summary>
    public static int ProbePoints { get; set; } = -1;
    /// <summary>Takes the place of the player's skills.</summary>
    public static Func<int, Skill?>? ProbeSkill { get; set; }

    static Skill? SkillFor(int id) => ProbeSkill is { } probe ? probe(id) : Skills.Instance?.PlayerSkills.GetValueOrDefault(id);

    static int TalentPoints() => ProbePoints >= 0 ? ProbePoints : Skills.Instance?.CurrentTalentPoints ?? 0;

    int PendingCost() => cards.Sum(static card => card.Cached is null ? 0 : card.Pending * card.Cost);

    /// <summary>Below 0 when the points have fallen under what is staged.</summary>
    int AvailablePoints() => TalentPoints() - PendingCost();

    /// <summary>The most levels that a card has room for and the points can pay, its own staging counted as free.</summary>
    int Allowance(ChakraCard card) => Math.Max(0, Math.Min(card.Room, (AvailablePoints() + card.Cost * card.Pending) / card.Cost));

    /// <summary>The card with the most levels staged, the first of equals.</summary>
    ChakraCard? DominantPendingChakra() => cards.Where(static card => card.Pending > 0).MaxBy(static card => card.Pending);

    /// <summary>The first card with something staged, else the highest that has a level.</summary>
    ChakraCard? DominantChakra() => Array.Find(cards, static card => card.Pending > 0) ?? HighestChakra();

    ChakraCard? HighestChakra() => cards.Where(static card => card.Level > 0).MaxBy(static card => card.Level);

    Colour CurrentChakraColour() => DominantChakra()?.Tint ?? unawakenedTint;

    bool MayStage(ChakraCard card) => !busy && card.Cached is not null;

    /// <param name="dir">+1 or -1.</param>
    void Step(ChakraCard card, int dir)
    {
        if (!MayStage(card)) return;
        var now = Clock.UnscaledTime;
        holdRepeats = card == lastStepCard && dir == lastStepDir && now - lastStepAt < HoldGap ? holdRepeats + 1 : 0;
        lastStepCard = card;
        lastStepDir = dir;
        lastStepAt = now;

        var amount = StepSize * (holdRepeats < HoldBoostRepeats ? 1 : holdRepeats < 2 * HoldBoostRepeats ? 10 : 100);
        // Where the points have fallen short, a plus takes back what they no longer pay for.
        var most = Math.Min(Math.Max(0, card.Room - card.Pending), AvailablePoints() / card.Cost);
        var before = card.Pending;
        card.Pending = Math.Max(0, before + (dir < 0 ? -amount : Math.Min(amount, most)));
        if (card.Pending != before) PlayTick(minus: dir < 0);
        RefreshChakra();
    }

    void StepMax(ChakraCard card)
    {
        if (!MayStage(card)) return;
        if (Allowance(card) == card.Pending) QelUIAudio.Tick();
        else Stage(card, Allowance(card));
    }

    void CommitTyped(ChakraCard card, string? text)
    {
        var typed = text.AsInt() ?? 0;
        Stage(card, MayStage(card) ? Math.Clamp(typed, 0, Allowance(card)) : card.Pending);
        card.ShowCount();
    }

    void Stage(ChakraCard card, int levels)
    {
        if (levels != card.Pending) PlayTick(minus: levels < card.Pending);
        card.Pending = levels;
        RefreshChakra();
    }

    /// <summary>What has been confirmed is no longer staging, and stays until it is sent.</summary>
    void ClearPending()
    {
        if (busy) return;
        foreach (var card in cards) card.Pending = 0;
        RefreshChakra();
    }

    /// <summary>The more is staged, the higher it rings.</summary>
    void PlayTick(bool minus)
    {
        tickSource.Pitch = (minus ? 0.9f : 1) * (1 + 0.045f * Math.Min(cards.Sum(static card => card.Pending), 12));
        tickSource.PlayOnce(QelUIAudio.Bank?.tick);
    }
}

using Selvane;

namespace Qel;

/// <summary>
/// The levels that are staged on the four chakras, by stepping, typing or MAX, and the points that pay for them. Nothing of it reaches the
/// server before the awakening is confirmed.
/// </summary>
sealed class ChakraStaging
{
    /// <summary>The repeats after which a held button steps by ten; after twice as many it steps by a hundred.</summary>
    const int HoldBoostRepeats = 14;
    /// <summary>Steps that follow one another within so many seconds are those of a held button.</summary>
    const double HoldGap = 0.2;

    /// <summary>Muscle, nerve, heart and mental. A chakra's place here is that of its card, its tint, its arc and its seal.</summary>
    static readonly int[] SkillRail = [23, 22, 20, 21];
    public static readonly int[] StepChoices = [1, 10, 100];

    static readonly Colour[] chakraTints =
        [new(0.84f, 0.60f, 0.31f), new(0.42f, 0.62f, 0.83f), new(0.83f, 0.44f, 0.42f), new(0.65f, 0.51f, 0.85f)];
    static readonly Colour unawakenedTint = new(0.651f, 0.553f, 0.369f);

    static readonly Dictionary<string, string> PathBySkill = new()
    {
        ["muscle"] = "MUSCLE", ["nerve"] = "NERVES", ["heart"] = "HEART", ["mental"] = "MENTAL",
    };

    readonly SoundSource tickSource;
    readonly Action refresh;
    ChakraCard? lastStepCard;
    int lastStepDir, holdRepeats;
    double lastStepAt = -1;

    /// <param name="refresh">Paints the chakras at once.</param>
    public ChakraStaging(SoundSource tickSource, Action refresh)
    {
        this.tickSource = tickSource;
        this.refresh = refresh;
        Cards = [.. SkillRail.Select(static (skill, index) => new ChakraCard(skill, chakraTints[index], Layout.Need("chakra/card").CreateOne()))];
    }

    /// <summary>Takes the place of the player's talent points, from 0 on.</summary>
    public static int ProbePoints { get; set; } = -1;
    /// <summary>Takes the place of the player's skills.</summary>
    public static Func<int, Skill?>? ProbeSkill { get; set; }

    /// <summary>Kept from one opening to the next.</summary>
    public static int StepSize { get; set; } = 1;

    public ChakraCard[] Cards { get; }
    /// <summary>The staged levels are on their way, and nothing can be changed.</summary>
    public bool IsSending { get; set; }

    public int Levels => Cards.Sum(static card => card.Cached is null ? 0 : card.Pending);

    public string Path
    {
        get
        {
            if (HighestChakra() is not { } highest) return "UNAWAKENED";
            var path = PathBySkill.TryGetValue(highest.Key, out var word) ? $"PATH OF THE {word}  ·  " : "";
            return $"{path}{QelNum.N(Cards.Sum(static card => (long)card.Level))} AWAKENED";
        }
    }

    /// <summary>The cards keep their skills from one repaint to the next.</summary>
    public void ReadSkills()
    {
        foreach (var card in Cards) card.Cached = SkillFor(card.SkillId);
    }

    public static Skill? SkillFor(int id) =>
        ProbeSkill is { } probe ? probe(id) : Skills.Instance?.PlayerSkills.GetValueOrDefault(id);

    public static int TalentPoints() =>
        ProbePoints is >= 0 and var points ? points : Skills.Instance?.CurrentTalentPoints ?? 0;

    public int PendingCost() => Cards.Sum(static card => card.Cached is null ? 0 : card.Pending * card.Cost);

    /// <summary>Below 0 when the points have fallen under what is staged.</summary>
    public int AvailablePoints() => TalentPoints() - PendingCost();

    /// <summary>The most levels that a card has room for and the points can pay, its own staging counted as free.</summary>
    int Allowance(ChakraCard card) => Math.Max(0, Math.Min(card.Room, (AvailablePoints() + card.Cost * card.Pending) / card.Cost));

    /// <summary>The card with the most levels staged, the first of equals.</summary>
    public ChakraCard? DominantPendingChakra() => Cards.Where(static card => card.Pending > 0).MaxBy(static card => card.Pending);

    /// <summary>The first card with something staged, else the highest that has a level.</summary>
    ChakraCard? DominantChakra() => Array.Find(Cards, static card => card.Pending > 0) ?? HighestChakra();

    ChakraCard? HighestChakra() => Cards.Where(static card => card.Level > 0).MaxBy(static card => card.Level);

    public Colour CurrentChakraColour() => DominantChakra()?.Tint ?? unawakenedTint;

    bool MayStage(ChakraCard card) => !IsSending && card.Cached is not null;

    /// <param name="dir">+1 or -1.</param>
    public void Step(ChakraCard card, int dir)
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
        refresh();
    }

    public void StepMax(ChakraCard card)
    {
        if (!MayStage(card)) return;
        if (Allowance(card) == card.Pending) QelUIAudio.Tick();
        else Stage(card, Allowance(card));
    }

    public void CommitTyped(ChakraCard card, string? text)
    {
        var typed = text.AsInt() ?? 0;
        Stage(card, MayStage(card) ? Math.Clamp(typed, 0, Allowance(card)) : card.Pending);
        card.ShowCount();
    }

    void Stage(ChakraCard card, int levels)
    {
        if (levels != card.Pending) PlayTick(minus: levels < card.Pending);
        card.Pending = levels;
        refresh();
    }

    /// <summary>Leaves what has been confirmed until it is sent.</summary>
    public void ClearPending()
    {
        if (IsSending) return;
        foreach (var card in Cards) card.Pending = 0;
        refresh();
    }

    /// <summary>The more is staged, the higher it rings.</summary>
    void PlayTick(bool minus)
    {
        tickSource.Pitch = (minus ? 0.9f : 1) * (1 + 0.045f * Math.Min(Cards.Sum(static card => card.Pending), 12));
        tickSource.PlayOnce(QelUIAudio.Bank?.tick);
    }
}

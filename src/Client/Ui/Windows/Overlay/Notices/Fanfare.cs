namespace Qel;

/// <summary>How a celebration comes in, settles and goes out: by classes on its box, its burst of light and its rule.</summary>
sealed class Fanfare
{
    const float InAfter = 0.016f, SettleAfter = 0.36f, OutSeconds = 0.85f;

    enum Step { Gone, Ready, In, Settled, Out }

    readonly string kind;
    readonly float staySeconds;
    readonly Element whole, rule;
    Step step;
    double startedAt;
    bool waits;

    /// <param name="kind">What the names of its elements and classes are made of: "lvl" for "ov_lvl_box" and "lvl__box--in".</param>
    public Fanfare(Element screen, string kind, float staySeconds) : this(kind, staySeconds,
        screen.Need($"ov_{kind}"), screen.Need($"ov_{kind}_box"), screen.Need($"ov_{kind}_burst"), screen.Need($"ov_{kind}_rule")) { }

    /// <summary>For elements that are not in the overlay's layout, and borrow its classes.</summary>
    public Fanfare(string kind, float staySeconds, Element whole, Element box, Element burst, Element rule)
    {
        this.kind = kind;
        this.staySeconds = staySeconds;
        this.whole = whole;
        Box = box;
        Burst = burst;
        this.rule = rule;
        whole.Displayed = false;
    }

    public Element Box { get; }
    public Element Burst { get; }
    public bool IsLive => step != Step.Gone || waits;
    public double EndsAt => startedAt + staySeconds + OutSeconds;

    /// <summary>From the beginning, also when it is under way. While other large words stand there it waits.</summary>
    public void Play()
    {
        waits = !LargeWords.MayShow(this);
        if (waits) return;
        LargeWords.Take(this, staySeconds + OutSeconds);
        startedAt = Clock.UnscaledTime;
        Enter(Step.Ready);
    }

    public void Tick()
    {
        if (waits) Play();
        if (step == Step.Gone) return;
        var age = Clock.UnscaledTime - startedAt;
        var due = age >= staySeconds + OutSeconds ? Step.Gone
            : age >= staySeconds ? Step.Out
            : age >= SettleAfter ? Step.Settled
            : age >= InAfter ? Step.In
            : Step.Ready;
        if (due != step) Enter(due);
    }

    void Enter(Step next)
    {
        step = next;
        whole.Displayed = step != Step.Gone;
        var isIn = step is Step.In or Step.Settled;
        Box.Classes.Set($"{kind}__box--in", isIn);
        Box.Classes.Set($"{kind}__box--settle", step == Step.Settled);
        Box.Classes.Set($"{kind}__box--out", step == Step.Out);
        Burst.Classes.Set($"{kind}__burst--in", isIn);
        Burst.Classes.Set($"{kind}__burst--out", step == Step.Out);
        rule.Classes.Set($"{kind}__rule--in", step >= Step.In);
    }
}

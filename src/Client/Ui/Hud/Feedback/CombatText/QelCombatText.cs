using Selvane;

namespace Qel;

/// <summary>The numbers and words of a fight, over the heads of those who are hit. Its times are unscaled seconds.</summary>
public sealed partial class QelCombatText : ListeningComponent
{
    /// <summary>Below every window.</summary>
    const float PanelOrder = 30800;
    /// <summary>Hits on one target that come within this time climb over one another.</summary>
    const float StackWithin = 0.9f;
    /// <summary>From one of those to the next, in heights of a digit.</summary>
    const float StackStep = 0.85f;
    const string DebuffGained = "CombatDebuffGained";

    static readonly string[] MissTypes = ["CombatMissed", "CombatDodged", "CombatBlocked", "CombatParried", "CombatEvaded", "CombatImmune"];

    readonly List<Floaty> pool = [];
    bool _loggedFirst;

    /// <summary>In layout units; every other size of a number goes with it.</summary>
    public float digitSize = 46;
    /// <summary>The peak of a critical number, and the start of any other.</summary>
    public float critScale = 1.5f, popScale = 1.25f;
    /// <summary>The scatter to the sides, and the rise in a second.</summary>
    public float jitter = 26, riseSpeed = 55;
    public float lifeSeconds = 2, critLifeSeconds = 2;
    /// <summary>In metres.</summary>
    public float headLift = 0.25f;
    public bool followTarget = true, showOthersFights = true;
    public float othersOpacity = 0.75f;
    public int poolSize = 50;

    public static QelCombatText? Instance { get => field.Live(); private set; }

    /// <summary>One blow as the server reported it, and the player's part in it.</summary>
    readonly record struct Blow(string Kind, long Target, bool MeTarget, bool MeCaster, string Value, bool Chain)
    {
        public bool IsMine => MeTarget || MeCaster;
        public bool IsCritical => Kind == CombatWords.Critical;
        public bool IsDamage => IsCritical || Kind == CombatWords.Damage;
    }

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "hud/combat-text", "Combat Text", PanelOrder);
        owner.Add<QelCombatText>(static text =>
        {
            text.digitSize = 58;
            text.jitter = 48;
            text.riseSpeed = 70;
        });
    }

    protected override void Listen(Wiring wiring)
    {
        Instance = this;
        Get<Document>()?.Root?.IgnoresPointer = true;
        wiring.Event(EVENTS.COMBAT_EVENT, OnCombat);
        wiring.AtEnd(() => pool.ForEach(floaty => floaty.Release()));
    }

    protected override void OnFrame()
    {
        AnswerSilence();
        if (pool.Count == 0 || Camera.Main is not { } camera) return;
        foreach (var floaty in pool)
            if (floaty.Active) floaty.Place(camera);
    }

    void OnCombat(SelvaneEventData news)
    {
        var words = new CombatWords(news.eventArgs);
        if (words is not { Kind: { } kind, Shown: { } value } || !QelSafeClient.HasPlayer) return;
        var isChained = QelChainHint.IsChainHit(news.eventArgs);
        var blow = new Blow(kind, words.TargetOid, words.IsOnPlayer, words.IsByPlayer, value, isChained);
        if (!(blow.IsDamage || kind == DebuffGained || MissTypes.Contains(kind)) || !(blow.IsMine || showOthersFights)) return;

        // The server counts a shot when it is loosed; its number waits until it is seen to land.
        var wait = blow is { MeCaster: true, IsDamage: true } ? BulletWait() : 0;
        if (wait > LeastWait) ShowLater(wait, blow);
        else ShowAnswer(blow);
    }

    void Show(Blow blow)
    {
        if (ClientAPI.GetObjectNode(blow.Target) is not { } target) return;
        var figures = blow.IsDamage && blow.Value.Trim().TrimStart('0').Length > 0 ? Digits(blow) : Word(blow);
        if (figures.Text.Length == 0 || blow.Kind == DebuffGained && HasJustSaid(blow.Target, figures.Text)) return;
        if (Acquire() is not { } floaty) return;

        floaty.Show(target, figures, StartOf(blow), blow.IsCritical, blow.IsMine ? 1 : othersOpacity);
        if (Camera.Main is { } camera)
        {
            FindRoom(floaty, camera);
            floaty.Place(camera);
        }
        if (!_loggedFirst) Log.Info($"[Qel CombatText] first number: {blow.Kind} {blow.Value} on oid {blow.Target}");
        _loggedFirst = true;
    }

    /// <summary>Several ills that land together are one success: a pile of the same word would only hide who bears them.</summary>
    bool HasJustSaid(long oid, string word) =>
        pool.Exists(other => other.Active && (other.Oid, other.Text) == (oid, word) && other.Age < StackWithin);

    static Figures Digits(Blow blow) => new(
        string.Concat(blow.Value.Where(char.IsAsciiDigit)),
        blow.IsCritical ? CombatTone.Yellow : blow.MeTarget ? CombatTone.Red : CombatTone.White,
        blow.Chain);

    static Figures Word(Blow blow) =>
        MissTypes.Contains(blow.Kind) ? new(QelLocalize.T("MISS", "Combat"), blow.MeTarget ? CombatTone.Red : CombatTone.White)
        : new(QelLocalize.T("SUCCESS", "Combat"), blow is { MeTarget: true, IsDamage: false } ? CombatTone.Red : CombatTone.Yellow);

    /// <summary>A step higher for each recent hit, and on the other side than the last.</summary>
    Vector2 StartOf(Blow blow)
    {
        var recent = pool.Count(other => other.Active && other.Oid == blow.Target && other.Age < StackWithin);
        return new(Chance.Range(0.35f, 1f) * jitter * (recent % 2 == 0 ? 1 : -1), recent * digitSize * StackStep + Chance.Range(-0.15f, 0.15f) * jitter);
    }

    /// <summary>Finds a number to show: one that is free, else a new one, else the oldest.</summary>
    Floaty? Acquire()
    {
        if (pool.Find(floaty => !floaty.Active) is { } free) return free;
        if (pool.Count >= Math.Max(1, poolSize))
        {
            var oldest = pool.MaxBy(floaty => floaty.Age)!;
            oldest.Release();
            return oldest;
        }
        if (Get<Document>()?.Root?.Find("qel-floaties") is not { } layer) return null;
        pool.Add(new(layer, this));
        return pool[^1];
    }
}

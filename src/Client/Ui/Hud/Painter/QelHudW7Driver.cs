using Selvane;

namespace Qel;

/// <summary>
/// The painter of the HUD. It never reads the world: <see cref="QelHudW7BridgeModule"/> writes its fields and calls <see cref="PushLive"/>.
/// </summary>
public sealed class QelHudW7Driver : ListeningComponent
{
    public enum Lang { English, German, Pseudo }

    /// <summary>More effects of a target are not even counted.</summary>
    const int MaxFx = 20;

    public string playerName = "";
    public int level, playerPatron;
    /// <summary>A seal beside the name, from 1 on.</summary>
    public int vipLevel;
    public bool vipExpired;
    /// <summary>Shares of their maxima, fine enough to give back every point of the greatest.</summary>
    public double hp, mp;
    public int hpMax, mpMax;
    /// <summary>-1 while there is no earlier value that a gain could be counted from.</summary>
    public int expCur = -1;
    public int expMax;
    public bool partyLeader;
    public int pingMs, adminLevel;
    /// <summary>Below 0 the device is asked.</summary>
    public int batteryPct = -1;
    public HudTarget? target;

    /// <summary>The least admin level that gets the button, and the least level that gets the shop.</summary>
    public int adminGate = 3, shopUnlockLevel;
    public float hpPerBar = 500_000;
    public int maxBars = 5;
    /// <summary>Of the verbs in the target's menu, to see how longer ones fit.</summary>
    public Lang language;

    /// <summary>Plays made-up values, so that the layout can be judged without a server.</summary>
    public bool simulate;
    /// <summary>Takes <see cref="fakeInsets"/>, in pixels, for those of the device.</summary>
    public bool simulateSafeArea, logSafeArea;
    public (float Left, float Top, float Right, float Bottom) fakeInsets = (132, 0, 44, 63);

    /// <summary>Carries out a verb of the target's menu; true closes the menu.</summary>
    public Func<string, bool>? liveSocial;
    /// <summary>Asks for the effect of an id and a place to be removed; true when it was asked.</summary>
    public Func<int, int, bool>? liveDispel;

    Pieces? pieces;
    HudDemo? demo;

    /// <summary>The push of the stick: X to the right, Y up, no longer than 1.</summary>
    public Vector2 Move => pieces?.Stick.Move ?? default;

    public void PushLive()
    {
        if (pieces is null) return;
        pieces.Player.Paint();
        pieces.Target.Paint();
        pieces.Experience.Paint(expCur, expMax);
        pieces.Status.PaintAdmin();
        pieces.Shop?.Displayed = level >= shopUnlockLevel;
    }

    /// <summary>Shows the gain too, but not for a first value, a new level, or more than a whole level holds.</summary>
    public void SetExpLive(int cur, int max)
    {
        // After a new level, what is left of a gain is not the gain.
        var gain = expCur < 0 || max != expMax ? 0 : (long)cur - expCur;
        expCur = cur;
        expMax = max;
        if (gain > 0 && gain < max) pieces?.Experience.PopExp(gain);
        pieces?.Experience.Paint(cur, max);
    }

    public void SetPlayerEffectsLive(IEnumerable<PlyFx> effects)
    {
        if (pieces is null) return;
        pieces.OwnEffects.Show(effects);
        pieces.Dispel.Show(pieces.OwnEffects.Effects);
    }

    public void SetTargetEffectsLive(IEnumerable<PlyFx> effects) => pieces?.TargetEffects.Show(effects.Take(MaxFx));

    /// <summary>For another target, whose health is no loss against the last one's.</summary>
    public void ResetTargetKick() => pieces?.Target.Forget();

    protected override void OnCreated() => QelHudFx.LinearNight = true;

    protected override void Listen(Wiring wiring)
    {
        if (Get<Document>()?.Root is not { } root) return;
        // Glows and pips are added to a tree once, however often it is bound.
        if (pieces?.Root != root) pieces = new(root, this);
        pieces.Player.Wire(wiring);
        pieces.Target.Wire(wiring);
        pieces.OwnEffects.Wire(wiring);
        pieces.TargetEffects.Wire(wiring);
        pieces.Dispel.Wire(wiring);
        pieces.Status.Wire(wiring);
        pieces.Stick.Wire(wiring);
        HudSafeArea.Keep(root, this, wiring);
        PushLive();
    }

    protected override void OnFrame()
    {
        if (pieces is null) return;
        var seconds = Clock.UnscaledStep;
        if (simulate) (demo ??= new(this)).Advance(seconds);
        pieces.Player.Advance(seconds);
        pieces.Target.Advance(seconds);
        pieces.Experience.Advance(seconds);
        pieces.Status.CountFrame(seconds);
    }

    sealed class Pieces(Element root, QelHudW7Driver state)
    {
        public Element Root => root;
        public PlayerFrame Player { get; } = new(root, state);
        public TargetFrame Target { get; } = new(root, state);
        public EffectRow OwnEffects { get; } = new(root, isOwn: true);
        public EffectRow TargetEffects { get; } = new(root, isOwn: false);
        public DispelList Dispel { get; } = new(root, state);
        public ExperienceBar Experience { get; } = new(root);
        public StatusCorner Status { get; } = new(root, state);
        public HudStick Stick { get; } = new(root);
        public Element? Shop { get; } = root.Find("hud_shop");
    }
}

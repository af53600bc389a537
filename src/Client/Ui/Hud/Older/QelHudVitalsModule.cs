using System.Globalization;
using Selvane;
using static Qel.QelSafeClient;

namespace Qel;

/// <summary>The player in the upper left corner of the older HUD, and the experience at its foot.</summary>
sealed class QelHudVitalsModule(QelHudContext hud) : QelHudModule
{
    /// <summary>A bar, whose filling stands behind a clip that narrows.</summary>
    sealed class BarView
    {
        readonly QelFill clip;
        readonly Label numbers;

        public BarView(QelHudContext hud, string path, string text, Colour glow)
        {
            var mask = hud.E($"{path}/Fill/AAAClipMask");
            clip = new(mask, animate: true);
            numbers = hud.L($"{path}/{text}");
            QelHudFx.AddGloss(mask);
            QelHudFx.AttachTipGlow(mask, () => glow);
        }

        public void Show(int amount, int most)
        {
            clip.Set(ShareOf(amount, most));
            numbers.Text = $"{QelNum.N(amount)}/{QelNum.N(most)}";
        }
    }

    const string Portrait = "OfficialWindow/QuillmerePlayerPortrait", Experience = "OfficialWindow/EXP Bar", Vip = "OfficialWindow/Vip";
    const float SlowEvery = 1;

    static readonly string[] watched = ["health", "health-max", "mana", "mana-max", "experience", "experience-max", "level"];

    readonly Label name = hud.L($"{Portrait}/PlayerName_Ridez/Unit Name Text");
    readonly Label percent = hud.L($"{Experience}/Text"), patron = hud.L($"{Vip}/level");
    readonly Element nameRow = hud.E($"{Portrait}/PlayerName_Ridez"), crown = hud.E($"{Portrait}/PartyLeader (1)");
    readonly Element face = hud.E($"{Portrait}/SelfTargetZone/Face"),
        patronBox = hud.E(Vip), pointsWait = hud.E($"{Portrait}/QelLevelSeal/SealChakraNotify");
    readonly BarView health = new(hud, $"{Portrait}/Bar (Health)", "HPText", new(1, 0.62f, 0.42f));
    readonly BarView power = new(hud, $"{Portrait}/Bar (Power)", "MPText", new(0.55f, 0.85f, 1));
    readonly QelFill experience = new(hud.E($"{Experience}/Fill"), animate: true);
    readonly OlderSeal seal = new(hud, $"{Portrait}/QelLevelSeal");

    readonly Wiring watch = new();
    SelvaneObjectNode? bound;
    /// <summary>It may come after its player, and another may take its place.</summary>
    SceneObject? body;
    double slowAt;

    protected override void Attach(Wiring wiring)
    {
        wiring.AtEnd(watch.Dispose);
        hud.Claim($"{Portrait}/QelLevelSeal", wiring, static () => Door<IChakraDoor>.Window?.Toggle()).Classes.Add("older-seal");
        foreach (var zone in (string[])["SelfTargetZone", "Bar (Health)", "Bar (Power)"]) hud.Claim($"{Portrait}/{zone}", wiring, TargetSelf);
    }

    protected override void Tick(double now)
    {
        if (Player != bound) Rebind(Player);
        if (body != bound?.SceneObject) face.Style.BackgroundImage = UTILS.GetPortrait(bound);
        body = bound?.SceneObject;

        if (now < slowAt) return;
        slowAt = now + SlowEvery;
        patron.Text = QelPatronTag.Word(QelPatronState.HeldTier);
        patronBox.Displayed = QelPatronState.HeldTier > 0;
        pointsWait.Displayed = Skills.Instance is { CurrentTalentPoints: > 0 };
        crown.Displayed = HasPlayer && Portrayed.Leads(PlayerOid);
        // The name makes room for the crown.
        var places = hud.Original(Portrait)?.Get<QelLeaderNameOffset>();
        nameRow.Style.Translate = new Vector2(crown.Displayed && places is not null ? places.xWithLeader - places.xSolo : 0, 0);
    }

    void Rebind(SelvaneObjectNode? player)
    {
        watch.Dispose();
        bound = player;
        if (player is null) return;
        watch.Properties(player, watched, Refresh);
        Refresh();
    }

    void Refresh()
    {
        if (bound is not { } player) return;
        name.Plain = player.Name;
        seal.Show(Stat(player, "level"));
        health.Show(Stat(player, "health"), Stat(player, "health-max"));
        power.Show(Stat(player, "mana"), Stat(player, "mana-max"));
        var (gained, needed) = (Stat(player, "experience"), Stat(player, "experience-max"));
        experience.Set(ShareOf(gained, needed));
        percent.Text = needed < 1 ? "" : string.Create(CultureInfo.InvariantCulture, $"{gained * 100.0 / needed:0.0}%");
    }

    static float ShareOf(int amount, int most) => most < 1 ? 0 : (float)((double)amount / most);

    static void TargetSelf()
    {
        if (HasPlayer) ClientAPI.SetTarget(PlayerOid);
    }
}

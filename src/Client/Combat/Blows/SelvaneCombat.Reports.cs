/*
 * Turns a combat message from the server into at most one client event, with its effects on
 * target, animation and movement. HandleCombatEvent reads the message into a Report, lets
 * TellsOfCast take the casts, and has WithoutOverkill correct the rest before it is shown.
 * TurnOnAttacker and the target's animation act at once, while the text and the flinch go through
 * ShowOnImpact and may wait for the blow or projectile to land. A null from TextOf ends the path
 * before that last step.
 */
using System.Globalization;
using Qel;

namespace Selvane;

// From the server's report of a hit, a miss, an effect or a cast to the event that shows it.
public sealed partial class SelvaneCombat
{
    const string Damage = CombatWords.Damage, Critical = CombatWords.Critical, Missed = "CombatMissed";
    /// <summary>A shot that lands sooner, in seconds, has as good as landed.</summary>
    const float ShortestFlight = 0.05f;
    /// <summary>In seconds, for the number of a skill whose projectile does not land.</summary>
    const float LongestBulletWait = 4;

    /// <summary>
    /// One message, read once; Value is the damage of a hit but milliseconds for a cast. An absent
    /// caster or target gives id 0, so IsByPlayer and IsOnPlayer test for null first and never
    /// match that 0 against the player's own id.
    /// </summary>
    sealed record Report(string Kind, OID? Caster, OID? Target, int Ability, int Effect, int Value)
    {
        public long CasterId => Caster?.ToLong() ?? 0;
        public long TargetId => Target?.ToLong() ?? 0;
        public bool IsByPlayer => Caster is not null && CasterId == QelSafeClient.PlayerOid;
        public bool IsOnPlayer => Target is not null && TargetId == QelSafeClient.PlayerOid;
        public bool IsDamage => Kind is Damage or Critical;
    }

    /// <summary>Whether it tells what came of a blow.</summary>
    public static bool IsSwingResult(string eventType) =>
        eventType is Damage or Critical or Missed or "CombatDodged" or "CombatBlocked" or "CombatParried" or "CombatEvaded" or "CombatImmune";

    public static bool QelAutoTargetInParty(long oid) => GroupMemberTracker.IsGroupMember(oid);

    void HandleCombatEvent(ReplyReader reply)
    {
        var told = new Report(reply.Need<string>("event"), reply.Oid("caster"), reply.Oid("target"),
            reply.Need<int>("abilityID"), reply.Need<int>("effectID"), reply.Need<int>("value1"));
        if (TellsOfCast(told)) return;
        // Both versions are needed from here on: a hit on a target already counted dead becomes
        // CombatMissed in report, while told still marks the player as struck and still prepares a
        // flinch.
        var report = WithoutOverkill(told);
        if (told is { IsOnPlayer: true, IsDamage: true }) Feet.Meet(Happening.IsStruck);
        TurnOnAttacker(report);
        var target = NodeOf(report.Target);
        if (TriggerOf(report.Kind) is { Length: > 0 } trigger) target?.MobController?.PlayAnimationTrigger(trigger, "", 1);
        // Null drops both the flinch and COMBAT_EVENT, though target and animation have been dealt
        // with by now. An empty text is not null and goes on.
        if (TextOf(report) is not { } text) return;

        var flinch = told is { IsDamage: true, Value: > 0 } ? PrepareFlinch(report, text, target) : null;
        // CombatWords reads them.
        string[] args =
        [
            report.Kind, $"{report.Caster}", $"{report.Target}", text, Number(reply.Int("value2")),
            Number(report.Ability), Number(report.Effect), reply.Text("value3"), reply.Text("value4"),
        ];
        ShowOnImpact(report, () =>
        {
            flinch?.Invoke();
            SelvaneEventSystem.DispatchIfHeard(EVENTS.COMBAT_EVENT, args);
        });
    }

    static bool TellsOfCast(Report report)
    {
        var caster = $"{report.Caster}";
        var ability = Number(report.Ability);
        // Milliseconds come in and seconds go out: 1500 becomes "1.5", whatever the culture. A
        // start with a value below 1 raises no event, yet the return below still claims it, so it
        // is not shown as a plain number.
        if (report is { Kind: "CastingStarted", Value: >= 1 })
            SelvaneEventSystem.DispatchIfHeard(EVENTS.CASTING_STARTED,
                (report.Value / 1000f).ToString(CultureInfo.InvariantCulture), caster, ability);
        else if (report.Kind == "CastingCancelled") SelvaneEventSystem.DispatchIfHeard(EVENTS.CASTING_CANCELLED, ability, caster);
        return report.Kind is "CastingStarted" or "CastingCancelled";
    }

    /// <summary>Who last became the target by striking, and not because the player chose him.</summary>
    public long TurnedOn { get; internal set; }

    /// <summary>A player who has no living target takes whoever attacks, unless he is on his way to search a corpse.</summary>
    void TurnOnAttacker(Report report)
    {
        if (Feet.AreLedBy(Leader.Errand)) return;
        if (!report.IsOnPlayer || report.IsByPlayer || NodeOf(report.Caster) is null || QelAutoTargetInParty(report.CasterId)) return;
        if (!IsSwingResult(report.Kind) && report.Kind != "CombatDebuffGained") return;
        // The present target is kept unless it has the health property and that stands at 0; a
        // target without the property counts as living.
        if (QelSafeClient.Target is { } target && !(target.PropertyExists(HealthStat) && QelSafeClient.Stat(target, HealthStat) == 0)) return;
        ClientAPI.SetTarget(report.CasterId);
        TurnedOn = report.CasterId;
    }

    /// <summary>
    /// An empty or missing name in the settings plays nothing, because the caller asks for a length
    /// above 0.
    /// </summary>
    string? TriggerOf(string kind) => kind switch
    {
        Critical => settings.CriticAnimTriggerProperty,
        Missed or "CombatEvaded" => settings.EvadedAnimTriggerProperty,
        "CombatDodged" => settings.DodgedAnimTriggerProperty,
        "CombatBlocked" => settings.BlockedAnimTriggerProperty,
        "CombatParried" => settings.ParriedAnimTriggerProperty,
        _ => null,
    };

    /// <summary>Null for what players are not to see.</summary>
    static string? TextOf(Report report) => report.Kind switch
    {
        "CombatBuffGained" or "CombatDebuffGained" => NameOfEffect(report.Effect, "Ability/"),
        "CombatBuffLost" or "CombatDebuffLost" => NameOfEffect(report.Effect, "Effects/"),
        _ when IsSwingResult(report.Kind) && !report.IsDamage => Word(report.Kind["Combat".Length..], report.IsOnPlayer),
        _ => Number(report.Value),
    };

    /// <summary>
    /// "CombatDodged" arrives as "Dodged" and is looked up as "DodgedSelf" when the player is the
    /// target; without a translation the bare "Dodged" is shown in both cases.
    /// </summary>
    static string Word(string term, bool isOnPlayer) => Translations.Find(isOnPlayer ? term + "Self" : term) ?? term;

    /// <summary>
    /// An unknown effect gives an empty text, so its event is still sent; one marked not to show
    /// gives null, which stops the event.
    /// </summary>
    static string? NameOfEffect(int id, string family) => Abilities.Instance?.GetEffect(id) switch
    {
        null => "",
        { show: false } => null,
        var effect => Translations.Find(family + effect.name) ?? effect.name,
    };

    static Action? PrepareFlinch(Report report, string text, SelvaneObjectNode? target)
    {
        if (target?.SceneObject?.GetInChildren<SelvaneClipMixerDriver>() is not { } driver) return null;
        // The place is fixed now, so a caster who moves or vanishes before the impact changes
        // nothing. Without a caster node the struck body's own position serves. The driver is
        // checked again when the flinch runs, since it may be gone by then.
        var from = (NodeOf(report.Caster)?.SceneObject ?? driver.Object).Position;
        return () =>
        {
            if (report.IsOnPlayer) Log.Info($"[ANIM-DRV] flinch: {report.Kind} {text} from {report.Caster} (ability {report.Ability})");
            driver.Live()?.OnHit(from);
        };
    }

    /// <summary>Shows a result; that of the player's own blow or shot only when it is seen to land.</summary>
    static void ShowOnImpact(Report report, Action show)
    {
        var hold = SelvaneClipMixerDriver.LocalFeedbackHold;
        // The order of the cases matters. An ability whose bullet is awaited waits until the
        // caster no longer awaits it, or for 4 seconds at most; then a ranged flight above 0.05
        // seconds is considered, then a pending impact. What fits none of these is shown at once,
        // as is everything that is not the outcome of the player's own blow.
        if (!report.IsByPlayer || !IsSwingResult(report.Kind)) show();
        else if (report.Ability != LocalAutoAttackId() && OndaraSkillCaster.LocalCaster is { AwaitingBullet: true } caster)
            CombatImpactSync.DeferUntil(show, () => caster.Live() is { AwaitingBullet: true }, LongestBulletWait, report.TargetId);
        else if (SelvaneClipMixerDriver.LocalRangedFlight > ShortestFlight)
        {
            // With a plain attack set, another ability does not wait for the shot in flight. If
            // the player has none, LocalAutoAttackId gives 0 and the result waits whatever its
            // ability.
            if (LocalAutoAttackId() is var plain and >= 1 && report.Ability != plain) show();
            else CombatImpactSync.DeferShot(show, hold, report.TargetId);
        }
        else if (SelvaneClipMixerDriver.LocalImpactPending) CombatImpactSync.Defer(show, hold);
        else show();
    }

    static SelvaneObjectNode? NodeOf(OID? oid) => SelvaneClient.Instance.Live()?.WorldManager.GetObjectNode(oid);

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}

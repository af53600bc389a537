/*
 * Keeps one looping effect on the object that the player has targeted, chosen by what that object
 * is and whether the player has attacked it. A target change stores the id in oid, and a combat
 * event sets isAttacking; both then call Refresh, as does the tick, to catch finished downloads,
 * deaths and changed properties. Refresh forgets the target, hides the mark or has Mark draw it.
 * The static fields all describe one target, and Forget resets them together.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>Marks the player's target, in place of the plain ring: one mark for a foe, one once it is attacked, and one for all others.</summary>
public static class QelOndaraSelector
{
    public const string MonsterFx = "UFX_MON01", AttackFx = "UFX_MON02", NpcFx = "UFX_NPC";
    public const float EffectScale = StagedPlay.UsualScale;

    /// <summary>Metres between the head and what stands over it.</summary>
    public const float HeadGap = 0.15f;

    /// <summary>The room that a staged effect leaves above its owner by itself.</summary>
    const float OverheadUnits = 5;

    /// <summary>The sound of a selection is that of its mark, played once and too small to be seen.</summary>
    const float UnseenScale = 0.0001f, ClickSeconds = 3;

    const int FramesBetweenLooks = 10;
    const long Nobody = -1;

    public static bool Enabled = true, ShowOnSelf;

    public static readonly HashSet<string> AttackEvents =
    [
        "CombatDamage", "CombatDamageCritical", "CombatMagicalDamage", "CombatMagicalCritical", "CombatMissed", "CombatDodged",
        "CombatParried", "CombatBlocked", "CombatEvaded", "CombatImmune", "CombatDebuffGained",
    ];

    static long oid = Nobody;
    static bool isAttacking, hasClicked;
    static OndaraFxEffect? live;
    static string? liveFx;

    public static string FxFor(SelvaneObjectNode node)
    {
        var isPlayer = node.ObjectType == ObjectNodeType.User;
        if (node.Oid == QelSafeClient.PlayerOid) return NpcFx;
        // A player with a reaction of -1 gets AttackFx at once, even while isAttacking is still
        // false.
        if (isPlayer && node.Properties.GetValueOrDefault("reaction").Is(out int reaction) && reaction < 0) return AttackFx;
        if (!isPlayer && !node.CheckBooleanProperty("attackable")) return NpcFx;
        return isAttacking ? AttackFx : MonsterFx;
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register()
    {
        SelvaneEventSystem.RegisterEvent(EVENTS.PLAYER_TARGET_CHANGED, OnTargetChanged);
        SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);
        MobController3D.DrawTargetDecal = !Enabled;
        EffectHost.Start(nameof(QelOndaraSelector), 0, Tick, static failure => GiveUp("selector host", failure));
    }

    static void Tick()
    {
        // While no mark stands, as during a download, each tick tries again; a standing one is
        // looked at only in frames divisible by 10.
        if (!live.Exists() || Clock.Frame % FramesBetweenLooks == 0) Refresh();
    }

    static void OnTargetChanged(SelvaneEventData happened)
    {
        try
        {
            MobController3D.DrawTargetDecal = !Enabled;
            // Comes before the checks, so that an unreadable id or one below 1 still clears the
            // mark of the earlier target.
            Forget();
            if (!Enabled || !long.TryParse(happened.eventArgs[0], CultureInfo.InvariantCulture, out var target) || target < 1) return;
            if (!ShowOnSelf && target == QelSafeClient.PlayerOid) return;
            oid = target;
            Refresh();
        }
        catch (Exception failure)
        {
            GiveUp("selector", failure);
        }
    }

    static void OnCombatEvent(SelvaneEventData happened) => QelMobOndaraFx.Warnings.Guard("selector combat", () =>
    {
        var words = new CombatWords(happened.eventArgs);
        if (!Enabled || isAttacking || !AttackEvents.Contains(words.Kind ?? "")) return;
        if (words.Target?.Oid != oid || words.Caster?.Oid != QelSafeClient.PlayerOid) return;
        isAttacking = true;
        Refresh();
    });

    static void Refresh()
    {
        if (oid == Nobody || !Sight.InWorld) return;
        if (CombatWords.Node(oid) is not { } node) Forget();
        // Over a fallen player's veil its arrow would shine through the words.
        else if (QelDeathVeil.IsUp || node.CheckBooleanProperty("deadstate")) RemoveMark();
        else if (node.SceneObject is { } body && FxFor(node) is var fx && (fx != liveFx || !live.Exists())) Mark(body, fx);
    }

    /// <summary>The old mark stays until the new one has been downloaded.</summary>
    static void Mark(SceneObject body, string fx)
    {
        // Asking starts the download. Returning leaves liveFx as it was, so the next look asks
        // again.
        if (QelMobOndaraFx.PrefabFor(fx) is not { } template || template.Sample.Get<OndaraFxEffect>() is null) return;
        RemoveMark();
        live = new StagedPlay(EffectScale, Loops: true) { Group = null }.Start(template, "FX_selector_" + fx, body);
        liveFx = fx;
        // The height is set in the effect's own units, so metres are divided by its scale, less
        // the room that it leaves by itself. At a scale of 0.25, a body of 1.85 metres would give
        // (1.85 + 0.15) / 0.25 - 5 = 3; the result is held at 1 or more.
        if (BodyHeight.Of(body, standing: true) is > 0 and var height)
            live!.OverrideOwnerHeight(MathF.Max(1, (height + HeadGap) / EffectScale - OverheadUnits));

        // One click for each target, so the change to the attack mark is silent. Without a mixer
        // group the flag stays unset, and the next new mark tries again.
        if (hasClicked || (body.Get<VATMobController>()?.sfxGroup ?? QelMobOndaraFx.Sfx()) is not { } group) return;
        hasClicked = true;
        new StagedPlay(UnseenScale) { Group = group }.Start(template, "SFX_selector", body)!.Object.DestroyAfter(ClickSeconds);
    }

    static void RemoveMark()
    {
        live.Live()?.Object.Destroy();
        live = null;
        liveFx = null;
    }

    static void Forget()
    {
        RemoveMark();
        oid = Nobody;
        isAttacking = false;
        hasClicked = false;
    }

    static void GiveUp(string where, Exception failure)
    {
        Forget();
        QelMobOndaraFx.Warn(where, failure);
    }
}

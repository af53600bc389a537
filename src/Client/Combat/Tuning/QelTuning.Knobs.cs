/*
 * Holds the values that automatic chasing, attacking, playing, potion use and path walking run on,
 * as public static fields that QelTuning finds by reflection. Each initialiser is the shipped
 * default, to which the field returns when a reply does not name it. A new knob needs a public
 * field that is neither const nor readonly, and a suffix of its own, since a duplicate makes
 * building the dictionary throw. A number also needs a range, or it would be clamped to 0. Ranges
 * apply to one knob at a time, so no relation between two knobs is enforced.
 */
namespace Qel;

// Every knob, with its key and what it means. Distances are in metres, times in seconds.
public static partial class QelTuning
{
    /// <summary>
    /// A switch leaves its bounds at 0 and they are not looked at, because ApplySwitch does not
    /// clamp. The text may be true, 1, yes or on, or false, 0, no or off, in upper or lower case.
    /// </summary>
    [Tuned("CHASE_ON", "auto-chase and the armed follow run at all")]
    public static bool ChaseOn = true;

    [Tuned("AUTOPLAY_ON", "auto-play runs at all")]
    public static bool AutoPlayOn = true;

    [Tuned("CONSUM_ON", "auto-consumable runs at all")]
    public static bool ConsumableOn = true;

    [Tuned("PATH_ON", "auto-path journeys (quest GO, Wayfinder) run at all")]
    public static bool PathOn = true;

    /// <summary>
    /// A text of 60 is stored as 40 with a warning, and the knob still counts as turned.
    /// </summary>
    [Tuned("CHASE_REACH_MELEE", "metres the chase stops at for a melee weapon", 0.5, 40)]
    public static float ChaseReachMelee = 2.5f;

    /// <summary>
    /// The field is a float although its default is written without a fraction, so 3.5 is accepted
    /// and not rounded.
    /// </summary>
    [Tuned("CHASE_REACH_SPEAR", "metres the chase stops at for a spear", 0.5, 40)]
    public static float ChaseReachSpear = 3;

    /// <summary>
    /// Works together with CHASE_RANGED_MIN_RANGE: at the shipped values the shortest ranged
    /// ability has a maxRange of 20, which gives a reach of 20 - 3 = 17 metres.
    /// </summary>
    [Tuned("CHASE_RANGED_BACKOFF", "ranged reach = the ability's maxRange minus this many metres", 0, 20)]
    public static float ChaseRangedBackoff = 3;

    [Tuned("CHASE_RANGED_MIN_RANGE", "an ability with maxRange at or above this counts as ranged", 1, 200)]
    public static float ChaseRangedMinRange = 20;

    /// <summary>
    /// Added to the reach, so that a target hovering at its edge does not start and stop the walk:
    /// with the melee reach of 2.5, walking resumes past 3.5 metres.
    /// </summary>
    [Tuned("CHASE_HYSTERESIS", "metres past the reach before the follow walks after the target again", 0, 20)]
    public static float ChaseHysteresis = 1;

    [Tuned("CHASE_STAND_MIN", "seconds to stand still after arriving before the follow may re-chase", 0, 5)]
    public static float ChaseStandMin = 0.4f;

    [Tuned("CHASE_FOLLOW_TICK", "seconds between follow distance checks", 0.05, 2)]
    public static float ChaseFollowTick = 0.2f;

    [Tuned("CHASE_MAX_DISTANCE", "metres past which a chase is abandoned", 5, 500)]
    public static float ChaseMaxDistance = 70;

    /// <summary>
    /// At the shipped value a skill with a range of 20 is approached to 14.2 metres.
    /// </summary>
    [Tuned("CHASE_ABILITY_BUFFER", "metres taken off a skill's range so the chase walks that much closer before casting", 0, 30)]
    public static float ChaseAbilityBuffer = 5.8f;

    [Tuned("CHASE_GRACE", "seconds after a chase starts during which player input does not cancel it", 0, 3)]
    public static float ChaseGrace = 0.25f;

    [Tuned("CHASE_STUCK_ON", "the stuck detector fires AUTOPLAY_STUCK")]
    public static bool ChaseStuckOn = true;

    /// <summary>
    /// Together with CHASE_STUCK_TIME this sets a slowest speed: 0.5 metres in 2.5 seconds is 0.2
    /// metres per second. Changing either knob moves it.
    /// </summary>
    [Tuned("CHASE_STUCK_DIST", "metres of progress in the stuck window that counts as moving", 0.05, 20)]
    public static float ChaseStuckDist = 0.5f;

    [Tuned("CHASE_STUCK_TIME", "seconds without that much progress before the chase is called stuck", 0.2, 60)]
    public static float ChaseStuckTime = 2.5f;

    [Tuned("CHASE_SETTLE_FIRST", "seconds after arriving before the first strike is sent", 0, 2)]
    public static float ChaseSettleFirst = 0.05f;

    [Tuned("CHASE_SETTLE_REFIRE", "seconds between the arrival strike re-sends", 0.02, 2)]
    public static float ChaseSettleRefire = 0.15f;

    /// <summary>
    /// Being an int, it takes a text of 4.6 as 5, where a float knob would keep the fraction.
    /// </summary>
    [Tuned("CHASE_SETTLE_TRIES", "how many times the arrival strike is re-sent", 1, 10)]
    public static int ChaseSettleTries = 3;

    /// <summary>
    /// Holds a square, so the bar itself is its root: 0.0225 is 0.15 * 0.15, the same bar as
    /// MOVE_INTENT_AXIS_LOW. To raise the bar to 0.2, send 0.04 here and 0.2 there.
    /// </summary>
    [Tuned("MOVE_INTENT_SQR", "squared stick magnitude that counts as the player really moving", 0.0001, 1)]
    public static float MoveIntentSqr = 0.0225f;

    [Tuned("MOVE_INTENT_AXIS", "raw joystick axis that counts as the player really moving (mobile)", 0.01, 1)]
    public static float MoveIntentAxis = 0.35f;

    [Tuned("MOVE_INTENT_AXIS_LOW", "the lower raw joystick bar the stock input path notifies on", 0.01, 1)]
    public static float MoveIntentAxisLow = 0.15f;

    [Tuned("ATK_MAINTAIN", "seconds between auto-attack re-asserts", 0.05, 5)]
    public static float AtkMaintain = 0.25f;

    /// <summary>
    /// Measured over one ATK_MAINTAIN interval, so the speed it stands for depends on that knob:
    /// 0.3 metres in 0.25 seconds is 1.2 metres per second, but in 0.5 seconds only 0.6.
    /// </summary>
    [Tuned("ATK_MOVE_TICK", "metres moved between re-asserts that cancels the swing", 0.02, 10)]
    public static float AtkMoveTick = 0.3f;

    [Tuned("ATK_MOVE_SPEED", "planar metres per second that cancels the swing", 0.05, 20)]
    public static float AtkMoveSpeed = 0.5f;

    [Tuned("ATK_ENGAGE_GRACE", "seconds after engaging during which the speed cancel is ignored", 0, 3)]
    public static float AtkEngageGrace = 0.25f;

    [Tuned("AP_TICK", "seconds between auto-play decisions", 0.05, 5)]
    public static float ApTick = 0.2f;

    [Tuned("AP_RETARGET", "seconds between auto-play target searches", 0.05, 10)]
    public static float ApRetarget = 0.5f;

    [Tuned("AP_TARGET_GRACE", "seconds auto-play waits after losing a target before finding a new one", 0, 30)]
    public static float ApTargetGrace = 2;

    [Tuned("AP_ABILITY_DELAY", "seconds between any two auto-play ability casts", 0, 30)]
    public static float ApAbilityDelay = 1.5f;

    /// <summary>
    /// AP_ABILITY_DELAY holds for a repeated ability too, so a value below 1.5 here changes nothing
    /// while that knob keeps its default.
    /// </summary>
    [Tuned("AP_SAME_ABILITY_DELAY", "seconds before auto-play repeats the same ability", 0, 120)]
    public static float ApSameAbilityDelay = 4;

    [Tuned("AP_CAST_BUFFER", "seconds auto-play waits after a cast for the casting flag to settle", 0, 10)]
    public static float ApCastBuffer = 0.5f;

    [Tuned("AP_SLOTS", "how many action-bar slots auto-play looks through", 1, 60)]
    public static int ApSlots = 5;

    [Tuned("AP_LONG_CD", "auto-play skips abilities whose cooldown is longer than this many seconds", 0, 3600)]
    public static float ApLongCd = 10;

    /// <summary>
    /// Counted in ticks and not in seconds, so its length follows AP_TICK: 5 beats last 1 second at
    /// a tick of 0.2, and 2.5 seconds at 0.5.
    /// </summary>
    [Tuned("AP_BEATS", "auto-play ticks between ability attempts in NormalAttackPriority mode", 0, 100)]
    public static int ApBeats = 1;

    [Tuned("AP_BLACKLIST_SECS", "seconds an unreachable or stuck auto-play target is skipped", 0, 600)]
    public static float ApBlacklistSecs = 20;

    [Tuned("AP_CANDIDATES", "nearest mobs the auto-play picker route-checks per search", 1, 64)]
    public static int ApCandidates = 12;

    /// <summary>
    /// A mob 10 metres away by route and 2 metres higher ranks as 10 + 2 * 8 = 26, behind one that
    /// is 25 metres away on level ground. At 0, height adds nothing.
    /// </summary>
    [Tuned("AP_DY_PENALTY", "route metres added per metre of height difference when ranking auto-play targets", 0, 200)]
    public static float ApDyPenalty = 8;

    [Tuned("AP_NO_PROGRESS_SECS", "seconds auto-play tolerates not closing in on an out-of-reach target", 1, 120)]
    public static float ApNoProgressSecs = 6;

    [Tuned("AP_UNREACHABLE_SKIP", "auto-play skips mobs with no walkable route (false = old +500 m penalty)")]
    public static bool ApUnreachableSkip = true;

    /// <summary>
    /// A fraction and not a percentage: a text of 50 is clamped to 1, which is met even at full
    /// health, whereas 0.5 means half.
    /// </summary>
    [Tuned("CONSUM_HP_AT", "health fraction at or below which a health potion is used", 0, 1)]
    public static float ConsumHpAt = 0.5f;

    [Tuned("CONSUM_MP_AT", "mana fraction at or below which a mana potion is used", 0, 1)]
    public static float ConsumMpAt = 0.3f;

    [Tuned("CONSUM_TICK", "seconds between auto-consumable checks", 0.1, 30)]
    public static float ConsumTick = 0.5f;

    [Tuned("PATH_WAYPOINT_R", "metres within which a path waypoint counts as reached", 0.1, 20)]
    public static float PathWaypointR = 0.9f;

    [Tuned("PATH_ARRIVE_R", "metres within which the destination counts as reached", 0.1, 20)]
    public static float PathArriveR = 0.6f;

    [Tuned("PATH_STANDOFF", "metres short of the destination the walk stops", 0, 20)]
    public static float PathStandoff = 1.3f;

    [Tuned("PATH_REPLANS", "re-plans allowed per obstacle before the journey gives up", 0, 50)]
    public static int PathReplans = 4;

    [Tuned("PATH_DIRECT_RANGE", "metres within which a failed path falls back to a straight walk", 0, 500)]
    public static float PathDirectRange = 30;

    [Tuned("PATH_CORNER_CUT",
        "metres a turn may be cut short when a waypoint is reached early (lower = wider berth at wall corners, 0 = old rule)", 0, 5)]
    public static float PathCornerCut = 0.35f;

    [Tuned("PATH_CORNER_CLEARANCE", "metres each route corner is nudged away from the wall it turns around", 0, 3)]
    public static float PathCornerClearance = 1;

    [Tuned("PATH_CORNER_PUSH_OUT", "route corners are nudged away from the wall (false = the old direction, which never took)")]
    public static bool PathCornerPushOut = true;

    [Tuned("PATH_FLOOR_AWARE", "chase/auto-play routes snap the player and the mob to their real floor and island")]
    public static bool PathFloorAware = true;

    [Tuned("PATH_LIVE_SNAP_XZ", "metres (XZ) the player may be from its own navmesh node", 0.5, 50)]
    public static float PathLiveSnapXZ = 6;

    /// <summary>
    /// Looser than PATH_TARGET_SNAP_Y: a height gap of 3 metres is within the 4 allowed for the
    /// player, but beyond the 2.5 allowed for a target.
    /// </summary>
    [Tuned("PATH_LIVE_SNAP_Y", "metres (height) the player may be from its own navmesh node", 0.5, 50)]
    public static float PathLiveSnapY = 4;

    [Tuned("PATH_TARGET_SNAP_XZ", "metres (XZ) a target may be from the player's island and still count as on it", 0.5, 50)]
    public static float PathTargetSnapXZ = 4;

    [Tuned("PATH_TARGET_SNAP_Y", "metres (height) a target may be from the player's island and still count as on it", 0.5, 50)]
    public static float PathTargetSnapY = 2.5f;

    [Tuned("CHASE_DIRECT_MAX_DY", "height difference above which a near target is routed instead of charged", 0.1, 50)]
    public static float ChaseDirectMaxDy = 1.5f;

    [Tuned("CHASE_UNREACH_ABORT", "seconds of no route before an auto-play chase gives the target up", 0, 30)]
    public static float ChaseUnreachAbort = 0.75f;

    /// <summary>
    /// With CHASE_PROGRESS_TIME this asks for 1 metre in 4 seconds, or 0.25 metres per second,
    /// slightly more than the 0.2 of the stuck detector.
    /// </summary>
    [Tuned("CHASE_PROGRESS_MIN", "metres an auto-play chase must close in the progress window", 0.1, 50)]
    public static float ChaseProgressMin = 1;

    [Tuned("CHASE_PROGRESS_TIME", "seconds of the auto-play chase progress window", 0.5, 60)]
    public static float ChaseProgressTime = 4;

    /// <summary>
    /// The one switch that ships off, so a reply that leaves it out turns the heartbeat off again.
    /// </summary>
    [Tuned("DIAG_LOG", "the chase writes its [ATK] heartbeat to the log")]
    public static bool DiagLog = false;
}

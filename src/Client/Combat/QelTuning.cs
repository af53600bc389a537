namespace Qel;

/// <summary>The numbers by which the game walks and fights in the player's stead. Distances are in metres, times in seconds.</summary>
public static class QelTuning
{
    public static bool ChaseOn = true, AutoPlayOn = true, ConsumableOn = true;
    /// <summary>A chase writes to the log how it is getting on.</summary>
    public static bool DiagLog;

    /// <summary>Where a chase stops for a spear, and for any other weapon of the hand.</summary>
    public static float ChaseReachSpear = 3, ChaseReachMelee = 2.5f;
    /// <summary>An ability that reaches so far counts as ranged, and is used from a little closer.</summary>
    public static float ChaseRangedMinRange = 20, ChaseRangedBackoff = 3;
    public static float ChaseMaxDistance = 70;
    /// <summary>Taken off an ability's range, so that the chase walks that much closer.</summary>
    public static float ChaseAbilityBuffer = 5.8f;
    /// <summary>How long a new chase outlasts the player's input.</summary>
    public static float ChaseGrace = 0.25f;
    /// <summary>A chase that makes less way than that in such a time is stuck.</summary>
    public static float ChaseStuckDist = 0.5f, ChaseStuckTime = 2.5f;
    /// <summary>Between arriving and the first blow.</summary>
    public static float ChaseSettleFirst = 0.05f;
    /// <summary>How often, and how far apart, that first blow is asked for.</summary>
    public static int ChaseSettleTries = 3;
    public static float ChaseSettleRefire = 0.15f;
    public static bool ChaseStuckOn = true;
    /// <summary>How far beyond its reach a target is followed, how soon after arriving, and how often that is checked.</summary>
    public static float ChaseHysteresis = 1, ChaseStandMin = 0.4f, ChaseFollowTick = 0.2f;
    /// <summary>A chase of auto-play has to come so much closer in such a time.</summary>
    public static float ChaseProgressMin = 1, ChaseProgressTime = 4;

    /// <summary>Blows end when the player moves further than that between two checks.</summary>
    public static float AtkMoveTick = 0.3f, AtkMaintain = 0.25f;
    /// <summary>They also end above this speed, though not in their first moments.</summary>
    public static float AtkMoveSpeed = 0.5f, AtkEngageGrace = 0.25f;

    /// <summary>How far the keys, squared, and the stick must be pushed for the player to be really moving.</summary>
    public static float MoveIntentSqr = 0.0225f, MoveIntentAxis = 0.35f;
    /// <summary>From how far on a push of the stick is told to the fight at all.</summary>
    public static float MoveIntentAxisLow = 0.15f;

    /// <summary>To how many of the nearest foes a route is planned when one is chosen.</summary>
    public static int ApCandidates = 12;
    /// <summary>How many metres of route each metre of height counts for.</summary>
    public static float ApDyPenalty = 8;
    public static bool ApUnreachableSkip = true;
    /// <summary>Between the decisions of auto-play, between its searches, and from the loss of a target to the first search.</summary>
    public static float ApTick = 0.2f, ApRetarget = 0.5f, ApTargetGrace = 2;
    /// <summary>After an ability: until the next one, until the same one, and until any decision.</summary>
    public static float ApAbilityDelay = 1.5f, ApSameAbilityDelay = 4, ApCastBuffer = 0.5f;
    /// <summary>How many slots are used before one comes again, and how many decisions are left to plain blows after an ability.</summary>
    public static int ApSlots = 5, ApBeats = 1;
    public static float ApLongCd = 10;
    /// <summary>A target that comes no closer for the first time is left alone for the second.</summary>
    public static float ApNoProgressSecs = 6, ApBlacklistSecs = 20;

    /// <summary>The shares of health and mana below which potions are drunk, and how often that is checked.</summary>
    public static float ConsumHpAt = 0.5f, ConsumMpAt = 0.3f, ConsumTick = 0.5f;
}

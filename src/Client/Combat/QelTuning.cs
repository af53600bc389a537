namespace Qel;

/// <summary>The numbers by which the game walks and fights in the player's stead. Distances are in metres, times in seconds.</summary>
public static class QelTuning
{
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

    /// <summary>How far the keys, squared, and the stick must be pushed for the player to be really moving.</summary>
    public static float MoveIntentSqr = 0.0225f, MoveIntentAxis = 0.35f;
    /// <summary>From how far on a push of the stick is told to the fight at all.</summary>
    public static float MoveIntentAxisLow = 0.15f;

    /// <summary>To how many of the nearest foes a route is planned when one is chosen.</summary>
    public static int ApCandidates = 12;
    /// <summary>How many metres of route each metre of height counts for.</summary>
    public static float ApDyPenalty = 8;
    public static bool ApUnreachableSkip = true;
}

/*
 * Builds the two steps of the trial from the player's progress: Trial is 0 while the pickaxe is
 * due, 1 while veins are to be mined, and higher once both are done. IsClaimable judges only the
 * current stage, and StepVerb turns that into the button of each step.
 */
using static Qel.MissionsPage;
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The Warden's trial: a first pickaxe, given or earned with shards, and then a few veins.</summary>
static class WardensTrial
{
    public const int TrialPickTid = 508420, TrialRewardVerida = 5000;

    /// <summary>
    /// Until the player's state is known nothing can be claimed. At stage 0 the pickaxe is free
    /// unless shards are required.
    /// </summary>
    public static bool IsClaimable => MeKnown && Trial switch
    {
        0 => !TrialShards || Shards >= ShardNeed,
        1 => Mined >= TrialMines,
        _ => false,
    };

    public static IEnumerable<Errand> Steps =>
        [PickaxeStep() with { Items = [(TrialPickTid, 1)] }, VeinStep() with { Verida = TrialRewardVerida }];

    static Errand PickaxeStep()
    {
        var verb = StepVerb(isDone: Trial > 0, isAhead: false);
        const string Gift = "Take your first pickaxe. The Warden gives it freely.";
        // The gift counts to 1, so Trial itself serves as progress, with a negative value shown as
        // 0.
        if (!TrialShards) return new("gift", "The Warden's gift", Gift, "trial", Math.Max(0, Trial), 1, verb, Trial_);

        var text = $"Pick {ShardNeed} Glimmering Shards by hand around the camp.";
        return new("shards", "Gather Glimmering Shards", text, "shards", Shards, ShardNeed, verb, Trial_) { WellTid = ShardTid };
    }

    /// <summary>
    /// Mined counts only during stage 1; before it the bar is empty, and after it full.
    /// </summary>
    static Errand VeinStep() => new(
        "veins", $"Mine {ResourcesPart.Count(TrialMines)} veins", "Strike them with your pickaxe. Tap STRIKE! when a vein glints.", "mine",
        Trial switch { > 1 => TrialMines, 1 => Mined, _ => 0 }, TrialMines, StepVerb(isDone: Trial > 1, isAhead: Trial == 0), Trial_);

    /// <summary>
    /// The order matters: IsClaimable knows nothing of steps, so finished and later ones must be
    /// sorted out before it is asked.
    /// </summary>
    static MissionsPage.Verb StepVerb(bool isDone, bool isAhead) =>
        !MeKnown ? MissionsPage.Verb.None
        : isDone ? MissionsPage.Verb.Done
        : isAhead ? MissionsPage.Verb.Next
        : IsClaimable ? MissionsPage.Verb.Claim
        : MissionsPage.Verb.Go;
}

using static Qel.FeetRules.Answer;
using static Qel.Happening;

namespace Qel;

/// <summary>
/// The answer of each leader to each event on the way. Whoever starts to lead ends the one before, so no start stands here; only the three of a fight
/// lead together.
/// </summary>
static class FeetRules
{
    public enum Answer { GoesOn, Waits, Ends }

    static readonly Happening[] columns =
        [               Steers, Halts,  PressesSlot, Casts,  IsHeld, IsThrown, IsStruck, ChoosesOther, IsSetDown, SetsToWork, Strikes, Dies];

    static readonly Dictionary<Leader, Answer[]> table = new()
    {
        [Leader.Click] =
            [           Ends,   Ends,   Ends,        Waits,  Waits,  Ends,     GoesOn,   GoesOn,       Ends,      Ends,       GoesOn,  Ends],
        [Leader.Errand] =
            [           Ends,   Ends,   Ends,        Waits,  Waits,  Ends,     GoesOn,   Ends,         Ends,      Ends,       GoesOn,  Ends],
        [Leader.Journey] =
            [           Ends,   Ends,   Ends,        Waits,  Waits,  GoesOn,   GoesOn,   GoesOn,       Ends,      Ends,       GoesOn,  Ends],
        [Leader.Chase] =
            [           Ends,   GoesOn, GoesOn,      Ends,   Waits,  GoesOn,   GoesOn,   Ends,         Ends,      Ends,       GoesOn,  Ends],
        [Leader.Follow] =
            [           Ends,   GoesOn, GoesOn,      Ends,   Waits,  GoesOn,   GoesOn,   Ends,         Ends,      Ends,       GoesOn,  Ends],
        [Leader.AutoBattle] =
            [           Ends,   GoesOn, GoesOn,      Waits,  Waits,  GoesOn,   GoesOn,   GoesOn,       Ends,      Waits,      GoesOn,  Ends],
        [Leader.AutoMining] =
            [           Ends,   Ends,   GoesOn,      Waits,  Waits,  GoesOn,   Ends,     GoesOn,       Ends,      Waits,      Ends,    Ends],
        [Leader.AutoRun] =
            [           Ends,   Ends,   GoesOn,      Waits,  Waits,  GoesOn,   GoesOn,   GoesOn,       Ends,      Ends,       GoesOn,  Ends],
    };

    public static Answer Of(Leader leader, Happening what) => table[leader][Array.IndexOf(columns, what)];

    /// <summary>A chase may be automatic play's own, and whom it was after is followed again when it ends.</summary>
    public static bool GoTogether(Leader one, Leader other) => IsOfAFight(one) && IsOfAFight(other);

    static bool IsOfAFight(Leader leader) => leader is Leader.Chase or Leader.Follow or Leader.AutoBattle;
}

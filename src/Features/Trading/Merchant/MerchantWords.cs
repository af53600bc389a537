/*
 * Holds the phrases a merchant speaks and works out how he words his buying rate. Most are
 * constants to be said as they stand, but LineSell is a pattern whose {0} is filled by SellLine
 * from the factor it is given. The class keeps nothing between calls.
 */
namespace Qel;

/// <summary>The lines that every merchant says.</summary>
static class MerchantWords
{
    public const string LineGreet = "Steady hands, fair weights. What do you need, traveller?";
    public const string LineSell = "Show me what you carry. I pay {0}, same as any honest stall.";
    public const string LineAnother = "Another? Good. They keep.";
    public const string LineLast = "That is the last of them, friend.";
    public const string LineNotYet = "Not yet, traveller. Come back a little stronger.";
    public const string LineClear = "Changed your mind? No harm done.";
    public const string LineThanks = "Pleasure doing business. Mind the road.";
    public const string LineShort = "Your purse says otherwise, friend.";
    public const string LineSold = "Fair weight, fair coin.";
    public const string LineTray = "Fair weight. On the tray.";
    public const string LineJunk = "Junk. I will take it off your hands.";
    public const string LineNoRoom = "Your bag is full, friend. Make room and ask again.";
    public const string LineGone = "I have none of that left to sell you.";
    public const string LineWait = "One moment while I count it out...";
    public const string LineNoWord = "No word back from the counter yet. Try PAY again.";
    public const string LineLate = "That one went through after all. The rest is still in your basket.";

    public static readonly string[] PickLines = ["A fine choice.", "That one's popular.", "You have an eye.", "Steady hands made that."];

    public static string SellLine(float factor)
    {
        // The first match wins: 0 or less names no share, 0.25 gives "a quarter", 0.5 gives
        // "half", and 0.3 falls through to "30 in the hundred".
        var share = factor <= 0 ? "what it is worth"
            : IsAbout(0.25f) ? "a quarter"
            : IsAbout(0.5f) ? "half"
            : $"{MathF.Round(factor * 100)} in the hundred";
        return LineSell.Replace("{0}", share);

        // The margin grows with the share, about 0.00000025 for a quarter. It forgives float
        // rounding only, so 0.2501 is worded as "25 in the hundred".
        bool IsAbout(float round) => MathF.Abs(factor - round) < round * 1e-6f;
    }
}

/*
 * Gives the window the merchant's phrases and words the rate at which he buys. Code elsewhere in
 * the class passes the constants to Say, while LineSell first needs its {0} filled by SellLine.
 */
namespace Qel;

// What every merchant says.
public sealed partial class QelMerchantWindow
{
    const string LineGreet = "Steady hands, fair weights. What do you need, traveller?";
    const string LineSell = "Show me what you carry. I pay {0}, same as any honest stall.";
    const string LineAnother = "Another? Good. They keep.";
    const string LineLast = "That is the last of them, friend.";
    const string LineNotYet = "Not yet, traveller. Come back a little stronger.";
    const string LineClear = "Changed your mind? No harm done.";
    const string LineThanks = "Pleasure doing business. Mind the road.";
    const string LineShort = "Your purse says otherwise, friend.";
    const string LineSold = "Fair weight, fair coin.";
    const string LineTray = "Fair weight. On the tray.";
    const string LineJunk = "Junk. I will take it off your hands.";
    const string LineNoRoom = "Your bag is full, friend. Make room and ask again.";
    const string LineGone = "I have none of that left to sell you.";
    const string LineWait = "One moment while I count it out...";
    const string LineNoWord = "No word back from the counter yet. Try PAY again.";
    const string LineLate = "That one went through after all. The rest is still in your basket.";

    /// <summary>
    /// Add picks from these by the remainder of the template id, so the array may change in length
    /// but must not be empty.
    /// </summary>
    static readonly string[] PickLines = ["A fine choice.", "That one's popular.", "You have an eye.", "Steady hands made that."];

    internal static string SellLine(float factor)
    {
        // The tests run from top to bottom: 0 or less avoids naming a share, 0.5 gives "half", and
        // 0.4 ends as "40 in the hundred".
        var share = factor <= 0 ? "what it is worth"
            : IsAbout(0.25f) ? "a quarter"
            : IsAbout(0.5f) ? "half"
            : $"{MathF.Round(factor * 100)} in the hundred";
        return LineSell.Replace("{0}", share);

        // Compares with a margin in proportion to the share, so that float rounding does not turn
        // "half" into "50 in the hundred".
        bool IsAbout(float round) => MathF.Abs(factor - round) < round * 1e-6f;
    }
}

/*
 * Writes one property of the player into a label, once at the start and again at each change,
 * provided there is a player when Listen runs.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>One stat of the player as a number.</summary>
public sealed class CanvasStatText : ListeningComponent
{
    public CanvasLabel? text, RichText;
    public string prop = "";

    protected override void Listen(Wiring wiring)
    {
        // With neither label set, the one on its own object serves.
        if (text is null && RichText is null) RichText = Get<CanvasLabel>();
        if (QelSafeClient.Player is not { } player) return;
        wiring.Properties(player, [prop], Show);
        Show();

        void Show()
        {
            if (player.PropertyExists(prop)) (text, RichText).Write(player.GetPropertyStatWithPrecision(prop).ToString(CultureInfo.InvariantCulture));
        }
    }
}

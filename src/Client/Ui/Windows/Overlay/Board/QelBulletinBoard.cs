/*
 * Collects chat lines sent on one reserved channel and scrolls them, one at a time, over a strip
 * of the overlay. Listen fills the queue from the chat event, and Tick takes the next post once
 * none is running, then moves it a step. They share current and passesLeft: a count above zero
 * means that a post is running, and only then does a click on it open a whisper to its sender.
 */
using Selvane;

namespace Qel;

/// <summary>The posts that players have paid for. Each crosses the top of the screen twice, and only while nothing hides the world.</summary>
public sealed class QelBulletinBoard
{
    public const int Channel = -7;
    /// <summary>
    /// A strip 1920 wide moves its post by 187.5 units a second, so speed grows with the screen.
    /// </summary>
    const float ScreenWidthsPerSecond = 0.09765625f;
    const int Passes = 2, QueueMax = 20;

    readonly record struct Entry(string Text, string Sender);

    readonly Queue<Entry> queue = [];
    readonly Element strip;
    readonly Label plate;
    Entry current;
    int passesLeft;
    /// <summary>How far the post has come from the right edge.</summary>
    float travelled;

    internal QelBulletinBoard(Element screen)
    {
        strip = screen.Need("ov_board");
        plate = screen.Need<Label>("ov_board_text");
        strip.Displayed = false;
    }

    /// <summary>A post is one line.</summary>
    internal static string OnOneLine(string text) => text.Replace('\n', ' ').Replace('\r', ' ').Trim();

    internal void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CHAT_MSG_SAY, said =>
        {
            if (said.eventArgs is [{ Length: > 0 } text, var sender, var channel, ..] && channel == $"{Channel}" && queue.Count < QueueMax)
                queue.Enqueue(new(OnOneLine(text), sender ?? ""));
        });
        wiring.On<PointerDown>(plate, down =>
        {
            // The count must be tested first: a failed TryDequeue in Tick leaves current at its
            // default, whose Sender is null.
            if (passesLeft == 0 || current.Sender.Length == 0) return;
            Door<IChatDoor>.Window?.StartWhisper(current.Sender);
            down.Stop();
        });
    }

    internal void Tick(bool isSeen)
    {
        // TryDequeue overwrites current even when the queue is empty, so it stands last and is not
        // reached while a post runs.
        if (isSeen && passesLeft == 0 && queue.TryDequeue(out current))
        {
            plate.Plain = current.Sender.Length > 0 ? $"{current.Text} : [{current.Sender}]" : current.Text;
            passesLeft = Passes;
            travelled = 0;
        }
        strip.Displayed = isSeen && passesLeft > 0;
        // Leaving before the move pauses a hidden post, which later goes on from the same spot.
        if (!strip.Displayed) return;

        var width = strip.Box.Width;
        travelled += width * ScreenWidthsPerSecond * Clock.UnscaledStep;
        // A pass ends when the text's tail has left too: 1920 of strip plus 480 of text is 2400
        // units, or 12.8 seconds.
        if (travelled > width + plate.Box.Width) (passesLeft, travelled) = (passesLeft - 1, 0);
        plate.Style.Translate = new Vector2(-travelled, 0);
    }
}

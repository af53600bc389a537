/*
 * Turns the server's replies about gifts into the current character's standing, and into what the
 * player gets to see. Watch ties three reply names to their readers: a state replaces the tracks
 * whole, a reward patches the one track it names and shows what was received, and a result ends
 * the waiting claims and words a refusal. Watch also runs KeepFresh in each frame, which sends the
 * status requests that a state answers. The readers change the standing first and call TellChanged
 * last, so listeners find the new values.
 */
using Selvane;

namespace Qel;

// What the server tells of gifts.
public static partial class QelEvGift
{
    /// <summary>Tells on the card of things received that they came by letter instead.</summary>
    internal const string Mailed = "In your mail, from The Vellumar";

    /// <summary>The sentence for a refusal; empty for what needs none.</summary>
    public static string Words(string reason, string detail) => reason switch
    {
        "NoTrack" => "That gift is not open right now.",
        "Level" => int.TryParse(detail, out var level) && level > 0 ? $"Reach level {level} first." : "Reach a higher level first.",
        "Failed" => "Something went wrong. Nothing was lost; try again.",
        "TakenToday" => "Today's gift is already yours. The next one comes when the day turns.",
        "Complete" => "Every day of this gift is already yours.",
        "Disabled" => "Event gifts are not open yet.",
        "NoReward" => "There is no gift for today.",
        _ => "",
    };

    static void ReadState(ReplyReader reply)
    {
        var mine = Mine;
        mine.Known = true;
        mine.Enabled = reply.Flag("enabled");
        mine.NextResetMs = reply.Long("nextResetMs");
        mine.ServerTime.Hear(reply.Long("nowMs"));
        // The list is replaced, not merged, so a Track held from before gets no more updates and
        // must be looked up again through Of. Rows without a code are dropped, as Of finds nothing
        // for an empty one.
        mine.Tracks = [.. reply.Rows("n").Select(row => ReadTrack(reply, row)).Where(static track => track.code.Length > 0)];
        TellChanged();
    }

    /// <summary>
    /// A key is the field's name with the row number behind it: row 2 is read from "code2", "need2"
    /// and so on.
    /// </summary>
    static Track ReadTrack(ReplyReader reply, int row) => new()
    {
        code = reply.Text($"code{row}"), name = reply.Text($"name{row}"), startsMs = reply.Long($"startsMs{row}"),
        endsMs = reply.Long($"endsMs{row}"),
        open = reply.Flag($"open{row}"), today = reply.Flag($"today{row}"), done = reply.Flag($"done{row}"),
        auto = reply.Flag($"auto{row}"), streak = reply.Flag($"streak{row}"), need = reply.Int($"need{row}"), days = reply.Int($"days{row}"),
        nextItem = reply.Int($"nextItem{row}"), nextQty = reply.Long($"nextQty{row}"), nextDay = reply.Int($"nextDay{row}"),
    };

    static void ReadReward(ReplyReader reply)
    {
        // A row without an item above 0 shows nothing; a quantity of 0 is still shown as 1.
        foreach (var row in reply.Rows("n"))
            if (reply.Int($"item{row}") is > 0 and var item) QelOverlay.Received(item, Math.Max(1, reply.Int($"qty{row}", 1)));
        if (reply.Long("mailed") is > 0 and var mailed) QelOverlay.ReceivedAmount(Mailed, mailed, null);
        // Patches the track at once, so that Waiting falls without a new state. An unknown code
        // changes no track.
        if (Of(reply.Text("code")) is { } track)
        {
            track.today = true;
            // The count never falls here: with need 7 and 6 days taken, a reported day 7 makes it
            // 7 and the track done. With need 0 a track is never done by this.
            track.days = Math.Max(track.days, reply.Int("day", track.days));
            track.done = track.need > 0 && track.days >= track.need;
        }
        QelUIAudio.Open();
        TellChanged();
    }

    static void ReadResult(ReplyReader reply)
    {
        // Ends the waiting claims of all tracks, as no code is read here, whether the claim
        // succeeded or not.
        Mine.Claims.Clear();
        if (reply.Flag("ok")) return;
        // A reason that Words does not know gives an empty line, and no message is shown.
        if (Words(reply.Text("reason"), reply.Text("detail")) is { Length: > 0 } line) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, line);
        // No track has changed, but its button is free again, so that "try again" can be followed.
        TellChanged();
    }

    static void TellChanged() => Listeners.Tell("[Qel EvGift] a listener threw", Changed);

    /// <summary>Listens and keeps asking, whether or not any window of events is open.</summary>
    [StandsIn(Setups.Game)]
    sealed class Watch : ListeningComponent, IEventGiftDoor
    {
        int IEventGiftDoor.Waiting => Waiting;

        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("qelEvGift.state", ReadState);
            wiring.Reply("qelEvGift.reward", ReadReward);
            wiring.Reply("qelEvGift.result", ReadResult);
        }

        protected override void OnFrame() => KeepFresh();
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => Changed = null;
}

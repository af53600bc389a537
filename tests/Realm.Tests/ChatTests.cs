/*
 * Sends chat over channels, by command and by speech, and checks who hears which lines. Send makes
 * the request that a client makes, and Lines gives what a companion has been told. The refusals
 * are lines too, so an exact list shows both that the sender was answered and that nothing else
 * came through.
 */
namespace Tests;

public class ChatTests : RealmTest
{
    /// <summary>
    /// Raises the level on both the account and the character of Mara each time it is read.
    /// </summary>
    Companion Master
    {
        get
        {
            var master = World.Companion("Mara");
            World.Do(_ => master.Account.AdminLevel = master.Character.AdminLevel = 3);
            return master;
        }
    }

    static void Send(Companion sender, int channel, string message) =>
        sender.Ask("sv.GLOBAL_CHAT", new() { ["channel"] = channel, ["message"] = message });

    [Theory]
    [InlineData(-2, " the realm closes")]
    [InlineData(-3, "name:Ben|10|")]
    [InlineData(-4, "name:Ben")]
    [InlineData(-6, "")]
    public void Announcing_and_muting_are_for_game_masters(int channel, string message)
    {
        // Drops what Ben heard earlier, so that the empty list below speaks of this message alone.
        Ben.ForgetHeard();
        Send(Ann, channel, message);
        Assert.Equal(["Only a Game Master can do that."], Lines(Ann));
        Assert.Empty(Lines(Ben));
    }

    [Fact]
    public void A_whisper_reaches_one_ear()
    {
        var oldMan = World.Companion("Old Man");
        var ben = Ben;
        // The quotes keep a name with a space together, as otherwise it could not be told from the
        // message.
        Ann.Command("/whisper \"Old Man\" good evening");
        Assert.Equal(["[from Ann]: good evening"], Lines(oldMan));
        Assert.Equal(["[to Old Man]: good evening"], Lines(Ann));
        Assert.Empty(Lines(ben));
    }

    [Fact]
    public void Whoever_is_blocked_is_not_heard_by_those_who_did_it()
    {
        var ann = Ann;
        var ben = Ben;
        var old = World.Companion("Old Man");
        ben.Ask("social.ADD_BLOCK", new() { ["blockOid"] = new Oid(ann.Id) });
        Send(ann, -1, "Buy my nails");
        Send(ann, 10, "Nails!");
        ann.Speak("Nails?");
        Assert.Empty(Lines(ben));
        Assert.Equal(["Buy my nails", "Nails!", "Nails?"], Lines(old));
    }

    [Fact]
    public void One_who_is_muted_is_heard_on_no_channel_until_the_time_is_over()
    {
        var (ann, ben) = (Ann, Ben);
        // The message holds the id of the player, the minutes and the reason, parted by bars.
        Send(Master, -3, $"{ann.Id}|15|spam");
        Assert.Equal(["You have been muted for 15 minutes."], Lines(ann));
        Send(ann, -1, " anybody");
        Send(ann, 10, " anybody");
        ann.Command("/whisper Ben psst");
        Assert.Empty(Lines(ben));

        // Exactly the 15 minutes of the mute, so it is over at its last moment and not after it.
        World.Do(world => world.Clock.Calendar += TimeSpan.FromMinutes(15));
        Send(ann, -1, " back again");
        // The list holds this line only, so what was said while muted is not delivered later. The
        // leading space is gone.
        Assert.Equal(["back again"], Lines(ben));
    }

    [Fact]
    public void A_client_starts_no_effect_but_a_gesture()
    {
        Ann.Ask("sv.PLAY_COORD_EFFECT", new() { ["coordEffect"] = "Blessing", ["hasTarget"] = false });
        Assert.Equal(["There is no such emote."], Lines(Ann));
    }
}

/*
 * Checks how companions behave towards players and one another: looks, whispers, friendship,
 * rematches and purchases at a stall. World.Inhabit switches such behaviour on, so two of the
 * tests first run without it and expect nothing to happen. A test sets Ann up, sends a command or
 * request as her client would, lets time go by with Pass, and reads what she has heard or owns.
 * ForgetHeard goes before the wait whose messages count, since Last could otherwise find an older
 * one.
 */
namespace Tests;

/// <summary>What the companions of the inhabited realm do of their own accord. Ann and Ben are players to them.</summary>
public sealed class CompanyTests : RealmTest
{
    Companion Devi => World.Companion("Devi");

    [Fact]
    public void What_companions_wear_is_there_to_be_seen_and_changes_nothing_else()
    {
        var names = World.Book["companions"].Where(static companion => companion.Has("model")).Select(static companion => companion.Name).ToArray();
        // The copies have to be taken before Inhabit, and in the order of names, on which Zip
        // relies to pair them.
        Properties[] before = [.. names.Select(name => new Properties(World.Companion(name).Properties))];
        World.Inhabit<Companions>();
        foreach (var (name, known) in names.Zip(before))
        {
            // A key that was not there before counts as changed too, since its known value then
            // reads as null.
            var changes = World.Companion(name).Properties.Where(now => !Equals(now.Value, known.GetValueOrDefault(now.Key)) && now.Value is not "").ToArray();
            Assert.True(changes.Length >= 3, $"{name} wears next to nothing");
            Assert.All(changes, static change => Assert.True(change.Key is "weight" || change.Key.EndsWith("DisplayVAL", StringComparison.Ordinal), change.Key));
        }
    }

    [Fact]
    public void A_companion_answers_a_players_whisper_but_no_companions()
    {
        Ann.Command("/whisper Devi hello");
        Pass(3);
        Assert.DoesNotContain(Lines(Ann), static line => line.StartsWith("[from", StringComparison.Ordinal));
        World.Inhabit<Companions>();
        for (var i = 0; i < 2; i++)
        {
            Ann.Command("/whisper Devi hello");
            Pass(3);
        }
        // The same whisper sent twice has to bring two different answers: one line repeated would
        // count once after Distinct.
        Assert.Equal(2, Lines(Ann).Where(static line => line.StartsWith("[from Devi]: ", StringComparison.Ordinal)).Distinct().Count());
        World.Companion("Eshan").Command("/whisper Devi hello");
        Pass(3);
        Assert.DoesNotContain(Lines(World.Companion("Eshan")), static line => line.StartsWith("[from", StringComparison.Ordinal));
    }

    [Fact]
    public void After_a_trade_a_companion_offers_its_friendship_once_to_a_player_who_stands_by()
    {
        World.Inhabit<Companions>();
        World.Inhabit<Friends>();
        Ann.Answers = Answers.Never;
        // The elements are worked out from left to right, so this is one story of three trades.
        // Ann walks on after the first and is not asked, which does not use up the offer; she
        // stands still after the second and is asked; she declines, and the third brings no
        // question.
        Assert.Equal([false, true, false], [TradeAndSee(walksOn: true), TradeAndSee(walksOn: false), TradeAndSee(walksOn: false)]);

        bool TradeAndSee(bool walksOn)
        {
            World.Try(Ann, "as Devi trade");
            Ann.Ask("sv.TRADE_START_REQ_RESPONSE", new() { ["requesterOid"] = new Oid(Devi.Id) });
            Pass(3);
            Ann.Ask("sv.TRADE_OFFER_REQ", new()
            {
                ["partnerOid"] = new Oid(Devi.Id), ["accepted"] = true, ["cancelled"] = false,
                ["offerItems"] = new List<object?>(), ["offerCurrencies"] = new Properties(),
            });
            Pass(3);
            Assert.Equal((byte)1, Ann.Last("sv.TRADE_COMPLETE")!["status"]);
            // Her place stays the same in both cases; the second argument alone tells whether she
            // is on the move.
            Ann.StepTo(Ann.Place, walksOn ? new(0, 0, 1) : default);
            Ann.ForgetHeard();
            Pass(10);
            if (Ann.Last("social.INVITE_FRIENDS") is not { } question) return false;
            Ann.Ask("social.INVITE_RESPONSE", new() { ["inviterOid"] = question["inviterOid"], ["response"] = "decline" });
            return true;
        }
    }

    [Fact]
    public void A_companion_that_has_lost_a_duel_rests_and_asks_for_one_rematch()
    {
        World.Inhabit<Companions>();
        World.Inhabit<Combat>();
        Ann.Answers = Answers.Never;
        World.TakeTo(Devi, Ann.Instance, Ann.Place + new Place(0, 0, 2));
        Ann.Command("/duel", Devi);
        // In the first round Devi loses the duel Ann asked for, rests and challenges her. Ann
        // accepts, which starts the second round, and after that one no challenge may come.
        for (var duel = 0; duel < 2; duel++)
        {
            Pass(6);
            World.Do(world => world.Get<Combat>().Hurt(Ann, Devi, 100_000));
            // A blow of 100,000 leaves the loser with 1 health. This is read before time goes on,
            // as the rest would raise it.
            Assert.Equal(1, Devi.Properties.Find<int>("health"));
            Ann.ForgetHeard();
            Pass(15);
            Assert.Equal(Devi.Properties["health-max"], Devi.Properties["health"]);
            Assert.Equal(duel == 0 ? "Devi" : null, Ann.Last("Duel_Challenge")?["challenger"]);
            if (duel == 0) Ann.Command("/duelAccept");
        }
    }

    /// <summary>The traders of the auction want 22 for a Small Amrita, and the shops 15. Of the sabre the traders have only a better one.</summary>
    [Theory]
    [InlineData("Small Amrita", 5, 15, false), InlineData("Small Amrita", 5, 14, true)]
    [InlineData("Small Amrita", 5, 8, true), InlineData("Small Amrita", 5, 7, false)]
    [InlineData("Lampwarden's Sabre", 1, 4000, false), InlineData("Lampwarden's Sabre", 1, 3999, true)]
    public void Somebody_buys_at_a_players_stall_what_is_cheaper_than_elsewhere_and_no_gift_for_a_friend_also_after_a_restart(
        string ware, int count, int price, bool sells)
    {
        // The price is for one piece: five Small Amrita at 14 bring 70 Verida. The rows stand
        // close on both sides of a limit: 15 equals the shops and is refused, 14 is bought; 8 is
        // still bought, 7 is not.
        World.Try(Ann, $"give {ware} {count}");
        Ann.Ask("sv.QEL_VEND", new() { ["verb"] = "open", ["hours"] = 1, ["skin"] = "classic" });
        Ann.Ask("sv.START_SHOP", new()
        {
            ["message"] = "Warm lamps", ["sitemOid0"] = new Oid(Held(ware).Id), ["sitemCurr0"] = 1, ["sitemCost0"] = (long)price, ["sellNum"] = 1,
        });
        Pass(130);
        Assert.Equal((0, 1), (Ledger.Count(Ann, "Verida"), Ann.Last("list_player_shop")!["num"]));
        // Ends the world; its next use starts it again, and the stall has to have outlived that.
        Close();
        World.Inhabit<Companions>();
        World.Inhabit<Stalls>();
        Pass(130);
        Assert.Equal(sells ? (count * price, 0) : (0, 1), (Ledger.Count(Ann, "Verida"), Ann.Last("list_player_shop")!["num"]));
    }

    /// <summary>
    /// Single wants exactly one match, so a gift split into two stacks would throw here.
    /// </summary>
    Item Held(string name) => Ann.Belongings.Items.Single(item => Ledger.DefinitionOf(item).Name == name);
}

/*
 * Covers trade, repair, dialogue and quests with the people of the world. Meet spawns somebody
 * beside Ann; a test then sends typed commands at them and checks the ledger and what Ann has
 * heard. Quests go through Take, which asks for the offer and accepts it by raising the answer as
 * an event; the id it returns names that quest in later commands, written as 16 hex digits. Slay
 * raises the event of a kill without any fight. What was heard earlier stays until it is
 * forgotten, so several tests depend on the order of their steps.
 */
namespace Tests;

public sealed class PeopleTests : RealmTest
{
    const string Ford = "A Light for the Ford";
    const int Amrita = 1301, Silfrijan = 502610, Ring = 1107, Gloves = 1103, Lampwort = 1403;
    const int Brahma = 9, Shiva = 11;

    Creature Meet(string name, float away = 2) => World.Spawn(name, place: Ann.Place + new Place(away, 0, 0));

    void Slay(string name, int count) => World.Do(world => world.Raise(new Killed(Ann, name, count)));

    /// <summary>
    /// Returns the id also when the realm turns the acceptance down, so a caller who expects a
    /// refusal must check Quests.IsOn.
    /// </summary>
    long Take(int quest, Creature giver)
    {
        Ann.Command($"/startInteraction {quest} Quest", giver);
        var id = Ann.Last("sv.QUEST_OFFER")!.Need<Oid>("questID0").Value;
        World.Do(world => world.Raise(new QuestAnswer(Ann, giver.Id, id, true)));
        return id;
    }

    string[] RepliesOf(Creature npc)
    {
        Ann.Command("/getNpcInteractions", npc);
        return [.. Ann.Last("npc_interactions")!.Where(entry => entry.Key.StartsWith("interactionType_")).Select(entry => (string)entry.Value!)];
    }

    /// <summary>
    /// A Small Amrita costs 15: four take 60 from 1000, while 67 would need 1005. The largest int
    /// must not wrap round to a price she can pay. Standing 20 away from Barro, or naming a ware he
    /// does not sell, is answered with no_item.
    /// </summary>
    [Theory]
    [InlineData(Amrita, 4, 2, "success", 4, 940)]
    [InlineData(Amrita, 67, 2, "insufficient_funds", 0, 1000)]
    [InlineData(Amrita, int.MaxValue, 2, "insufficient_funds", 0, 1000)]
    [InlineData(Amrita, 0, 2, "no_item", 0, 1000)]
    [InlineData(Amrita, -3, 2, "no_item", 0, 1000)]
    [InlineData(Amrita, 1, 20, "no_item", 0, 1000)]
    [InlineData(Lampwort, 1, 2, "no_item", 0, 1000)]
    [InlineData(Ring, 1, 2, "no_item", 0, 1000)]
    public void A_purchase_happens_whole_or_is_answered_with_its_reason(int ware, int count, float away, string result, int got, int left)
    {
        World.Try(Ann, "give Verida 1000");
        Ann.Command($"/purchaseItem {ware} {count}", Meet("Barro", away));
        Assert.Equal(result, Ann.Last("item_purchase_result")!["result"]);
        Assert.Equal((got, left), (Ledger.Count(Ann, "Small Amrita"), Ledger.Count(Ann, "Verida")));
    }

    [Fact]
    public void A_small_stock_runs_out_and_comes_back()
    {
        var barro = Meet("Barro");
        World.Try(Ann, "give Verida 100000");
        Ann.Command($"/purchaseItem {Silfrijan} 6", barro);
        // Forgotten here so that the list found below must have come with the refused purchase,
        // not with the earlier one.
        Ann.ForgetHeard();
        Ann.Command($"/purchaseItem {Silfrijan} 1", barro);
        Assert.Equal(6, Ledger.Count(Ann, "Silfrijan"));
        // The shelf that is shown may be older than the last purchase.
        Assert.NotNull(Ann.Last("MerchantList"));
        Pass(301);
        Ann.Command($"/purchaseItem {Silfrijan} 1", barro);
        Assert.Equal(7, Ledger.Count(Ann, "Silfrijan"));
    }

    [Fact]
    public void A_repair_mends_and_charges_only_what_was_named()
    {
        var shield = Ledger.Make("Gatewatch Shield");
        Deal(deal => deal.Give(Ann, "Verida", 1000).Give(Ann, shield with { Durability = 0 }).Give(Ann, shield with { Durability = 1 }));
        var broken = Ann.Belongings.Items.First(item => item.Durability == 0);
        Ann.Ask("sv.REPAIR_ITEMS", new() { ["repairAll"] = false, ["numItems"] = 1, ["itemOid0"] = new Oid(broken.Id) });
        // Sorted, because the order in the bags does not matter: the shield at 1 stays at 1, and
        // the one that was named is whole again, for 225.
        Assert.Equal([1, shield.Durability], Ann.Belongings.Items.Select(item => item.Durability).Order());
        Assert.Equal(1000 - 225, Ledger.Count(Ann, "Verida"));
    }

    [Fact]
    public void A_reply_is_paid_once_however_often_it_is_sent()
    {
        var tollan = Meet("Tollan");
        World.Try(Ann, "give Verida 100");
        Ann.Command("/startInteraction 18001 dialogue", tollan);
        Ann.Command("/dialogueOption 18001 dialogue 1", tollan);
        // The same reply again, without opening the dialogue anew, must neither take another 25
        // nor give two more.
        Ann.Command("/dialogueOption 18001 dialogue 1", tollan);
        Assert.Equal((75, 2), (Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Small Amrita")));
    }

    [Fact]
    public void The_abbot_makes_a_follower_of_whoever_names_a_god_but_nobody_deserts_an_ashram()
    {
        var abbot = Meet("Abbot Senge");
        void Say(int reply)
        {
            // Each reply needs the dialogue opened anew. Forgetting after that leaves what follows
            // from the reply alone.
            Ann.Command("/startInteraction 18031 dialogue", abbot);
            Ann.ForgetHeard();
            Ann.Command($"/dialogueOption 18031 dialogue {reply}", abbot);
        }
        int God() => World.Do(_ => Ann.Character.God);

        // A double click on the question falls on the first reply.
        Say(0);
        Assert.Equal(Brahma, God());
        Say(3);
        Assert.Equal((Shiva, Shiva), (God(), Ann.Properties["faction"]));
        World.Try(Ann, "give Verida 1000");
        Ann.Ask("guild.createGuild", new() { ["guildName"] = "Herons" });
        Say(1);
        Assert.Equal((Shiva, "npc_dialogue"), (God(), Ann.Heard[^1].Subtype));
        Assert.Equal(["Your ashram follows another god. Leave it first."], Lines(Ann));
        Ann.Ask("guild.guildCommand", new() { ["commandType"] = "quit" });
        Say(1);
        Assert.Equal(Brahma, God());
    }

    [Fact]
    public void A_quest_is_paid_once_and_only_when_it_is_met_and_its_reward_chosen()
    {
        var maive = Meet("Maive");
        var id = Take(1, maive);
        Assert.Equal(["Lampwort collected: 0/6", "Mire killed: 0/3"],
            Ann.Heard.Where(heard => heard.Subtype == "quest_event").Select(heard => heard.Values["data"]));
        Slay("Mire", 3);
        // Four tries that must fail: before the Lampwort is there, without a chosen reward, with
        // one that is not offered, and with somebody other than the giver. No removal may have
        // been heard by then.
        Ann.Command($"/completeQuest {id:x16} {Gloves}", maive);
        World.Try(Ann, "give Lampwort 8");
        Ann.Command($"/completeQuest {id:x16} -1", maive);
        Ann.Command($"/completeQuest {id:x16} {Amrita}", maive);
        Ann.Command($"/completeQuest {id:x16} {Gloves}", Meet("Tollan"));
        Assert.Null(Ann.Last("sv.REMOVE_QUEST_RESP"));

        Ann.Command($"/completeQuest {id:x16} {Gloves}", maive);
        Ann.Command($"/completeQuest {id:x16} {Gloves}", maive);
        // Eight Lampwort less the six handed in leave 2. The last command was sent twice, yet the
        // 120 Verida and the gloves came once.
        Assert.Equal([2, 120, 1, 0],
            ((string[])["Lampwort", "Verida", "Traveller's Gloves", "Knotted Belt"]).Select(name => Ledger.Count(Ann, name)));
        Assert.Equal((2, 50), (Ann.Level, World.Get<Reputation>().Of(Ann, "Keepers of the Lamp")));
        Assert.Equal(true, Ann.Last("sv.QUEST_LOG_INFO")!["complete"]);
        Assert.Equal(["Quest"], RepliesOf(maive));
    }

    [Fact]
    public void What_one_quest_needs_does_not_count_for_the_next()
    {
        var maive = Meet("Maive");
        var (ford, watch) = (Take(1, maive), Take(18001, maive));
        Slay("Mire", 3);
        World.Try(Ann, "give Lampwort 8");
        // The two quests take 6 and 3, one more than the 8 she has, so this one must wait. The
        // other leaves 5, one more makes 6, and this one then takes them all.
        Ann.Command($"/completeQuest {ford:x16} {Gloves}", maive);
        Assert.Null(Ann.Last("sv.REMOVE_QUEST_RESP"));
        Ann.Command($"/completeQuest {watch:x16} -1", maive);
        World.Try(Ann, "give Lampwort 1");
        Ann.Command($"/completeQuest {ford:x16} {Gloves}", maive);
        Assert.Equal((0, 160), (Ledger.Count(Ann, "Lampwort"), Ledger.Count(Ann, "Verida")));
    }

    [Fact]
    public void Whoever_finished_a_quest_before_it_gave_all_that_it_does_gets_the_rest_once()
    {
        const int Stones = 18003;
        const string Orb = "Orb of Clear Water", Mark = "\"wasPaidInFull\": true";
        World.Try(Ann, "level 8");
        var tollan = Meet("Tollan");
        var id = Take(Stones, tollan);
        World.Try(Ann, "quest done");
        Ann.Command($"/completeQuest {id:x16} {World.Book.Find("items", "Ember Garnet")!.Id}", tollan);
        Assert.Equal(30, Ledger.Count(Ann, Orb));

        Close();
        Assert.Contains(Mark, File.ReadAllText(SavedFile));
        Assert.Equal(30, Ledger.Count(Ann, Orb));
        // The realm has been used since the last close. It must be down before its file is edited,
        // or its next save would overwrite the edit.
        Close();
        // As an older realm has saved it.
        File.WriteAllText(SavedFile, File.ReadAllText(SavedFile).Replace(Mark, "\"older\": true"));
        // A save without the mark brings 30 orbs more at the next start, 60 in all, and the start
        // after that adds none.
        Assert.Equal(60, Ledger.Count(Ann, Orb));
        Close();
        Assert.Equal(60, Ledger.Count(Ann, Orb));
    }

    [Fact]
    public void A_quest_can_wait_for_another_cost_a_fee_and_end_with_a_festival()
    {
        const int Count = 18002, Page = 18004, Lamps = 18005;
        var (ysme, maive) = (Meet("Ysme"), Meet("Maive"));
        World.Try(Ann, "level 3");
        bool Offers(Creature npc, string quest)
        {
            Ann.Command("/getNpcInteractions", npc);
            return Ann.Last("npc_interactions")!.ContainsValue(quest);
        }

        Assert.False(Offers(ysme, "The Missing Page"));
        var id = Take(Count, ysme);
        World.Try(Ann, "quest done");
        Ann.Command($"/completeQuest {id:x16} -1", ysme);
        Assert.True(Offers(ysme, "The Missing Page"));

        // She takes her 50 once, and without them there is no quest.
        Take(Page, ysme);
        Assert.Equal((150, true), (Ledger.Count(Ann, "Verida"), Quests.IsOn(Ann, Page)));
        Ann.Command($"/abandonQuest {Ann.Heard.Last(heard => heard.Subtype == "sv.QUEST_LOG_INFO").About:x16}");
        // Takes the last of her money, so the fee cannot be paid. Take still gets an offer, but no
        // quest follows.
        Deal(deal => deal.Take(Ann, "Verida", 150));
        Take(Page, ysme);
        Assert.False(Quests.IsOn(Ann, Page));

        Assert.False(Offers(maive, "A Lamp for Each Name"));
        // Takes up Maive's other quests, because the mark over her head would otherwise show work
        // whatever the festival does.
        foreach (var other in (string[])[Ford, "Oil for the Night Watch"]) World.Try(Ann, $"quest {other}");
        Assert.False(HasWork());
        World.Try(Ann, "event Thousand Lamps");
        Assert.True(Offers(maive, "A Lamp for Each Name") && HasWork());
        Ann.Command($"/startInteraction {Lamps} Quest", maive);
        var offer = Ann.Last("sv.QUEST_OFFER")!.Need<Oid>("questID0").Value;
        // The same command ends the festival while the offer is still open, so the answer comes
        // too late.
        World.Try(Ann, "event Thousand Lamps");
        // Clears away what Ann was told so far; the next assertion expects a single line.
        Lines(Ann);
        World.Do(world => world.Raise(new QuestAnswer(Ann, maive.Id, offer, true)));
        Assert.Equal(["A Lamp for Each Name is not open to you."], Lines(Ann));

        // By the mark over her head.
        bool HasWork() =>
            Ann.Heard.Last(heard => heard.About == maive.Id && heard.Values.ContainsKey("questavailable")).Values.Find<bool>("questavailable");
    }

    [Fact]
    public void Full_bags_keep_a_quest_in_hand()
    {
        World.Try(Ann, "quest Lionheart");
        World.Try(Ann, "quest done");
        World.Try(Ann, "fill");
        var id = Ann.Heard.Last(heard => heard.Subtype == "sv.QUEST_LOG_INFO").About;
        // Full bags must stop this without losing the quest: the removal heard after the abandon
        // shows that she still had it.
        Ann.Ask("qel.TURNIN_QUEST", new() { ["questOID"] = new Oid(id), ["reward"] = -1 });
        Assert.Null(Ann.Last("sv.REMOVE_QUEST_RESP"));
        Ann.Command($"/abandonQuest {id:x16}");
        Assert.NotNull(Ann.Last("sv.REMOVE_QUEST_RESP"));
    }

    [Fact]
    public void A_quest_outlasts_a_restart_and_is_undone_by_parting_with_its_items()
    {
        World.Try(Ann, $"quest {Ford}");
        World.Try(Ann, "quest done");
        Close();
        Assert.Equal(true, Ann.Last("sv.QUEST_LOG_INFO")!["complete"]);
        // The finished quest had its six; parting with one takes the log back from complete to
        // 5/6.
        Deal(deal => deal.Take(Ann, "Lampwort"));
        var log = Ann.Last("sv.QUEST_LOG_INFO")!;
        Assert.Equal((false, "Lampwort gathered: 5/6"), (log["complete"], log["objective1_0"]));
    }
}

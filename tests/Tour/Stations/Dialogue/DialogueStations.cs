/*
 * Plays scripted talks with the townspeople and saves a named capture at the stages worth looking
 * at. A station enters a world, works through the Visit it gets back, opens a dialogue and then
 * picks answers by their words or by element name. The steps build on one another: a reply can be
 * picked only from the page that the step before it brought up. MeetTollan is the shared way into
 * a talk with the elder. One station sends the realm's messages itself, to let speakers appear who
 * have nothing to offer.
 */
using Qel;
using Selvane;

/// <summary>Talks with the people of the town.</summary>
static class DialogueStations
{
    [Station]
    static async Task The_steward_has_a_reply_of_every_kind(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Address("Ysme");
        await tour.Save("dialogue/options");

        // Brings the row named dlg_rep_bye into view, which the first capture need not show.
        visit.Dialogue.Need<ScrollView>("dlg_rows").ScrollTo(visit.Dialogue.Need("dlg_rep_bye"));
        // The guest is moved on the realm's side, 5.3 along negative z from where it stands, so
        // the client learns of it as it would of any other move. The window is given time to react
        // before the save.
        visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, -5.3f)));
        await visit.DialogueAtRest();
        await tour.Save("dialogue/options-last-metre");
    }

    [Station]
    static async Task The_elder_tells_of_the_lamps(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("give Verida 100");
        await MeetTollan(visit);
        await tour.Press(Key.Alpha1);
        await visit.DialogueAtRest();
        await tour.Seconds(1);
        await tour.Save("dialogue/page");

        await visit.ClickInDialogue("dlg_body");
        await visit.Try("drop");
        await visit.Reply("Light one");
        await tour.Save("dialogue/page-reply-taken");
    }

    [Station]
    static async Task A_quest_is_taken_and_handed_in(Tour tour)
    {
        // The title is used three times to find the quest: when offered, while under way and when
        // ready. It has to match the dialogue in all three states.
        const string Ford = "A Light for the Ford";
        var visit = await tour.EnterWorld();
        var maive = await visit.Address("Maive");
        await visit.Reply("Oil");
        await tour.Save("dialogue/errand");
        await visit.ClickInDialogue("dlg_b2");
        await visit.Reply(Ford);
        await tour.Save("dialogue/offer");

        // The quest is taken before the Lampwort arrives, so that the gift can count as progress.
        // The 0.6 seconds let the notice appear.
        await visit.ClickInDialogue("dlg_b1");
        await visit.Receive("Lampwort", 3);
        await tour.Seconds(0.6);
        await tour.Save("dialogue/progress-notice");
        await visit.TalkTo(maive);
        await visit.Reply(Ford);
        await tour.Save("dialogue/in-progress");

        // Finishes the quest by command while the dialogue is open. Going back with dlg_b2 then
        // shows the options with the quest ready to hand in.
        await visit.Try("quest done");
        await visit.ClickInDialogue("dlg_b2");
        await tour.Save("dialogue/options-turn-in");
        await visit.Reply(Ford);
        await tour.Save("dialogue/ready");
        // dlg_b1 is pressed twice with no reward picked. The dialogue is still open afterwards,
        // since dlg_pick_1 is clicked next and only the press after that leads to the window
        // closing.
        await visit.ClickInDialogue("dlg_b1");
        await visit.ClickInDialogue("dlg_b1");
        await tour.Save("dialogue/turn-in-unchosen");
        await visit.ClickInDialogue("dlg_pick_1");
        await tour.Save("dialogue/turn-in");
        await visit.ClickInDialogue("dlg_b1");
        await tour.Until(() => !QelDialogueWindow.IsOpen);
        await tour.Save("dialogue/handed-in");
    }

    [Station]
    static async Task Whoever_speaks_has_a_portrait(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var lion = await visit.Summon("Temple lion", new(2, 0, 4));
        await Speak(lion.Oid, "Rrrh.");
        await tour.Save("dialogue/creature");

        // A static switch, which holds for the silhouette below as well as for the pilgrim. The
        // lion is therefore captured before it is turned off.
        QelNpcLiveBust.Enabled = false;
        var pilgrim = await visit.Summon("Pilgrim", new(-2, 0, 4));
        // The picture goes on the appearance the pilgrim has, or on a new one if it has none, and
        // must be there before he speaks.
        var body = pilgrim.SceneObject!;
        (body.Get<SelvaneMobAppearance>() ?? body.Add<SelvaneMobAppearance>()).portraitIcon = Resources.Load<Picture>("relief/gilt/Account");
        await Speak(pilgrim.Oid, "I had my likeness taken once. It is better company.");
        await tour.Save("dialogue/picture");

        // An Oid that belongs to nobody summoned here, so there is neither a figure nor a picture
        // to draw from.
        await Speak(long.MaxValue, "You cannot see me, and that is just as well.");
        await tour.Save("dialogue/silhouette");

        // Hands the client a npc_interactions message with no interactions in it, only a line of
        // text. That way a creature, or nobody at all, can speak without a dialogue of its own.
        async Task Speak(long who, string line)
        {
            await visit.Hear("npc_interactions", new() { ["npcOid"] = new Realm.Oid(who), ["numInteractions"] = 0, ["dialogue_text"] = line });
            await tour.Seconds(1);
        }
    }

    [Station]
    static async Task A_sale_and_a_repair_are_asked_for(Tour tour)
    {
        var visit = await tour.EnterWorld();
        NpcInteraction.Instance!.SellItemToMerchant(await visit.Receive("Moon Iron", 12));
        await tour.Seconds(0.6);
        await tour.Save("dialogue/sale-question");
        // The sale is turned down so that its question is gone before the repair question is
        // asked.
        await visit.Decline();

        // The shield is put on and worn down first, which gives RepairAllItems something to ask
        // about.
        await visit.Outfit("Gatewatch Shield");
        await visit.Try("wear 40");
        NpcInteraction.Instance.RepairAllItems();
        await tour.Seconds(0.6);
        await tour.Save("dialogue/repair-question");
    }

    [Station]
    static async Task The_longest_words_have_room(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 8");
        var tollan = await MeetTollan(visit);
        // MeetTollan has already started the talk, so the long name reaches a dialogue that is in
        // use.
        await visit.Change(tollan, ("displayName", "Tollan, Eldest Keeper of the Three Hundred Lamps"));
        await visit.Reply("What the Stones");
        await tour.Save("dialogue/long-offer");
    }

    [Station(Touch = true)]
    static async Task By_finger_in_the_village(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld");
        await visit.Address("Maive");
        await visit.ClickInDialogue("dlg_body");
        await tour.Save("dialogue/touch-options");

        await visit.Reply("A Light");
        await tour.Click(visit.Dialogue.FindByClass("rw")!);
        await tour.Save("dialogue/touch-reward");
    }

    /// <summary>He sits down first, as nobody sees him do who walks up to him.</summary>
    static async Task<SelvaneObjectNode> MeetTollan(Visit visit)
    {
        var tollan = await visit.Summon("Tollan", new(1.2f, 0, 2));
        await visit.Game.Seconds(3);
        await visit.TalkTo(tollan);
        // Handed back for a caller that changes him during the talk, as the station with the long
        // name does.
        return tollan;
    }
}

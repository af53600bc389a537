namespace Selvane;

// What the people of the world answer. Each message is read whole before anything changes.
public sealed partial class NpcInteraction
{
    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("npc_interactions", _HandleNpcInteractionOptionsResponse);
        wiring.Reply("npc_dialogue", _HandleNpcDialogue);
        wiring.Reply("close_dialogue", _HandleCloseDialogue);
        wiring.Reply("MerchantList", _HandleMerchantList);
        wiring.Reply("repair_start", _ =>
        {
            Begin(Dealing.Repair, NpcId);
            Raise(EVENTS.REPAIR_START);
        });
        // He stays behind, and the menu's own smith is open to the player everywhere.
        wiring.Event(EVENTS.LOADING_SCENE_START, () => dealings.Value.with.Remove(Dealing.Repair));
        wiring.Reply("repair_successful", _ => Raise(EVENTS.REPAIR_COMPLETE));
        wiring.Reply("item_purchase_result", HandlePurchaseResponse);
        wiring.Reply("auction_house_start", _ => Raise(EVENTS.AUCTION_OPEN));
        wiring.Reply("mail_start", _ => Raise(EVENTS.MAILBOX_OPEN));
        wiring.Reply("gearmod_start", _ => Raise(EVENTS.GEAR_MODIFICATION_OPEN));
    }

    void _HandleNpcInteractionOptionsResponse(ReplyReader reply)
    {
        var rows = reply.NeedRows("numInteractions");
        var npc = reply.NeedOidOrNone("npcOid");
        var options = rows.Select(row => NpcInteractionEntry.Read(reply, row, npc)).ToList();
        var greeting = reply.NeedTextOrNone("dialogue_text");

        Begin(Dealing.Talk, npc);
        dealings.Value.interactionOptions = options;
        dealings.Value.dialogue = greeting == "" ? null : new() { text = greeting ?? "" };
        Raise(EVENTS.NPC_INTERACTIONS_UPDATE);
    }

    void _HandleNpcDialogue(ReplyReader reply)
    {
        SelvaneLogger.LogDebugMessage("_HandleNpcDialogue");
        var page = Dialogue.Read(reply);
        dealings.Value.dialogue = page;
        Begin(Dealing.Talk, page.npcId);
        Raise(EVENTS.DIALOGUE_UPDATE);
        SelvaneLogger.LogDebugMessage("_HandleNpcDialogue End");
    }

    /// <summary>Ends the talk, and the trade only where that came after it: the message names nobody.</summary>
    void _HandleCloseDialogue(ReplyReader reply)
    {
        PlayVoice(reply.Optional<string>("audio"));
        End(Dealing.Talk, dealings.Value.last);
    }

    void Begin(Dealing what, OID? npc)
    {
        dealings.Value.with[what] = npc;
        dealings.Value.last = what;
    }

    void _HandleMerchantList(ReplyReader reply)
    {
        var npc = reply.NeedOidOrNone("npcOid");
        dealings.Value.merchantItems = [.. reply.NeedRows("numItems").Select(row => MerchantItem.Read(reply, row))];
        dealings.Value.waresWereAskedFor = !dealings.Value.AwaitsPurchase;
        // What comes with a purchase is no word with anybody.
        if (WaresWereAskedFor) Begin(Dealing.Wares, NpcId = npc);
        Raise(EVENTS.MERCHANT_UPDATE, npc?.ToString() ?? "");
    }
}

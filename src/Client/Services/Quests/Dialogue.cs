/*
 * Turns the server's account of one page of talk into objects, and sends the player's choice back.
 * Dialogue.Read fills the page, then has DialogueAction.Read build each reply with the page's
 * npcId and dialogueID copied in. So a reply can send its command by itself, through the inherited
 * Command, which sends nothing while npcId is null.
 */
using static System.FormattableString;

namespace Selvane;

/// <summary>One page of what somebody says, with the replies to it. A greeting is a page with nothing but a text.</summary>
public sealed class Dialogue
{
    public int dialogueID;
    public string title = "", text = "", audioClip = "";
    public readonly List<DialogueAction> actions = [];
    public OID? npcId;

    public void PerformDialogueAction(DialogueAction action) => action.StartInteraction();

    internal static Dialogue Read(ReplyReader reply)
    {
        var page = new Dialogue
        {
            npcId = reply.NeedOidOrNone("npcOid"),
            dialogueID = reply.Need<int>("dialogueID"),
            title = reply.NeedTextOrNone("title") ?? "",
            text = reply.NeedTextOrNone("text") ?? "",
            audioClip = reply.NeedTextOrNone("audio") ?? "",
        };
        // Comes after the page's own fields are set, since each reply copies two of them. Row 1
        // gives the prefix "option1", and so keys such as "option1action".
        page.actions.AddRange(reply.NeedRows("numOptions").Select(row => DialogueAction.Read(reply, $"option{row}", page)));
        return page;
    }
}

/// <summary>A reply to one page.</summary>
public sealed class DialogueAction : NpcInteractionEntry
{
    public int dialogueID;

    public override void StartInteraction()
    {
        // Page 12 with type "Quest" and id 7 sends "/dialogueOption 12 Quest 7". The base method
        // is replaced whole, so "Bank" goes out as a command here, too.
        Command(Invariant($"/dialogueOption {dialogueID} {interactionType} {interactionID}"));
        SelvaneLogger.LogDebugMessage("Dialogue Clicked");
    }

    internal static DialogueAction Read(ReplyReader reply, string option, Dialogue page) => new()
    {
        interactionType = reply.Need<string>(option + "action"),
        interactionID = reply.Need<int>(option + "actionID"),
        interactionTitle = reply.Need<string>(option + "text"),
        currency = reply.Need<int>(option + "curr"),
        currencyAmmount = reply.Need<long>(option + "currA"),
        itemId = reply.Need<int>(option + "item"),
        audioClip = reply.NeedTextOrNone(option + "audio") ?? "",
        npcId = page.npcId,
        dialogueID = page.dialogueID,
    };
}

using static System.FormattableString;

namespace Selvane;

/// <summary>One thing that the player can say to somebody.</summary>
public class NpcInteractionEntry
{
    /// <summary>The server's word for its kind, such as "Merchant".</summary>
    public string interactionType = "";
    public string interactionTitle = "";
    public int interactionID;
    public OID? npcId;
    /// <summary>The currency of its price; only the replies of a dialogue have one.</summary>
    public int currency = -1;
    public long currencyAmmount;
    /// <summary>The template of an item that it is about.</summary>
    public int itemId;
    public string audioClip = "";

    /// <summary>
    /// What a press on its row means to the player; null for any that costs nothing. The next page of a talk comes up under the pointer, and a double
    /// click is not to pay for what nobody has read.
    /// </summary>
    public object? Meaning => currency > 0 && currencyAmmount > 0 || itemId > 0 ? this : null;

    /// <summary>The mark behind the title of a quest whose objectives are met, in the player's language.</summary>
    public static string CompleteTag => $"({QuestTerms.Complete})";

    public virtual void StartInteraction()
    {
        NpcInteraction.Instance!.PlayVoice(audioClip);
        if (interactionType == "Bank") Inventory.Instance!.RequestBankInfo();
        else Command(Invariant($"/startInteraction {interactionID} {interactionType}"));
    }

    private protected void Command(string line)
    {
        if (npcId is not null) NetworkAPI.SendTargetedCommand(npcId.ToLong(), line);
    }

    internal static NpcInteractionEntry Read(ReplyReader reply, int row, OID? npc)
    {
        var type = reply.Need<string>($"interactionType_{row}");
        var suffix = reply.Optional<bool>($"interactionValue_{row}") ? $" {CompleteTag}" : "";
        return new()
        {
            interactionType = type,
            interactionTitle = reply.Need<string>($"interactionTitle_{row}") + suffix,
            interactionID = reply.Need<int>($"interactionID_{row}"),
            npcId = npc,
        };
    }
}

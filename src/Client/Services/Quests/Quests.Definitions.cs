namespace Selvane;

// What the definition server says of quests, and the messages that wait for it.
public sealed partial class Quests
{
    /// <summary>All quests have been described.</summary>
    public bool questdataloaded { get; private set; }

    [Notice]
    public void ClientReady()
    {
        SelvaneLogger.LogDebugMessage("Quest ClientReady");
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("Quest", HandleQuestPrefabData);
    }

    public void HandleQuestPrefabData(Dictionary<string, EncodedValue> properties)
    {
        var cache = SelvanePrefabManager.Instance!;
        DefinitionReply.Read(() => $"Exception loading quest prefab data id={cache.LastIdRead} Exception:", () =>
        {
            if (cache.ReceiveQuests(properties)) RunQueued();
            else Log.Warning("Not Running Queued Quest update message. Not all data sent");
        });
    }

    void RunQueued()
    {
        questdataloaded = true;
        Action[] waiting = [.. held.Value.questMsgQueue, .. held.Value.questHistoryMsgQueue];
        held.Value.questMsgQueue.Clear();
        held.Value.questHistoryMsgQueue.Clear();
        // One that is broken must not cost the quests behind it.
        foreach (var handle in waiting) DefinitionReply.Read("A quest message that had waited could not be read: ", handle);
        SelvaneLogger.LogDebugMessage("All data received. Running Queued Quest update message.");
    }

    /// <summary>A handler whose messages wait, in their order, until the quests are described.</summary>
    Action<ReplyReader> OnceDescribed(Action<ReplyReader> handle, bool isHistory = false) => reply =>
    {
        if (questdataloaded)
        {
            handle(reply);
            return;
        }
        (isHistory ? held.Value.questHistoryMsgQueue : held.Value.questMsgQueue).Add(() => handle(reply));
        Log.Warning($"{handle.Method.Name} quest definition not loaded add queue");
    };

    static QuestData DefinitionOf(ReplyReader reply, string key)
    {
        var id = reply.Need<int>(key);
        return SelvanePrefabManager.Instance?.GetQuestByID(id) ?? throw new InvalidDataException($"The quest {id} has no definition.");
    }
}

namespace Selvane;

/// <summary>
/// Stands between a world transport and the dispatcher: joins messages that come in pieces, takes apart those that came together,
/// and passes all on in the order in which they were begun. Each connection has its own.
/// </summary>
public sealed class DefragmentingMessageDispatcher : MessageDispatcher
{
    /// <summary>Messages that may wait for one that is not complete.</summary>
    const int MostWaiting = 10_000;

    /// <summary>
    /// Not yet released; the first piece of a message keeps its place. Also the lock of this stage, taken before the dispatcher's.
    /// </summary>
    readonly List<BaseWorldMessage> messageQueue = [];
    readonly Dictionary<int, FragmentInfo> fragmentDictionary = [];
    long collected;

    /// <summary>Takes a message as it came from the world proxy. One that cannot be read is logged and lost; the next may be whole.</summary>
    public void QueueMessage(byte[] message)
    {
        if (Read(message) is { } read) QueueMessage(read);
    }

    public override void QueueMessage(BaseWorldMessage message)
    {
        lock (messageQueue)
        {
            if (message is FragmentMessage fragment) Collect(fragment);
            else messageQueue.Add(message);
            Release();
        }
    }

    /// <summary>Null for what is no message.</summary>
    static BaseWorldMessage? Read(byte[] message)
    {
        try
        {
            return message.Length < 8 ? null : WorldMessageFactory.ReadMessage(new(message));
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"A world message could not be read: {exception}");
            return null;
        }
    }

    void Collect(FragmentMessage fragment)
    {
        var number = fragment.MessageNumber;
        var isFirst = fragment.FragmentNumber == 0;
        if (isFirst && fragment.NumFragments < 1)
        {
            SelvaneLogger.LogError($"World message {number} has {fragment.NumFragments} fragments.");
            return;
        }
        if (!fragmentDictionary.TryGetValue(number, out var info)) fragmentDictionary[number] = info = new();
        collected += info.Add(fragment.FragmentNumber, fragment.Payload);
        if (isFirst)
        {
            info.NumFragments = fragment.NumFragments;
            messageQueue.Add(fragment);
        }
        if (info.Assemble() is { } whole)
        {
            fragmentDictionary.Remove(number);
            collected -= info.Size;
            Replace(number, Read(whole));
        }
        else if (collected > SelvaneIncomingMessage.MaxLength) GiveUp();
    }

    /// <summary>Puts a complete message where its first piece stood.</summary>
    void Replace(int number, BaseWorldMessage? message)
    {
        for (var i = messageQueue.Count - 1; i >= 0; i--)
        {
            if (messageQueue[i] is not FragmentMessage place || place.MessageNumber != number) continue;
            if (message is null) messageQueue.RemoveAt(i);
            else messageQueue[i] = message;
        }
    }

    /// <summary>Drops what is not complete, so that the rest can go on.</summary>
    void GiveUp()
    {
        SelvaneLogger.LogError($"{fragmentDictionary.Count} world messages do not come to an end; their fragments are dropped.");
        fragmentDictionary.Clear();
        collected = 0;
        messageQueue.RemoveAll(message => message is FragmentMessage);
    }

    void Release()
    {
        if (messageQueue.Count > MostWaiting) GiveUp();
        var released = 0;
        foreach (var message in messageQueue)
        {
            if (message is FragmentMessage) break;
            released++;
            if (message is AggregatedRDPMessage together) together.SubMessages.ForEach(Instance.QueueMessage);
            else Instance.QueueMessage(message);
        }
        messageQueue.RemoveRange(0, released);
    }
}

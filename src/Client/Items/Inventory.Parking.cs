/*
 * Holds back snapshots that arrive before itemdataloaded or currencydataloaded is set. A handler
 * first passes its message to ParkForItems or ParkForCurrencies, and returns at once when the
 * answer is true. Later ReadParkedItems and ReadParkedCurrencies hand the messages to those same
 * handlers. Each handler has its own queue, so messages of one kind keep the order in which they
 * came, while ReadParkedItems sets the order between the kinds.
 */
using System.Runtime.CompilerServices;
using Message = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Selvane;

// Snapshots that come before the definitions which they speak of wait for them, and are then read once.
public sealed partial class Inventory
{
    readonly Queue<Message> itemMsgQueue = [], itemEqMsgQueue = [], petMsgQueue = [], bankMsgQueue = [], currMsgQueue = [];

    bool ParkForItems(Queue<Message> queue, Message snapshot, [CallerMemberName] string handler = "")
    {
        if (itemdataloaded) return false;
        Definitions.LoadItemPrefabData();
        queue.Enqueue(snapshot);
        SelvaneLogger.LogWarning($"{handler} item definition not loaded add queue");
        return true;
    }

    bool ParkForCurrencies(Message snapshot)
    {
        if (currencydataloaded) return false;
        Definitions.LoadCurrencyPrefabData();
        currMsgQueue.Enqueue(snapshot);
        SelvaneLogger.LogWarning("HandleCurrencies Currencies definition not loaded add queue");
        return true;
    }

    /// <summary>The bags come first: the worn ammunition is counted in them.</summary>
    void ReadParkedItems()
    {
        ReadParked(itemMsgQueue, HandleBagInventoryUpdate, "Running Queued Item update message");
        ReadParked(itemEqMsgQueue, HandleEquippedInventoryUpdate, "Running Queued Item Equip update message");
        ReadParked(petMsgQueue, HandleEquippedPetInventoryUpdate, "Running Queued Pet Equip update message");
        ReadParked(bankMsgQueue, HandleBankInventoryUpdate, "Running Queued Bank update message");
    }

    void ReadParkedCurrencies() => ReadParked(currMsgQueue, HandleCurrencies, "Running Queued Currency update message");

    static void ReadParked(Queue<Message> queue, Action<Message> read, string line)
    {
        // The flag that the handler tests must be set before this runs. Otherwise the handler
        // would put the snapshot back into the queue that is being emptied, and the loop would
        // meet it again.
        while (queue.TryDequeue(out var snapshot))
        {
            SelvaneLogger.LogDebugMessage(line);
            read(snapshot);
        }
    }

    void ForgetParked()
    {
        foreach (var queue in new[] { itemMsgQueue, itemEqMsgQueue, petMsgQueue, bankMsgQueue, currMsgQueue }) queue.Clear();
    }
}

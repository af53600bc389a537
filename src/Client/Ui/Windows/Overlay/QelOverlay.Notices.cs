using Selvane;

namespace Qel;

// What any feature may tell the player.
public sealed partial class QelOverlay
{
    /// <summary>
    /// A word says what was done, without the sound of an error. A refusal says "not like this"; a block, in red, says "not at all" and is the last to
    /// make room.
    /// </summary>
    public enum EKind { Word = -1, Refusal, Block }

    /// <summary>Lets a game master's word crawl across the top of the screen, after those that wait.</summary>
    public static void Admin(string? message)
    {
        if (!string.IsNullOrEmpty(message)) Instance?.crawl.Add(message);
    }

    public static void PushError(EKind kind, string? text) => Instance?.errors.Push(kind, text);

    public static void Received(int itemTemplateId, int count)
    {
        if (Instance is not { } overlay) return;
        if (Inventory.Instance?.GetItemByTemplateID(itemTemplateId) is { } item) overlay.card.Receive(item.ShownName, count, () => item.Icon);
        else overlay.card.Receive($"Item #{itemTemplateId}", count, null);
    }

    /// <summary>For what is no item, such as money or points.</summary>
    public static void ReceivedAmount(string? name, long amount, Picture? icon)
    {
        if (!string.IsNullOrEmpty(name)) Instance?.card.Receive(name, amount, icon is null ? null : () => icon);
    }

    /// <summary>A new level or a new name stands at the top of the screen, or waits for its turn there.</summary>
    public static bool IsCelebrating => Instance is { levelBurst.IsLive: true } or { nameCards.IsLive: true };

    public static void LevelUp(int level) => Instance?.levelBurst.Show(level);

    /// <summary>Celebrates a title that the player has been granted.</summary>
    public static void NameBound(string? name, Picture? face, string? grant)
    {
        if (!string.IsNullOrEmpty(name)) Instance?.nameCards.Add(new(name, grant ?? "", face));
    }

    void ListenForNotices(Wiring wiring)
    {
        if (canvasTells) return;
        wiring.Event(EVENTS.ADMIN_MESSAGE, happened => Admin(happened.eventArgs?.FirstOrDefault()));
        wiring.Event(EVENTS.ANNOUNCEMENT, happened => card.Announce(happened.eventArgs?.FirstOrDefault()));
        wiring.Reply(EXT_MSGS.ANNOUNCEMENT, Announce);
        wiring.Reply(EXT_MSGS.ANNOUNCEMENT_SPECIAL, Announce);
        wiring.Event(EVENTS.INVENTORY_EVENT, happened =>
        {
            if (happened.eventArgs is ["ItemHarvested" or "ItemLooted", var item, var count, ..])
                Received(item.AsInt() ?? 0, Math.Max(count.AsInt() ?? 0, 1));
        });

        void Announce(ReplyReader reply) => card.Announce(reply.Text("AnnouncementText"));
    }
}

using Selvane;

namespace Qel;

/// <summary>The wares of the guild's shop, for its members.</summary>
public sealed class QelShopState
{
    /// <summary>Whether the server has told of it during this stay.</summary>
    public bool valid;
    public bool unlocked;
    /// <summary>The exam that opens the shop; 0 or less when it opens with the guild's verification.</summary>
    public int unlockTier;
    /// <summary>How many exams the guild has passed.</summary>
    public int tier;
    public long mtid;
    /// <summary>Goes back with each purchase, so that nobody buys at a price never shown.</summary>
    public int offerRev;
    public readonly List<QelShopItem> items = [];

    internal void Read(ReplyReader reply)
    {
        valid = true;
        unlocked = reply["unlocked"].ToInt() == 1;
        unlockTier = reply["unlockTier"].ToInt();
        tier = reply["tier"].ToInt();
        mtid = reply["mtid"].ToLong();
        offerRev = reply["offerRev"].ToInt();
        items.Clear();
        items.AddRange(reply.Rows("numItems").Take(QelGuildNet.MAX_ROWS).Select(row => new QelShopItem(
            reply[$"item{row}ID"].ToInt(), reply[$"item{row}Cost"].ToLong(), reply[$"item{row}Currency"].ToInt())));
    }

    internal void Forget()
    {
        valid = false;
        items.Clear();
    }
}

/// <param name="id">The item's template.</param>
/// <param name="cost">Of one piece.</param>
public sealed record QelShopItem(int id = 0, long cost = 0, int currency = 0);

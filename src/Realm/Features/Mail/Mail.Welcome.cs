/*
 * Writes letters from entries in the data and puts them into a player's mailbox, all in one deal.
 * FillTheBox picks the entries for a veteran or a newcomer on welcome; the practice letters come
 * through Deliver too.
 */
namespace Realm;

// The letters that wait for a character in the inhabited realm.
public sealed partial class Mail
{
    [On]
    void FillTheBox(Welcomed welcome)
    {
        if (!IsInhabited || welcome.Player is Companion) return;
        Deliver(welcome.Player, Data.Parts(welcome.Player.Character.IsVeteran ? "to the veteran" : "to a newcomer"));
    }

    void Deliver(Player player, IEnumerable<Definition> entries)
    {
        var deal = Ledger.Deal();
        foreach (var entry in entries)
            deal.Send(player, Write(entry), [.. entry.Numbers("items").Select(item => Ledger.Make(item.Name, item.Number))]);
        deal.Close();
    }

    Letter Write(Definition entry)
    {
        // A price takes precedence over enclosed money and makes the letter one on delivery;
        // without either, both currency and amount are 0.
        var money = entry.Amounts(entry.Has("price") ? "price" : "money", "currencies").FirstOrDefault();
        return new(entry.Text("from"), entry.Text("subject"), entry.Text("text"))
        {
            SenderId = World.FindPlayer(entry.Text("from")) is Companion writer ? writer.Id : 0,
            Currency = money.Id,
            Amount = money.Count,
            IsOnDelivery = entry.Has("price"),
            Expires = entry.Has("days") ? Clock.Calendar.AddDays(entry.Int("days")) : null,
        };
    }
}

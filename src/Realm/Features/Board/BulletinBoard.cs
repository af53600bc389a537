namespace Realm;

/// <summary>A line for the whole world to read, at the price of one board.</summary>
[Feature]
public sealed class BulletinBoard(World world) : Feature(world)
{
    const int Channel = -7, LongestPost = 80;
    const string Price = "Electronic Bulletin Board";

    [Request("sv.GLOBAL_CHAT", "channel", Channel)]
    void Post(Player player, Properties request)
    {
        var text = World.Get<Chat>().Utter(player, request.Need<string>("message"));
        if (text.Length is 0 or > LongestPost) throw new Refusal($"A post has 1 to {LongestPost} letters.");
        if (!Ledger.Deal().Take(player, Price).CloseOrTell(player)) return;
        foreach (var reader in World.Players) reader.Send(player.Line(Channel, text));
    }
}

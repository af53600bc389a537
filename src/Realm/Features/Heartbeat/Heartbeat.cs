namespace Realm;

/// <summary>Sends the client's beat back, by which it measures the line and knows that the world is still there.</summary>
[Feature]
public sealed class Heartbeat(World world) : Feature(world)
{
    public const string Subtype = "sv.heartbeat";

    [Request(Subtype)]
    static void Echo(Player player, Properties values) => player.Tell(Subtype, values);
}

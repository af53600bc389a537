using Selvane;

namespace Tests;

// Other players' guilds, as this client sees them.
public sealed partial class Visit
{
    /// <summary>A companion who stands before the player founds a guild, and gives it an emblem.</summary>
    public async Task<SelvaneObjectNode> SeeFounded(string founder, string guild, string emblem, Vector3 away)
    {
        var place = Player.Position + away;
        var id = 0L;
        InRealm(world =>
        {
            var master = world.Companion(founder);
            id = master.Id;
            world.SetDown(master, new(place.X, place.Y, place.Z));
            world.Try(master, "give Verida 1000");
            master.Ask("guild.createGuild", new() { ["guildName"] = guild });
        });
        SetEmblemOf(founder, emblem);
        await Game.Until(() => World.GetObjectNode(id) is { CreatedGo: true } && PlateOf(World.GetObjectNode(id)!).NameRichLabel is not null);
        return World.GetObjectNode(id)!;
    }

    public void SetEmblemOf(string master, string emblem) => InRealm(world =>
    {
        world.Try(world.Companion(master), "give Dovoz 1200");
        world.Companion(master).Ask("guild.guildCommand", new() { ["commandType"] = "setEmblem", ["data"] = emblem });
    });

    /// <summary>The emblem over somebody's head; null for none.</summary>
    public static Sprite? EmblemOver(SelvaneObjectNode somebody) =>
        PlateOf(somebody).NameRichLabel!.Object.GetAllInChildren<SpriteRenderer>().Single(one => one.Object.Name == "mobEmblem").Sprite;
}

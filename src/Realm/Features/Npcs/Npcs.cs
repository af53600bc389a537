namespace Realm;

/// <summary>A player speaks to something that is nobody, such as a stall: a second click does that to all that cannot be attacked.</summary>
public sealed record Addressed(Player Player, Thing Thing) : PlayerNotice(Player);

/// <summary>Speaking to people. They offer the features' <see cref="RepliesAttribute">replies</see> for their roles.</summary>
[Feature]
public sealed class Npcs(World world) : Feature(world)
{
    /// <summary>In metres. Clients ask from up to 6, and the realm hears of a step a moment after it was taken.</summary>
    public const float Earshot = 8;

    /// <summary>The person that a command is aimed at, if the player stands close enough.</summary>
    public static Creature Near(Player player, Target target) => player.Instance.Find(target.Id) is Creature npc && npc.IsNear(player, Earshot)
        ? npc
        : throw new Refusal("You are too far away.");

    [Command("/getNpcInteractions")]
    void List(Player player, Target target)
    {
        if (player.Instance.Find(target.Id) is { } thing and not (Creature or Player) && thing.IsNear(player, Earshot))
        {
            World.Raise(new Addressed(player, thing));
            return;
        }
        var npc = Near(player, target);
        var replies = World.Ways.Replies(player, npc).ToArray();
        var list = new Properties
        {
            ["npcOid"] = new Oid(npc.Id), ["numInteractions"] = replies.Length, ["dialogue_text"] = npc.Definition.Text("greeting"),
        };
        foreach (var (i, reply) in replies.Index())
        {
            list[$"interactionType_{i}"] = reply.Type;
            list[$"interactionID_{i}"] = reply.Id;
            list[$"interactionTitle_{i}"] = reply.Title;
            list[$"interactionValue_{i}"] = reply.IsComplete;
        }
        player.Tell("npc_interactions", list);
    }

    /// <summary>The replies are asked for anew, so a player can only take one that is on offer now.</summary>
    [Command("/startInteraction")]
    void Start(Player player, Target target, int id, string type)
    {
        var npc = Near(player, target);
        var reply = World.Ways.Replies(player, npc).FirstOrDefault(reply => reply.Id == id && reply.Type == type);
        (reply ?? throw new Refusal($"{npc.Name} does not offer that.")).Take();
    }
}

namespace Realm;

// Sitters for whoever wants to look at the clients' effects one by one.
public sealed partial class Spectacle
{
    /// <summary>In metres.</summary>
    const float SittersApart = 8;

    readonly List<Creature> sitters = [];

    /// <summary>Two people and a rider before the player, in place of the last three; the client then opens its list of effects.</summary>
    [Practice("bench")]
    void SetUpBench(Player player)
    {
        foreach (var sitter in sitters) sitter.Instance?.Remove(sitter);
        sitters.Clear();
        var caster = Seat("Caster", new(-SittersApart / 2, 0, 3), facing: 90);
        var target = Seat("Target", new(SittersApart / 2, 0, 3), facing: -90);
        var rider = Seat("Rider", new(SittersApart / 2, 0, 3 + SittersApart), facing: -135);
        rider.Set("mount", Movement.Lion);
        player.Tell("effectBench", new() { ["caster"] = new Oid(caster.Id), ["target"] = new Oid(target.Id), ["rider"] = new Oid(rider.Id) });

        Creature Seat(string name, Place away, float facing)
        {
            var sitter = new Creature(World.NextId(), name, player.Model)
            {
                Place = player.Place + away,
                Turn = Turn.Facing(facing),
                Properties = new() { ["weaponType"] = new List<object?> { "One Hand Sword" }, ["Main HandDisplayID"] = Items.DisplayPath("Sword") },
            };
            player.Instance.Add(sitter);
            sitters.Add(sitter);
            return sitter;
        }
    }
}

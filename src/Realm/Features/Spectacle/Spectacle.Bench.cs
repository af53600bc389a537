namespace Realm;

// Sitters for whoever wants to look at the clients' effects one by one.
public sealed partial class Spectacle
{
    readonly List<Creature> sitters = [];

    /// <summary>Puts up two people and a rider, eight metres apart, in place of the last three; the client then lists its effects.</summary>
    [Practice("bench")]
    void SetUpBench(Player player)
    {
        foreach (var sitter in sitters) sitter.Instance?.Remove(sitter);
        sitters.Clear();
        var caster = Seat("Caster", new(-2.4f, 0, 1), facing: 37);
        var target = Seat("Target", new(2.4f, 0, 7.4f), facing: -143);
        var rider = Seat("Rider", new(-2.4f, 0, 13.8f), facing: 143);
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

namespace Realm;

public enum ThingKind { Prop, Npc, Item, Player }

/// <summary>Something that stands in the world and that players see.</summary>
public class Thing(long id, string name, ThingKind kind, string model)
{
    public long Id { get; } = id;
    public string Name { get; } = name;
    public ThingKind Kind { get; } = kind;
    public string Model { get; } = model;
    public Place Place { get; set; }
    public Turn Turn { get; set; } = Turn.None;
    /// <summary>Where it moves, in metres a second.</summary>
    public Place Heading { get; set; }

    /// <summary>What players are told of it.</summary>
    public Properties Properties { get; init; } = [];

    /// <summary>A message about this thing, still without its content.</summary>
    public Writer Say(MessageType type) => new Writer().Long(Id).Int((int)type);

    public Writer Appearance(long now) => Say(MessageType.NewObject)
        .Long(Id).Text(Name).Place(Place).Turn(Turn).Place(new(1, 1, 1)).Int((int)Kind).Flag(true).Place(Heading).Long(now);

    public Writer Looks() => Say(MessageType.Model).Int(1).Text(Model).Int(0).Int(Properties.Find<int>("displayID")).Flag(false);

    /// <summary>All that somebody hears who sees it for the first time.</summary>
    public virtual IEnumerable<Writer> Introduction(long now) => [Appearance(now), Looks(), Facts()];

    public Writer Facts() => Say(MessageType.Properties).Values(Properties);
}

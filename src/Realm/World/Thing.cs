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

    /// <summary>Null while it is not in the world.</summary>
    public Instance? Instance { get; internal set; }

    /// <summary>Its properties when players first see it. Later changes go through <see cref="Set(Realm.Properties)"/>.</summary>
    public Properties Properties { get; init; } = [];

    /// <summary>Whether its timers still run.</summary>
    private protected virtual bool Lives => Instance is not null;

    /// <summary>Where it can be seen: nobody is told of a thing that they do not know.</summary>
    private protected virtual Instance? Stage => Instance;

    /// <summary>Whether another thing is so near; never across instances.</summary>
    public bool IsNear(Thing other, float metres) => Instance is not null && Instance == other.Instance && (Place - other.Place).Length <= metres;

    public void Set(string key, object? value) => Set(new() { [key] = value });

    /// <summary>Changes properties, and tells all who see it.</summary>
    public virtual void Set(Properties changes)
    {
        foreach (var (key, value) in changes) Properties[key] = value;
        Stage?.TellAll(Say(MessageType.Properties).Values(changes));
    }

    /// <summary>Properties for one player's eyes, such as a quest mark. They hold until that player enters a scene again.</summary>
    public void ShowTo(Player player, Properties own) => player.Send(Say(MessageType.Properties).Values(own));

    /// <summary>Lets everybody around see an effect that nobody will end or replace.</summary>
    public void Show(string effect, Properties? more = null)
    {
        // Under this number clients keep no track of an effect.
        const long Untracked = -1;
        Show(effect, Untracked, more);
    }

    /// <summary>Lets everybody around see an effect on it. Another one with the same number takes its place.</summary>
    public void Show(string effect, long number, Properties? more = null)
    {
        var values = new Properties { ["ceId"] = number, ["sourceOID"] = new Oid(Id), ["targetOID"] = new Oid(Id) };
        values.AddRow("", more ?? []);
        Stage?.TellAll(Say(MessageType.Effect).Text(effect).Values(values));
    }

    /// <summary>A timer that ends when the thing leaves the world.</summary>
    public Alarm After(double seconds, Action action) => Alarms.Set(seconds, repeats: false, () => Ring(action), () => Lives);

    public Alarm Every(double seconds, Action action) => Alarms.Set(seconds, repeats: true, () => Ring(action), () => Lives);

    private protected virtual void Ring(Action action) => action();

    Alarms Alarms => Instance?.World.Alarms ?? throw new InvalidOperationException($"{Name} is not in the world.");

    /// <summary>A message about this thing, still without its content.</summary>
    public Writer Say(MessageType type) => new Writer().Long(Id).Int((int)type);

    /// <summary>A line of chat in its name.</summary>
    public Writer Line(int channel, string text) => Say(MessageType.Chat).Text(Name).Int(channel).Text(text);

    public Writer Appearance(long now) => Say(MessageType.NewObject)
        .Long(Id).Text(Name).Place(Place).Turn(Turn).Place(new(1, 1, 1)).Int((int)Kind).Flag(true).Place(Heading).Long(now);

    public Writer Looks() => Say(MessageType.Model).Int(1).Text(Model).Int(0).Int(Properties.Find<int>("displayID")).Flag(false);

    public Writer Facts() => Say(MessageType.Properties).Values(Properties);

    /// <summary>The message of its place and way. A client takes its own player's place only from one that corrects.</summary>
    public Writer Movement(long now, bool corrects = false) =>
        Say(MessageType.Movement).Long(now).Place(Heading).Place(Place).Turn(Turn).Flag(corrects);

    /// <summary>All that somebody hears who sees it for the first time.</summary>
    public virtual IEnumerable<Writer> Introduction(long now) => [Appearance(now), Looks(), Facts()];

    internal Writer Farewell() => Say(MessageType.FreeObject).Long(Id);
}

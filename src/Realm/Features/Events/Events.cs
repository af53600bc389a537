namespace Realm;

/// <summary>Events in the whole world, such as a festival.</summary>
[Feature]
public sealed partial class Events : Feature
{
    public Events(World world) : base(world) => programme = [.. Data.Parts("programme").Select(entry => new Happening(entry, World.Book))];

    /// <summary>From among the "global-events".</summary>
    public IReadOnlyList<Definition> Running
    {
        get;
        set
        {
            field = value;
            foreach (var player in World.Players)
                if (player.IsPresent) Tell(player);
            World.Raise(new EventsTurned());
        }
    } = [];

    public bool IsRunning(int id) => Running.Any(running => running.Id == id);

    public void SetRunning(int id, bool on)
    {
        if (on == IsRunning(id)) return;
        Running = on ? [.. Running, World.Book.Find("global-events", id)!] : [.. Running.Where(running => running.Id != id)];
    }

    /// <summary>Begins a global event, or ends it if it runs. Some of its name will do.</summary>
    [Practice("event")]
    void Switch(Player player, string name)
    {
        var found = World.Book["global-events"].FirstOrDefault(known => known.Name.Contains(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new Refusal($"There is no event {name}.");
        SetRunning(found.Id, !IsRunning(found.Id));
        player.Inform($"{found.Name} has {(IsRunning(found.Id) ? "begun" : "ended")}.");
    }

    protected override void Inhabit() => Running = [.. Data.Links("running", "global-events").Select(id => World.Book.Find("global-events", id)!)];

    /// <summary>Also of an empty list, or the client would take the first event that begins for one that was always there.</summary>
    [On] void Greet(Entered entered) => Tell(entered.Player);

    void Tell(Player player)
    {
        var list = new Properties { ["num"] = Running.Count };
        foreach (var (i, running) in Running.Index())
        {
            list[$"id{i}"] = running.Id;
            list[$"name{i}"] = running.Name;
            list[$"desc{i}"] = running.Text("text");
        }
        player.Tell("GlobalEventList", list);
    }
}

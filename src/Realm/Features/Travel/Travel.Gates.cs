namespace Realm;

// The gates of the atlas, which can be taken from anywhere.
public sealed partial class Travel
{
    /// <summary>One way to pay at a gate.</summary>
    /// <param name="God">The id of the faction that alone may pass; -1 for any.</param>
    /// <param name="During">The id of the global event that opens it; -1 for one that is always open.</param>
    /// <param name="Uses">Items that are taken, one of each.</param>
    /// <param name="Shows">Items that only have to be carried.</param>
    public sealed record Gate(
        string Name, Map Map, Place Landing, int LeastLevel, int MostLevel, int God, int During, int Fee, string[] Uses, string[] Shows);

    /// <summary>How far beside a gate's landing a wish may lie, in metres.</summary>
    const float LandingSize = 1;

    DayOfWeek? eventsSetFor;

    /// <summary>By the ids with which clients ask for them.</summary>
    public IReadOnlyDictionary<int, Gate> Gates { get; }

    Dictionary<int, Gate> ReadGates()
    {
        Dictionary<int, Gate> gates = [];
        foreach (var entry in Data.Parts("gates"))
        {
            var (map, landing) = Landing(entry, from: null);
            foreach (var fare in entry.Has("fares") ? entry.Parts("fares") : [entry])
            {
                var gate = new Gate(
                    entry.Name, map, landing, entry.Int("level", 1), entry.Int("most level", int.MaxValue), entry.Link("god", "factions"),
                    entry.Link("during", "global-events"), entry.Int("fee"), Items(fare, "uses"), Items(fare, "shows"));
                foreach (var id in fare.Ints("ids"))
                    if (!gates.TryAdd(id, gate)) throw entry.Fault($"has the id {id} of another gate");
            }
        }
        return gates;

        string[] Items(Definition fare, string key) => [.. fare.Links(key, "items").Select(id => World.Book.Find("items", id)!.Name)];
    }

    /// <summary>
    /// A button asks by place. Where a gate sets travellers down it is as if they had chosen that gate, with all that it asks; game masters
    /// go anywhere.
    /// </summary>
    [Request("sv.GOTO")]
    void GoTo(Player player, Properties wish)
    {
        var scene = wish.Need<string>("instance");
        var place = Admin.InTheWorld(new(wish.Need<float>("x"), wish.Need<float>("y"), wish.Need<float>("z")));
        if (Combat.IsDead(player)) throw new Refusal("The dead do not travel.");
        if (player.AdminLevel >= Admin.GameMaster)
            World.TakeTo(player, World.PublicInstance(scene) ?? throw new Refusal($"No instance is named {scene}."), place);
        else PassThrough(player, Gates.Values.FirstOrDefault(gate => gate.Map.Scene == scene && (gate.Landing - place).Length <= LandingSize)
            ?? throw new Refusal("You cannot go there by wishing."));
    }

    /// <summary>False when no gate has that id.</summary>
    public bool TakesGate(Player player, int id)
    {
        if (!Gates.TryGetValue(id, out var gate)) return false;
        if (Combat.IsDead(player)) throw new Refusal("The dead do not travel.");
        PassThrough(player, gate);
        return true;
    }

    void PassThrough(Player player, Gate gate)
    {
        if (player.Instance.Map.Sheet.Flag("battlefield"))
        {
            if (gate.Name != HomeGate) throw new Refusal("From the battlefield the Wayfarer only returns you to Zurorud.");
            Recall(player);
            return;
        }
        if (ObjectionTo(player, gate) is { } objection) throw new Refusal(objection);
        if (player.Level < gate.LeastLevel) ReportLevel(player, gate.LeastLevel);
        else if (gate.Shows.Any(item => Ledger.Count(player, item) < 1) || !Pays(player, gate.Fee, gate.Uses)) ReportLack(player);
        else World.TakeTo(player, World.PublicInstance(gate.Map.Scene)!, gate.Landing);
    }

    string? ObjectionTo(Player player, Gate gate) =>
        World.Get<Dungeons>().IsInRun(player) ? "The halls hold you until they are cleared or sealed."
        : player.Level > gate.MostLevel ? $"You have outgrown {gate.Name}."
        : gate.God >= 0 && player.Character.God != gate.God ? $"{gate.Name} is for the followers of another god."
        : gate.During >= 0 && !World.Get<Events>().IsRunning(gate.During) ? $"{gate.Name} is closed now."
        : null;

    protected override void Inhabit()
    {
        KeepTheWeek();
        World.Every(10, KeepTheWeek);
    }

    /// <summary>Switches the events of the week, but only when the day turns: what "/try event" has switched stays so until then.</summary>
    void KeepTheWeek()
    {
        if (eventsSetFor == Clock.Calendar.DayOfWeek) return;
        eventsSetFor = Clock.Calendar.DayOfWeek;
        foreach (var weekly in Data.Parts("global-events"))
            World.Get<Events>().SetRunning(weekly.Id, weekly.Texts("days").Contains($"{eventsSetFor}"));
    }
}

namespace Realm;

// Each day deals the crystals to the hollows anew, and moves the Mother Lode and the Bloom. All of it follows from the day's number.
public sealed partial class Mining
{
    int Day => Clock.Today.DayNumber + Set.Shifts;

    IEnumerable<Chamber> Hollows => ruzize?.Chambers.Where(static chamber => chamber.Kind == "hollow") ?? [];

    /// <summary>The hollow whose veins are rich twice as often. It jumps about, and still comes to each in turn.</summary>
    int Lode => Hollows.ToArray() is [_, ..] hollows ? hollows[Day * 7 % hollows.Length].Id : -1;

    /// <summary>The map whose herbs are sacred twice as often.</summary>
    int Bloom => fields.Length > 0 ? fields[Day % fields.Length].Map.Id : 0;

    bool IsLode(Node node) => node.Ground == ruzize && node.Chamber.Id == Lode;
    bool IsInBloom(Ground ground) => ground.Instance.Map.Id == Bloom;

    ResourceFamily CrystalOf(Chamber chamber, int further = 0) => crystals[(Day + chamber.Id + further) % crystals.Length];

    /// <summary>Gives a vein its chamber's crystal of the day.</summary>
    void Deal(Node node)
    {
        if (!node.IsVein) return;
        node.Family = CrystalOf(node.Chamber);
        // Two palettes apart, no two colours can be taken for one.
        node.SecondFamily = node.Variety == Variety.Confluence ? CrystalOf(node.Chamber, further: 2) : null;
    }

    Properties DayOn(Ground? ground) => new()
    {
        ["day"] = Day, ["bloom"] = Bloom, ["nextShift"] = TextRows.UnixMs(Clock.StartOf(1)),
        ["lode"] = ground == ruzize ? Lode : -1, ["as"] = Assignments(ground),
        ["mlode"] = Lode, ["mas"] = Assignments(ruzize), ["mch"] = TextRows.Of(ruzize?.Chambers ?? [], static chamber => chamber.AsRow),
    };

    string Assignments(Ground? ground) =>
        TextRows.Of(ground?.Chambers.Where(static chamber => chamber.Kind != "camp") ?? [], chamber => $"{chamber.Id}:{CrystalOf(chamber).Key}");

    [On]
    void Shift(DayBegan _)
    {
        foreach (var player in Everybody) player.Tell("qelMine.assign", DayOn(GroundOf(player)));
        foreach (var ground in grounds.Values)
        {
            // Whoever is at work finishes the vein as it was.
            Node[] veins = [.. ground.Nodes.Where(static node => node is { IsVein: true, Status: NodeStatus.Live })];
            foreach (var vein in veins) Deal(vein);
            if (veins.Length > 0) ground.Show(veins);
        }
    }

    IEnumerable<Player> Everybody => World.Instances.SelectMany(static instance => instance.Players);
}

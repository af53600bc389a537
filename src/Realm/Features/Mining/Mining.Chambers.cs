namespace Realm;

public sealed partial class Mining
{
    /// <summary>The numbers are the client's.</summary>
    enum NodeStatus { Dark, Live, Busy }
    enum Variety { Normal, Rich, Confluence, Sacred }

    /// <param name="Kind">"hollow", "camp" or "field".</param>
    sealed record Chamber(int Id, string Kind, string Name, int Row = 1, int Column = 1, Place Landing = default, Place Stone = default)
    {
        public string AsRow => TextRows.Row(Id, Row, Column, Kind, Landing, Stone, Name);
    }

    /// <summary>The veins and plants of one map, by their chambers.</summary>
    sealed class Ground(Instance instance, Chamber[] chambers)
    {
        public Instance Instance => instance;
        public Chamber[] Chambers => chambers;
        public List<Node> Nodes { get; } = [];

        public void TellAll(string subtype, Properties values)
        {
            foreach (var player in instance.Players) player.Tell(subtype, values);
        }

        public void Show(params IEnumerable<Node> changed) =>
            TellAll("qelMine.nodes", new() { ["st"] = TextRows.Of(changed, static node => node.StateRow) });
    }

    /// <param name="kind">"vein", "shard", "herb" or "tree".</param>
    sealed class Node(Ground ground, Chamber chamber, int id, string kind, Place place)
    {
        public Ground Ground => ground;
        public Chamber Chamber => chamber;
        public int Id => id;
        public string Kind => kind;
        public Place Place => place;
        public bool IsVein => kind == "vein";

        public NodeStatus Status { get; set; }
        public Variety Variety { get; set; }
        /// <summary>A plant's stays; a vein's is its chamber's of the day. A shard has none.</summary>
        public ResourceFamily? Family { get; set; }
        public ResourceFamily? SecondFamily { get; set; }

        /// <summary>Turn, size and shape follow from the id, so that no two neighbours look alike and nobody has to write them down.</summary>
        public string AsRow => TextRows.Row(id, chamber.Id, place, id * 137 % 360, Scale, id % 6 + 1, kind, IsVein ? "" : Family?.Key ?? "");

        /// <summary>Herbs have to stand out of the grass.</summary>
        float Scale => kind switch { "vein" => 1 + id * 7 % 5 * 0.08f, "herb" => 1.4f, _ => 1 };

        public string StateRow => TextRows.Row(id, (int)Status, Family?.Key ?? "", (int)Variety, SecondFamily?.Key ?? "");
    }
}

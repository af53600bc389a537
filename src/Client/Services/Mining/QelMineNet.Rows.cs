/*
 * Turns the text rows of the server's replies into the tables of chambers, families, nodes, states
 * and pickaxes. ReadChambers and ReadAssignments empty the table they are given; the others add to
 * what is there and rely on ClearWorld having run before a new map. ReadStates also serves the
 * nodes reply, which updates a map already loaded.
 */
namespace Qel;

// The lists of a world reply. A row that is too short, or whose place is not finite, is left out.
public static partial class QelMineNet
{
    static void ReadChambers(ChannelReply reply, string key, Dictionary<int, Chamber> chambers)
    {
        chambers.Clear();
        // The six numbers from field 4 are the two points, land at 4 to 6 and stone at 7 to 9.
        foreach (var row in reply.Rows(key, fields: 11).Where(static row => row.IsFinite(4, count: 6)))
            chambers[row.Int(0)] = new()
            {
                id = row.Int(0), row = row.Int(1), col = row.Int(2), kind = row[3], land = row.Point(4), stone = row.Point(7), name = row[10],
            };
    }

    static void ReadAssignments(ChannelReply reply, string key, Dictionary<int, string> families)
    {
        families.Clear();
        foreach (var (chamber, family) in TextList.Pairs(reply.S(key), ';')) families[chamber] = family;
    }

    static void ReadFamilies(ChannelReply reply)
    {
        foreach (var row in reply.Rows("fam", fields: 8))
        {
            var family = Families[row[0]] = new()
            {
                key = row[0], name = row[1], palette = Math.Clamp(row.Int(2), 1, 6), tint = row[3],
                tids = [row.Int(4), row.Int(5), row.Int(6), row.Int(7)],
            };
            // The kind lies beyond the eight required fields; while it is empty, the default
            // "crystal" stays.
            if (row[8].Length > 0) family.kind = row[8];
            FamilyOrder.Add(family.key);
        }
    }

    static void ReadNodes(ChannelReply reply)
    {
        // Checks the position in fields 2 to 4 and the scale in field 6.
        foreach (var row in reply.Rows("nd", fields: 9).Where(static row => row.IsFinite(2, count: 3) && row.IsFinite(6, count: 1)))
        {
            var node = Nodes[row.Int(0)] = new()
            {
                id = row.Int(0), chamber = row.Int(1), pos = row.Point(2), yaw = row.Int(5), scale = row.Float(6),
                shape = Math.Clamp(row.Int(7), 1, 6), kind = row[8], fam = row[9],
            };
            // One such node is enough to set a flag for the whole map; shards and samplers set
            // neither.
            MapHasGather |= node.IsGather;
            MapHasVeins |= node.IsVein;
        }
    }

    /// <summary>Gives the nodes that were named.</summary>
    static List<int> ReadStates(ChannelReply reply)
    {
        List<int> named = [];
        foreach (var row in reply.Rows("st", fields: 5))
        {
            // A known state is changed in place, so whoever holds it sees the new values; only a
            // node without one gets a new object.
            var state = StateOf(row.Int(0)) ?? (States[row.Int(0)] = new());
            state.st = row.Int(1);
            state.fam = row[2];
            state.var = row.Int(3);
            state.fam2 = row[4];
            named.Add(row.Int(0));
        }
        return named;
    }

    static void ReadPicks(ChannelReply reply)
    {
        foreach (var row in reply.Rows("picks", fields: 9))
        {
            Picks[row.Int(0)] = new()
            {
                tid = row.Int(0), tier = row.Int(1), mineMs = row.Int(2), w1 = row.Int(3), w2 = row.Int(4), w3 = row.Int(5),
                luckPct = row.Int(6), wearMax = row.Int(7), name = row[8],
            };
            // Keeps the order of the reply, which settles ties in ActivePick.
            PickOrder.Add(row.Int(0));
        }
    }
}

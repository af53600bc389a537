/*
 * Holds the places to rise at and the one chosen among them. SetPoints replaces the list and
 * resets the choice, BuildPointRows makes one row per point, and Choose records a click and
 * repaints. The button built with the veil reads Chosen to decide between a plain respawn and one
 * at a named point.
 */
namespace Qel;

// In a town the fallen choose where to rise.
public sealed partial class QelDeathVeil
{
    /// <param name="serverIndex">Its place in the server's list; -1 for the last save point.</param>
    public sealed record Point(string name, int serverIndex, string tag = "");

    static readonly Point savePoint = new("Respawn Point", -1, "LAST SAVEPOINT");

    List<Point> points = [savePoint];

    Point Chosen { get; set; } = savePoint;

    void SetPoints(IEnumerable<string> names)
    {
        points = [.. names.Select(static name => name.Trim())
            .Where(static name => name.Length > 0).Select(static (name, i) => new Point(name, i)), savePoint];
        // An earlier choice may be missing from the new list, so the choice returns to the save
        // point. Before the veil is built only the data is kept.
        Chosen = savePoint;
        if (IsBuilt) BuildPointRows();
    }

    void BuildPointRows()
    {
        var list = veil.Need("ov_bir_list");
        list.Clear();
        foreach (var (i, point) in points.Index())
        {
            var words = new Element { Classes = { "brow__id" } };
            words.Add(new Label { Plain = QelLocalize.T(point.name), Classes = { "brow__n", "t-ellipsis" } });
            if (point.tag.Length > 0) words.Add(new Label { Text = point.tag, Classes = { "brow__tag" } });
            var row = new Element { Name = $"ov_bir_{i}", Classes = { "brow" } };
            row.Add(new() { Classes = { "brow__i" } });
            row.Add(words);
            row.On<Click>(_ => Choose(point));
            list.Add(row);
        }
    }

    void Choose(Point point)
    {
        Chosen = point;
        QelUIAudio.Tick();
        Paint();
    }

    void PaintPoints()
    {
        // Rows and points are paired by position, so the rows must be rebuilt whenever the list
        // changes. Points compare by value, and their index tells two of the same name apart.
        foreach (var (point, row) in points.Zip(veil.Need("ov_bir_list").Children)) row.Classes.Set("brow--on", point == Chosen);
        Text("ov_bir_mapname").Plain = QelLocalize.T(Chosen.name);
        Text("ov_bir_go_t").Plain = QelLocalize.T(Chosen.serverIndex < 0 ? "RESPAWN" : $"RESPAWN AT {Chosen.name.ToUpperInvariant()}");
    }
}

/*
 * Each call lays out one axis, turning a child's index into its column or row; counting rows and
 * placing children share ColumnsNow, so both agree where a row ends.
 */
namespace Diya;

/// <summary>Puts its children into cells of one size, row by row from the upper left.</summary>
public sealed class CanvasGrid : CanvasArranger
{
    public Vector2 Cell { get; set => Change(ref field, value); } = new(100, 100);
    public Vector2 Spacing { get; set => Change(ref field, value); }

    /// <summary>0 for as many as have room.</summary>
    public int Columns { get; set => Change(ref field, value); }

    /// <summary>
    /// The last column needs no gap, so one spacing joins the room: 320 with cells of 100 and
    /// spacing 10 gives 330.01 / 110, three columns.
    /// </summary>
    int ColumnsNow => Columns > 0 ? Columns : Math.Max(1, (int)((Room(BoxFit.Width) + Spacing.X + 0.01f) / MathF.Max(1, Cell.X + Spacing.X)));

    private protected override float WantedInside(BoxFit side)
    {
        // Rows round up: 7 children in 3 columns make (7 + 2) / 3 = 3.
        var count = side == BoxFit.Width ? Columns > 0 ? Columns : Members.Count : (Members.Count + ColumnsNow - 1) / ColumnsNow;
        return MathF.Max(0, count * (Cell + Spacing).Along(side) - Spacing.Along(side));
    }

    internal override void Arrange(BoxFit side)
    {
        var members = Members;
        var columns = ColumnsNow;
        for (var i = 0; i < members.Count; i++)
        {
            var place = side == BoxFit.Width ? i % columns : i / columns;
            members[i].Put(side, Padding.Before(side) + place * (Cell + Spacing).Along(side), Cell.Along(side));
        }
    }
}

namespace Diya.Art;

/// <summary>Streets and squares of slabs on level ground.</summary>
static class Pavements
{
    /// <summary>Laid in pieces of about this many metres, so that each gets the light of its own lamps.</summary>
    const float Piece = 8;

    static readonly Colour slabs = new(0.62f, 0.55f, 0.50f);

    public static void Lay(SceneObject pavement, Patch patch)
    {
        var frame = patch.Frame;
        var top = patch.Position.Y;
        int columns = (int)MathF.Ceiling(frame.Width / Piece), rows = (int)MathF.Ceiling(frame.Height / Piece);
        Vector3 At(int column, int row) => new(frame.X + frame.Width * column / columns, top, frame.Y + frame.Height * row / rows);
        for (var i = 0; i < columns * rows; i++)
        {
            int x = i % columns, z = i / columns;
            Works.Raise(pavement.Child($"Piece {i}"), Colour.White,
                (0, works => works.Floor.Paint(slabs).Face(At(x, z), At(x, z + 1), At(x + 1, z + 1), At(x + 1, z), Vector3.Up)));
        }
        pavement.Solid(At(0, 0) + Vector3.Down, At(columns, rows));
    }
}

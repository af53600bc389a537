namespace Qel;

/// <summary>The place of the rig's picture, and of the figure in it, within a stage column of some size.</summary>
/// <param name="Column">The column's size.</param>
/// <param name="TopRow">The row of the rig's picture, from its foot, in which the figure ends.</param>
readonly record struct SanctumFrame(Vector2 Column, float TopRow)
{
    /// <summary>The row of the rig's picture, from its foot, on which the figure sits.</summary>
    public const int GroundRow = 132;

    /// <summary>The width of the rig's picture that must fit into the column; the rest may lie behind the panes.</summary>
    const float StageFootprintPx = 640;

    static Vector2 Picture => new(QelSanctumStageRig.ViewWidth, QelSanctumStageRig.ViewHeight);

    public float FloorY => Column.Y - Math.Clamp(0.075f * Column.Y, 60, 140);

    /// <summary>Layout units for a row of the rig's picture.</summary>
    public float Scale => Math.Clamp(MathF.Min((FloorY - 6) / (Picture.Y - GroundRow), 0.96f * Column.X / StageFootprintPx), 0.3f, 2.6f);

    public float FigureHeight => Scale * Math.Clamp(TopRow - GroundRow, 200, Picture.Y);

    public Rect View => new((Column.X - Picture.X * Scale) / 2, FloorY + (GroundRow - Picture.Y) * Scale, Picture.X * Scale, Picture.Y * Scale);

    /// <summary>The point on the figure's middle line at a share of its height.</summary>
    public Vector2 AboveTheFloor(float share) => new(Column.X / 2, FloorY - share * FigureHeight);

    /// <summary>A box whose centre is <see cref="AboveTheFloor"/>.</summary>
    public Rect Around(float share, float width, float height) =>
        new Rect(-width / 2, -height / 2, width, height).Moved(AboveTheFloor(share));

    /// <param name="point">In the stage camera's view: from 0 to 1, and upward.</param>
    public Vector2 OnStage(Vector2 point) => View.Position + new Vector2(View.Width * point.X, View.Height * (1 - point.Y));
}

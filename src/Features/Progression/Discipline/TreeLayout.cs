namespace Qel;

/// <summary>Where the nodes of a discipline stand when their tree is fitted into a viewport. One that is too large scrolls.</summary>
sealed class TreeLayout
{
    // In the units of the authored positions.
    const float NodeU = 95, RowU = 140, LabelU = 40, PadU = 24;
    // On the panel.
    const float NodeMin = 150, NodeMax = 176;

    readonly List<float> rows;
    readonly float minX, scale;

    public TreeLayout(SkillNode[] nodes, Vector2 viewport)
    {
        Nodes = nodes;
        rows = [.. nodes.Select(static node => node.Position.Y).Distinct().OrderDescending()];
        float[] columns = [.. nodes.Select(static node => node.Position.X).DefaultIfEmpty()];
        minX = columns.Min();
        var units = new Vector2(columns.Max() - minX, (rows.Count - 1) * RowU + LabelU) + Vector2.One * (NodeU + 2 * PadU);
        scale = Math.Clamp(MathF.Min(viewport.X / units.X, viewport.Y / units.Y), NodeMin / NodeU, NodeMax / NodeU);
        Size = units * scale;
        Margin = Vector2.Max(Vector2.Zero, (viewport - Size) / 2);
    }

    public SkillNode[] Nodes { get; }
    public Vector2 Size { get; }
    /// <summary>Centres it in the viewport.</summary>
    public Vector2 Margin { get; }
    public float NodePx => NodeU * scale;

    public Vector2 Centre(SkillNode node) =>
        scale * (new Vector2(node.Position.X - minX, rows.IndexOf(node.Position.Y) * RowU) + Vector2.One * (PadU + NodeU / 2));
}

namespace Selvane;

/// <summary>Lays labels one after the other, each above those that it would cover. The earlier ones stay where they are.</summary>
sealed class LabelStack
{
    const float Gap = 5;

    readonly List<Rect> placed = [];

    public void Clear() => placed.Clear();

    /// <summary>Where the label comes to lie; null once it has been pushed off the top, which also bounds the work for a large pile.</summary>
    public Vector2? Add(Rect label)
    {
        for (var hasMoved = true; hasMoved;)
        {
            hasMoved = false;
            foreach (var other in placed)
            {
                if (!label.Overlaps(other)) continue;
                label = new(label.X, other.Y - (label.Height + other.Height + Gap), label.Width, label.Height);
                if (label.Y < 0) return null;
                hasMoved = true;
            }
        }
        placed.Add(label);
        return new(label.X, label.Y);
    }
}

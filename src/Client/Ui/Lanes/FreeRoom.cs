namespace Qel;

/// <summary>
/// A chart of the screen in squares. It tells what a place hides, and finds the nearest one that hides least. Everything is in the units of a
/// panel.
/// </summary>
sealed class FreeRoom
{
    const float Square = 20;
    /// <summary>The price of each square between a place and the wished one, against that of hiding something.</summary>
    const float StepWeight = 2;
    const float Aside = 2, Outside = 1e6f;

    readonly List<Rect> needed = [];
    int columns, rows;
    /// <summary>Where the weight changes, to the right and downwards.</summary>
    int[] changes = [];
    /// <summary>All that weighs above and left of each corner.</summary>
    int[] sums = [];
    bool isSummed;

    public void Clear(Vector2 size)
    {
        columns = (int)MathF.Ceiling(size.X / Square);
        rows = (int)MathF.Ceiling(size.Y / Square);
        isSummed = false;
        needed.Clear();
        var corners = (columns + 1) * (rows + 1);
        if (changes.Length != corners) (changes, sums) = (new int[corners], new int[corners]);
        Array.Clear(changes);
    }

    /// <param name="weight">How much it matters that a square of it stays in sight.</param>
    public void Add(Rect area, int weight)
    {
        var (left, top, right, bottom) = Squares(area);
        if (left >= right || top >= bottom) return;
        isSummed = false;
        changes[At(left, top)] += weight;
        changes[At(right, top)] -= weight;
        changes[At(left, bottom)] -= weight;
        changes[At(right, bottom)] += weight;
    }

    /// <summary>Enters what is to be read or pressed.</summary>
    public void AddNeeded(Rect area, int weight)
    {
        needed.Add(area);
        Add(area, weight);
    }

    /// <summary>Whether a place hides nothing that is to be read or pressed.</summary>
    public bool IsFree(Rect area)
    {
        foreach (var other in needed)
            if (area.Overlaps(other)) return false;
        return true;
    }

    public int HiddenBy(Rect area)
    {
        Sum();
        var (left, top, right, bottom) = Squares(area);
        return left >= right || top >= bottom ? 0 : Within(left, top, right, bottom);
    }

    /// <summary>How bad a place is for what would rather be elsewhere.</summary>
    public float Price(Rect area, Rect wish)
    {
        var outside = area.X < 0 || area.Y < 0 || area.Right > columns * Square || area.Bottom > rows * Square;
        return (outside ? Outside : 0) + HiddenBy(area) + Way(area.Position, wish);
    }

    /// <summary>The place that is best for something so large.</summary>
    public Rect Find(Rect wish)
    {
        var best = wish.Position;
        var bestPrice = Price(wish, wish);
        int width = (int)MathF.Ceiling(wish.Width / Square), height = (int)MathF.Ceiling(wish.Height / Square);
        for (var top = 0; top + height <= rows; top++)
            for (var left = 0; left + width <= columns; left++)
            {
                var hidden = Within(left, top, left + width, top + height);
                if (hidden >= bestPrice) continue;
                var place = new Vector2(left, top) * Square;
                var price = hidden + Way(place, wish);
                if (price < bestPrice) (best, bestPrice) = (place, price);
            }
        return new(best.X, best.Y, wish.Width, wish.Height);
    }

    /// <summary>Upwards and downwards is nearer than aside, where the eye does not look for it.</summary>
    static float Way(Vector2 place, Rect wish) =>
        StepWeight / Square * MathF.Sqrt(Squared(place.X - wish.X) * Aside + Squared(place.Y - wish.Y));

    static float Squared(float number) => number * number;

    int At(int column, int row) => row * (columns + 1) + column;

    int Within(int left, int top, int right, int bottom) =>
        sums[At(right, bottom)] - sums[At(left, bottom)] - sums[At(right, top)] + sums[At(left, top)];

    (int Left, int Top, int Right, int Bottom) Squares(Rect area) => (
        Math.Clamp((int)MathF.Floor(area.X / Square), 0, columns), Math.Clamp((int)MathF.Floor(area.Y / Square), 0, rows),
        Math.Clamp((int)MathF.Ceiling(area.Right / Square), 0, columns), Math.Clamp((int)MathF.Ceiling(area.Bottom / Square), 0, rows));

    void Sum()
    {
        if (isSummed) return;
        isSummed = true;
        // The weights of this row's squares, and all that stands above each corner of it.
        Span<int> weights = stackalloc int[columns + 1], above = stackalloc int[columns + 1];
        weights.Clear();
        above.Clear();
        for (var row = 0; row <= rows; row++)
        {
            int change = 0, along = 0;
            for (var column = 0; column <= columns; column++)
            {
                var at = At(column, row);
                sums[at] = above[column];
                above[column] += along;
                change += changes[at];
                weights[column] += change;
                along += weights[column];
            }
        }
    }
}

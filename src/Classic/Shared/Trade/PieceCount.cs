using System.Globalization;

namespace Selvane;

/// <summary>How many pieces the player means to buy or sell, as he steps and types.</summary>
public sealed class PieceCount
{
    /// <summary>0 while nothing sensible is written.</summary>
    public int Value { get; private set; } = 1;

    /// <summary>The largest count that steps lead to.</summary>
    public int Most { get; private set; } = int.MaxValue;

    public bool CanShrink => Value > 1;

    public void Start(int most)
    {
        Value = 1;
        Most = Math.Max(1, most);
    }
    public void Step(int by) => Value = (int)Math.Clamp((long)Value + by, 1, Most);
    public void Type(string text) => Value = int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var count) ? count : 0;
}

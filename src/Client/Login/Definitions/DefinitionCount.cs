namespace Qel;

/// <summary>How many of the game's definitions have come since the screen was shown, and what follows from that.</summary>
sealed class DefinitionCount
{
    /// <summary>Seconds of counting before a guess is worth making.</summary>
    const float GuessAfter = 1.5f;

    readonly double shownAt = Clock.UnscaledTime;
    double lastUpdateAt = Clock.UnscaledTime, firstProgressAt;
    int? firstValue;

    public int Value { get; private set; }
    public int Max { get; private set; } = 1;

    public float Share => Maths.Clamp01((float)Value / Max);
    public bool HasWorkLeft => Value < Max;
    public double SecondsShown => Clock.UnscaledTime - shownAt;
    public double SecondsSilent => Clock.UnscaledTime - lastUpdateAt;

    /// <summary>1 before the first count, 2 while they come, 3 when all is here.</summary>
    public int Step => !HasWorkLeft && Max >= 2 ? 3 : firstValue is null ? 1 : 2;

    /// <summary>"0:12 · ABOUT 4 MIN LEFT".</summary>
    public string Eta => ClockText.Of(SecondsShown) + SecondsLeft switch
    {
        null => "",
        < 8 => " · ALMOST DONE",
        < 60 => " · LESS THAN A MINUTE LEFT",
        { } seconds => $" · ABOUT {Math.Ceiling(seconds / 60)} MIN LEFT",
    };

    double? SecondsLeft => Value > firstValue && Clock.UnscaledTime - firstProgressAt is > GuessAfter and var counted
        ? (Max - Value) / Math.Max(0.01, (Value - firstValue.Value) / counted)
        : null;

    public void Note(int value, int max)
    {
        Value = value;
        Max = Math.Max(1, max);
        lastUpdateAt = Clock.UnscaledTime;
        if (firstValue is null) (firstValue, firstProgressAt) = (value, Clock.UnscaledTime);
    }
}

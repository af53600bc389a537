namespace Bench;

/// <summary>On a static method: what it measures, and the word that runs it.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class MeasuresAttribute(string what) : Attribute
{
    public string What => what;

    /// <summary>Only another measurement starts it, as a process of its own.</summary>
    public bool IsPart { get; init; }
}

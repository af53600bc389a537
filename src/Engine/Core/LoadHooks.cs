namespace Diya;

/// <summary>When a load hook runs.</summary>
public enum LoadPhase
{
    /// <summary>First of all: put statics back to how a fresh run finds them.</summary>
    Reset,
    /// <summary>Services that must stand before any scene.</summary>
    BeforeFirstScene,
    /// <summary>When the first scene's objects exist.</summary>
    AfterFirstScene,
}

/// <summary>
/// Marks a static method without arguments that runs once at the start. Hooks run by phase, then by number, then by full name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnLoadAttribute(LoadPhase phase, int number = 0) : Attribute
{
    public LoadPhase Phase { get; } = phase;
    public int Number { get; } = number;
}

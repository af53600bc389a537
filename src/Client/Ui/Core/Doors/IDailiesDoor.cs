namespace Qel;

/// <summary>The tasks of the day.</summary>
public interface IDailiesDoor : IDoor
{
    /// <summary>How many rewards wait.</summary>
    int Badge { get; }
}

namespace Diya;

/// <summary>Something wrong in a file that people edit.</summary>
public readonly record struct Fault(string File, int Line, string What)
{
    public override string ToString() => $"{File}, line {Line}: {What}";

    /// <summary>For files that are read while the game runs.</summary>
    internal static void Log(Fault fault) => Diya.Log.Error(fault.ToString());
}

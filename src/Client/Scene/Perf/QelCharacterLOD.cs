namespace Qel;

/// <summary>Draws less of the characters that are far away or many.</summary>
public sealed class QelCharacterLOD : Component
{
    /// <summary>How many of the nearest are drawn; below 1, all. <see cref="QelPerfGuards"/> fits it to the machine.</summary>
    public static int MaxFullyRendered = 14;

    /// <summary>It is not drawn at all, and neither are its effects.</summary>
    public bool CrowdHidden { get; set; }
}

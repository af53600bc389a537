namespace Selvane;

/// <summary>How the frame of the target marks one kind of creature.</summary>
public sealed class TargetMobTyp : Component
{
    public int Mobtype;
    /// <summary>Stands on both sides of the name.</summary>
    public string mark = "";
    public Picture? additionalImage;
}

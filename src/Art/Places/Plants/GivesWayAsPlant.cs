namespace Diya.Art;

/// <summary>A tree that stands alone, such as one that bears fruit, is not drawn while it hides the player or his foe.</summary>
sealed class GivesWayAsPlant : InTheWay
{
    /// <summary>What stands where the tree does, and as large.</summary>
    public SceneObject Form = null!;
    public Bounds Size;

    protected override bool ShowsBoth => true;

    protected override bool Hides(Vector3 eye, Vector3 end) => BehindPlants.Hides(eye, end, Size, Form.ToWorld);
}

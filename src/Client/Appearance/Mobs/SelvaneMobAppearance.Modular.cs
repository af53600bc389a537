namespace Selvane;

// What a modular body asks of whatever it wears. Nothing is worn yet, and there are no sockets but the body itself.
public partial class SelvaneMobAppearance
{
    public SceneObject GetSocketTransform(string slot) => Object;
    public void ReApplyEquipDisplay() { }
    public void ReassertWig() { }
    public void RequestMeshRecombine() { }
}

namespace Selvane;

/// <summary>A part of a piece that has states of its own, such as the leaf of a door.</summary>
public sealed class ClaimInteractiveObjectChild : Component, IPointerTarget
{
    public string[] coordEffects = [];

    IPointerTarget? Whole => GetInParents<ClaimObject>();

    void IPointerTarget.OnPointerOver() => Whole?.OnPointerOver();
    void IPointerTarget.OnPointerLeft() => Whole?.OnPointerLeft();

    public void OnPointerPressed()
    {
        if (ClaimObject.ClickSetsDown) return;
        if (!SelvaneCursor.PointsAtUI) GetInParents<ClaimObject>()?.sendNextState(coordEffects, Object);
    }
}

namespace Selvane;

/// <summary>One bonus at two levels of patronage.</summary>
public sealed class CanvasVipSlot : CanvasPart
{
    public CanvasLabel? bonusName, vipA, vipB;

    public void UpdateDetaile(string Name, string vipABonus, string vipBBonus)
    {
        bonusName?.Text = Name;
        vipA?.Text = vipABonus;
        vipB?.Text = vipBBonus;
    }
}

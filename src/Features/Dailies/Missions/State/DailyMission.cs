namespace Qel;

/// <summary>A task of the day or of the week, and what it pays.</summary>
public sealed class DailyMission
{
    const int FirstWeeklySlot = 10;

    public int slot, id, progress, target;
    /// <summary>Its points towards the weekly chest.</summary>
    public int points;
    /// <summary>A currency or an item below 1 is none.</summary>
    public int cur, exp, item, itemCount;
    public long amt;
    public string name = "", desc = "", type = "", icon = "";
    public bool claimed;

    public bool Complete => progress >= Math.Max(1, target);
    public bool Claimable => Complete && !claimed;
    public bool Weekly => slot >= FirstWeeklySlot;
}

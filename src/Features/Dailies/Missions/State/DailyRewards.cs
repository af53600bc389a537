namespace Qel;

/// <summary>A tier of the weekly chest.</summary>
public sealed class DailyChest
{
    /// <summary>The points that open it, and its key in a claim.</summary>
    public int tier;
    public int cur, exp, item, itemCount;
    public long amt;
    public string name = "";
    public bool claimed;
}

/// <summary>A day of the month's calendar.</summary>
public sealed class CalendarSlot
{
    /// <summary>From 1.</summary>
    public int slot;
    public int item, count, cur;
    public long amt;
    public bool milestone;
    /// <summary>When it is empty, the reward names the day.</summary>
    public string label = "";
}

/// <summary>A prize on the wheel.</summary>
public sealed class SpinPrize
{
    public int id, item, count, cur;
    /// <summary>Its chance in hundredths of a per cent.</summary>
    public int oddsBp;
    public long amt;
    public string name = "";
    /// <summary>"common", "rare" or "legendary"; an empty one is common.</summary>
    public string tier = "common";
}

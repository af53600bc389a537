namespace Qel;

/// <summary>A line that shows for a while, by a class on its plaque. A newer one takes its place and starts the time anew.</summary>
/// <param name="plaque">The label itself, or an element around it.</param>
public sealed class Toast(Element plaque, string onClass, float ms = 2600)
{
    readonly TextElement label = plaque as TextElement ?? plaque.Find<Label>() ?? new();
    ScheduledJob? hiding;

    /// <summary>Moves the plaque to where it hides nothing; null for a line with a place of its own in the layout.</summary>
    Element? lane;

    /// <summary>Puts the kit's toast at the foot of an element.</summary>
    public static Toast AddTo(Element parent)
    {
        var plaque = Layout.Need("kit/toast").CreateOne();
        parent.Add(plaque);
        return Float(plaque);
    }

    /// <summary>Lets a plaque float over the foot of the element that it stands in, aside of all that is to be read or pressed.</summary>
    public static Toast Float(Element plaque, float ms = 2600)
    {
        var lane = new Element { IgnoresPointer = true, Classes = { "win__say" } };
        var parent = plaque.Parent!;
        parent.Insert(plaque.IndexInParent, lane);
        lane.Add(plaque);
        plaque.Classes.Add("win__toast");
        return new(plaque, "win__toast--on", ms) { lane = lane };
    }

    /// <summary>The window that it speaks in. Behind another one the line waits to be seen.</summary>
    internal GameWindow? Window { private get; set; }

    public bool IsShown => plaque.Classes.Contains(onClass);

    /// <param name="forMs">In place of its usual time.</param>
    public void Show(string line, float? forMs = null)
    {
        label.Text = line;
        plaque.Classes.Add(onClass);
        if (lane is not null)
        {
            plaque.Classes.Add(Lanes.Mark);
            if (!lane.Classes.Has(Lanes.Moved)) Lanes.Open(lane, LaneRank.Refusal);
        }
        hiding?.Pause();
        hiding = plaque.Schedule.Once(HideOnceSeen, forMs ?? ms);
    }

    void HideOnceSeen()
    {
        if (Window is { IsInSight: false }) hiding?.Restart();
        else Hide();
    }

    public void Hide()
    {
        hiding?.Pause();
        plaque.Classes.Remove(onClass);
        if (lane is not null) plaque.Classes.Remove(Lanes.Mark);
    }
}

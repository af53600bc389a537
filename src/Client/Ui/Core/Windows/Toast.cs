namespace Qel;

/// <summary>A line that shows for a while, by a class on its plaque. A newer one takes its place and starts the time anew.</summary>
/// <param name="plaque">The label itself, or an element around it.</param>
public sealed class Toast(Element plaque, string onClass, float ms = 2600)
{
    readonly TextElement label = plaque as TextElement ?? plaque.Find<Label>() ?? new();
    ScheduledJob? hiding;

    /// <summary>Puts the kit's toast at the foot of an element.</summary>
    public static Toast AddTo(Element parent)
    {
        var plaque = Layout.Need("kit/toast").CreateOne();
        plaque.Classes.Add("win__toast");
        parent.Add(plaque);
        return new(plaque, "win__toast--on");
    }

    public bool IsShown => plaque.Classes.Contains(onClass);

    /// <param name="forMs">In place of its usual time.</param>
    public void Show(string line, float? forMs = null)
    {
        label.Text = line;
        plaque.Classes.Add(onClass);
        hiding?.Pause();
        hiding = plaque.Schedule.Once(Hide, forMs ?? ms);
    }

    public void Hide()
    {
        hiding?.Pause();
        plaque.Classes.Remove(onClass);
    }
}

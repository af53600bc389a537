namespace Tests;

/// <summary>What a double click does to a switch, or to a button that opens and closes something.</summary>
public static class DoubleClicks
{
    public static async Task DoubleClick(this Visit visit, Vector2 at)
    {
        await visit.ClickAt(at);
        await visit.ClickAt(at);
        await visit.Game.Seconds(0.4);
    }

    /// <summary>The same with a finger.</summary>
    public static async Task DoubleTap(this Visit visit, Vector2 at)
    {
        for (var tap = 0; tap < 2; tap++)
        {
            await visit.Touch(InputKind.PointerDown, (1, at.X, at.Y));
            await visit.Touch(InputKind.PointerUp, (1, at.X, at.Y));
        }
        await visit.Game.Seconds(0.4);
    }

    /// <summary>One counts as one click, and the next one takes it back.</summary>
    /// <param name="place">Asked before each, since a button may give way to its opposite.</param>
    public static async Task ThereAndBack(this Visit visit, string button, Func<Vector2> place, Func<bool> isOn, bool byFinger = false)
    {
        await visit.Painted();
        var before = isOn();
        foreach (var expected in (bool[])[!before, before])
        {
            await (byFinger ? visit.DoubleTap(place()) : visit.DoubleClick(place()));
            await visit.Game.Until(() => isOn() == expected, seconds: 0.1, what: $"{button} is {expected}");
        }
    }

    /// <summary>The same for a switch of the game's own windows, by mouse and by finger.</summary>
    public static async Task SwitchTwice(this Visit visit, Func<Element> find, Func<bool> isOn)
    {
        var name = find().Name;
        foreach (var byFinger in (bool[])[false, true])
            await visit.ThereAndBack(byFinger ? $"{name}, by finger," : name, () => Visitor.PlaceOf(find()), isOn, byFinger);
    }

    /// <summary>Two quick clicks on different things, which are both meant.</summary>
    public static async Task ClickBoth(this Visit visit, Element one, Element next)
    {
        await visit.ClickAt(Visitor.PlaceOf(one));
        await visit.ClickAt(Visitor.PlaceOf(next));
        await visit.Game.Seconds(0.5);
    }
}

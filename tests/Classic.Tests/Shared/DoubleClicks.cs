namespace Tests.Shared;

/// <summary>What a double click does to a switch, or to a button that opens and closes something.</summary>
static class DoubleClicks
{
    public static async Task DoubleClick(this Visit visit, Vector2 at)
    {
        await visit.ClickAt(at);
        await visit.ClickAt(at);
        await visit.Game.Seconds(0.4);
    }

    /// <summary>One counts as one click, and the next one takes it back.</summary>
    /// <param name="place">Asked before each, since a button may give way to its opposite.</param>
    public static async Task ThereAndBack(this Visit visit, string button, Func<Vector2> place, Func<bool> isOn)
    {
        await visit.Painted();
        var before = isOn();
        foreach (var expected in (bool[])[!before, before])
        {
            await visit.DoubleClick(place());
            Assert.True(isOn() == expected, $"{button}: {!expected}");
        }
    }
}

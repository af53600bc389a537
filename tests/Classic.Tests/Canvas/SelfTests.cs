using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>What the player learns of the own character on the canvas, and does with it.</summary>
public class SelfTests
{
    [Fact]
    public void Whoever_sits_gets_up_when_hurt() => OnTheCanvas(async visit =>
    {
        var panel = Scenes.FindComponent<CanvasEmotePanel>()!;
        await visit.Game.Until(() => panel.sitDownButton!.Interactable);
        await visit.Game.Click(panel.sitDownButton!);
        await visit.Game.Frames(2);
        Assert.Equal((true, false, true), (panel.IsSitting, panel.danceButton!.Interactable, panel.standUpButton!.Interactable));
        await visit.SetOwn(("health", 20));
        await visit.Game.Until(() => !panel.IsSitting);
    });

    [Fact]
    public void Letters_with_something_left_in_them_are_never_deleted_together() => OnTheCanvas(async visit =>
    {
        var mail = Mailing.Instance!;
        await visit.Arrange("letters 7");
        await visit.Game.Press(Key.N);
        await visit.Game.Until(() => mail.MailList.Count > 1);
        foreach (var letter in mail.MailList.ToArray()) mail.SetMailRead(letter);
        await visit.Game.Until(() => mail.MailList.All(static letter => letter.read));
        var full = mail.MailList.Where(static letter => letter.items.Exists(static item => item.templateId > 0) || letter.currencies.Values.Any(static amount => amount > 0)).ToArray();
        Assert.InRange(full.Length, 1, mail.MailList.Count - 1);
        await visit.Game.Click(Named("Delete read"));
        await visit.Game.Until(() => mail.MailList.Count == full.Length);
        Assert.Equal(full.Select(static letter => letter.mailId), mail.MailList.Select(static letter => letter.mailId));
    });

    [Theory]
    [InlineData(0, 100, 0, 0, 1)]
    [InlineData(0, 100, 300, 100, 1)]
    [InlineData(0, 100, 300, 0, 3)]
    public void A_line_of_the_tree_bends_where_cells_do_not_face_each_other(float x, float y, float toX, float toY, int pieces)
    {
        var way = TreeOfClass.Way(new(x, y), new(toX, toY), cell: 40).ToArray();
        Assert.Equal(pieces, way.Length);
        Assert.All(way, static line => Assert.True(line.From.X == line.To.X || line.From.Y == line.To.Y));
        // It begins and ends at the cells' edges.
        Assert.Equal(20, (way[0].From - new Vector2(x, y)).Length);
        Assert.Equal(20, (way[^1].To - new Vector2(toX, toY)).Length);
        for (var i = 1; i < pieces; i++) Assert.Equal(way[i - 1].To, way[i].From);
    }
}

/*
 * Tests the small building blocks of the interface on bare panels, without a world: KeyedList,
 * TabStrip and LateIcon. A test makes a panel, lets two frames pass where it needs a layout for
 * pointing and clicking, and then compares elements by identity, because it matters whether a row
 * or icon was kept or replaced.
 */
using Qel;

namespace Tests.Ui;

public class ListTests
{
    sealed record Friend(int Id, string Name);

    /// <summary>
    /// Starts from the options of the login but without a screen or first scene, so nothing else
    /// lies over the panel or takes its clicks.
    /// </summary>
    static readonly EngineOptions options = Visit.AtTheLogin(touch: true) with { Screen = ScreenKind.None, FirstScene = null };

    static Element MakeRow()
    {
        // The name is given twenty times the width of the button, so a click at the middle of a
        // row falls on the name and selects, while the button has to be aimed at by name.
        var row = new Element { Style = { Height = 100, Direction = FlexDirection.Row } };
        row.Add(new Label { Name = "name", Style = { Width = 2000 } });
        row.Add(new Button("X") { Name = "part", Style = { Width = 100 } });
        return row;
    }

    /// <summary>
    /// A row belongs to a key, not to a place or an item. After the order and the names have
    /// changed, the same three elements must be there, and both button and selection must give the
    /// item shown last, not the one from the time of the click.
    /// </summary>
    [Fact]
    public void Rows_and_the_selection_follow_their_keys_and_clicks_give_the_present_item() => Play(async game =>
    {
        var host = new Panel().Root;
        var parted = new List<Friend>();
        var list = new KeyedList<int, Friend>(host, MakeRow, friend => friend.Id, (row, friend) => row.Need<Label>("name").Plain = friend.Name);
        list.OnButton("part", parted.Add);
        list.Show([new(1, "Ana"), new(2, "Belan"), new(3, "Chiro")]);
        var ana = host.Children[0];
        var belan = host.Children[1];
        var chiro = host.Children[2];
        await game.Frames(2);
        await game.Click(belan);

        // Key 3 occurs twice: the first item with it wins and "Twin" gets no row, so four items
        // make three rows.
        list.Show([new(3, "Chiro the Bold"), new(2, "Belan the Wise"), new(3, "Twin"), new(1, "Ana")]);
        await game.Frames(2);
        Assert.Equal([chiro, belan, ana], host.Children);
        await game.Click(chiro.Need("part"));
        // Exactly one entry in parted, with Belan still selected, also shows that a press on the
        // row's button does not select that row.
        Assert.Equal(("Chiro the Bold", "Belan the Wise"), (Assert.Single(parted).Name, list.Selected!.Name));

        // Belan's selection ends when his key leaves the list, and must not revive when the key
        // returns.
        list.Show([new(1, "Ana")]);
        list.Show([new(1, "Ana"), new(2, "Belan")]);
        Assert.Null(list.Selected);
    }, options);

    /// <summary>
    /// The list changes between press and release. The tap must still count for Ana, whose row was
    /// pressed at index 0, though the new order puts her at index 2.
    /// </summary>
    [Fact]
    public void A_list_that_gets_another_order_under_a_finger_still_takes_the_tap() => Play(async game =>
    {
        var host = new Panel().Root;
        var list = new KeyedList<int, Friend>(host, MakeRow, friend => friend.Id, (row, friend) => row.Need<Label>("name").Plain = friend.Name);
        Friend ana = new(1, "Ana"), belan = new(2, "Belan"), chiro = new(3, "Chiro");
        list.Show([ana, belan]);
        await game.Frames(2);
        var (first, second) = (host.Children[0], host.Children[1]);
        await game.PointAt(first, InputKind.PointerDown);
        list.Show([chiro, belan, ana]);
        await game.Frames(2);
        await game.PointAt(first, InputKind.PointerUp);
        Assert.Equal(ana, list.Selected);
        // The order is checked only after a short wait following the release. The new row for
        // Chiro is then at index 0, which is why it is skipped and the two old rows are compared
        // by identity.
        await game.Seconds(0.3);
        Assert.Equal([second, first], host.Children.Skip(1));
    }, options);

    [Fact]
    public void A_tab_brings_its_page_and_tells_only_of_changes() => Play(async game =>
    {
        var root = new Panel().Root;
        Element[] tabs = [MakeRow(), MakeRow()], pages = [new(), new()];
        foreach (var element in tabs.Concat(pages)) root.Add(element);
        var changes = 0;
        _ = new TabStrip(new(), () => changes++, tabs) { OnClass = "rw-ri--on", Pages = pages };
        await game.Frames(2);
        // The first tab is on from the start, so clicking it changes nothing; the second click is
        // the only change, and the third repeats it. That makes one call for three clicks.
        foreach (var tab in (int[])[0, 1, 1]) await game.Click(tabs[tab]);
        Assert.Equal((1, false, true), (changes, pages[0].Displayed, pages[1].Displayed));
        Assert.Equal(["", "rw-ri--on"], tabs.Select(tab => string.Concat(tab.Classes)));
    }, options);

    /// <summary>
    /// Four bytes per pixel at a fixed height of 16, so a width of 16 needs 1024 bytes. Only width
    /// and name differ between the icons, as these decide whether one is usable.
    /// </summary>
    static Sprite Icon(int width, string name = "") => new(Texture.FromPixels(width, 16, new byte[width * 16 * 4])) { Name = name };

    [Fact]
    public void A_late_icon_comes_by_itself_unless_its_well_shows_something_else_by_then() => Play(async game =>
    {
        var root = new Panel().Root;
        Element waiting = new(), rebound = new();
        root.Add(waiting);
        root.Add(rebound);
        Sprite standIn = Icon(16), other = Icon(16), sent = Icon(2);
        LateIcon.Show(waiting, () => sent, standIn);
        LateIcon.Show(rebound, () => sent, standIn);
        await game.Seconds(0.5);
        Assert.Same(standIn, waiting.Style.BackgroundImage);
        // Showing something else in this well must end its wait for the first icon, or the late
        // arrival would overwrite it.
        LateIcon.Show(rebound, () => other);
        sent = Icon(16);
        await game.Seconds(0.5);
        Assert.Equal((sent, other), (waiting.Style.BackgroundImage, rebound.Style.BackgroundImage));
    }, options);

    /// <summary>
    /// The border lies between 8 and 9 in width. The last two rows are wide enough and are refused
    /// for their names alone.
    /// </summary>
    [Theory]
    [InlineData(9, "sword", true)]
    [InlineData(8, "sword", false)]
    [InlineData(64, "Item_PLACEHOLDER", false)]
    [InlineData(64, "missing", false)]
    public void Only_a_real_icon_is_usable(int width, string name, bool isUsable) =>
        Assert.Equal(isUsable, LateIcon.Usable(Icon(width, name)) is not null);
}

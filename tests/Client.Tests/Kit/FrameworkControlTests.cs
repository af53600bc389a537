/*
 * Checks the bar, number field, button group and dropdown as they behave in a running login
 * screen, and how windows come to share one panel. The control tests get their element from Show,
 * which parses a snippet into a document of its own; they then act by code or by real clicks and
 * typing. Where a control raises events, a list named told gathers them, so that the order and
 * number of notices are checked along with the state.
 */
using Qel;
using Selvane;

namespace Tests.Kit;

/// <summary>The framework's bar and text field, and the panel that windows can share.</summary>
public class FrameworkControlTests
{
    static T Show<T>(string xml) where T : Element => new SceneObject("Trial")
        .Add<Document>(shown =>
        {
            shown.Panel = new() { Order = 500 };
            shown.Layout = Layout.Parse($"<Layout>{xml}</Layout>");
        }).Root!.Find<T>()!;

    /// <summary>
    /// The title from the layout stays until code sets a value, which then writes value and maximum
    /// over it. The text keeps the 150 while the share stops at 1.
    /// </summary>
    [Fact]
    public void A_bar_writes_the_values_that_code_gives_it() => LoginVisit.ToTheForm(_ =>
    {
        var bar = Show<UIProgressBar>("""<UIProgressBar value="37" title="Health" progress-bar-class="red"/>""");
        Assert.Equal(("Health", 0.37f, true), (bar.Title, bar.Share, bar.Fill.Classes.Has("red")));
        bar.Value = 150;
        Assert.Equal(("150/100", 1), (bar.Title, bar.Share));
        return Task.CompletedTask;
    });

    /// <summary>
    /// A minus counts only at the start and letters are dropped, so "a1b-2" leaves "12". A lone
    /// point leaves no value, yet the hint stays hidden then too.
    /// </summary>
    [Theory]
    [InlineData("-3", "-3")]
    [InlineData("1.5", "1.5")]
    [InlineData("a1b-2", "12")]
    [InlineData(".", "")]
    public void A_field_for_numbers_takes_nothing_else(string typed, string kept) => LoginVisit.ToTheForm(async login =>
    {
        var field = Show<UITextField>("""<UITextField placeholder="How many?" only-numbers="true"/>""");
        var hint = field.Input.Find("placeholder-label")!;
        Assert.True(hint.Displayed);
        await login.Game.Frames(2);
        field.Focus();
        foreach (var letter in typed) await login.Game.Type($"{letter}");
        Assert.Equal((kept, false, true), (field.Value, hint.Displayed, ClientAPI.Instance!.UiElementFocused));
        // Removing a focused field has to clear the client's focus flag as well, or the client
        // would go on believing that somebody types.
        field.RemoveFromParent();
        Assert.False(ClientAPI.Instance.UiElementFocused);
    });

    [Fact]
    public void One_button_of_a_group_is_on_with_its_page() => LoginVisit.ToTheForm(async login =>
    {
        var group = Show<UIButtonToggleGroupPanel>("""<UIButtonToggleGroupPanel items="Sell, Buy,Quests" header-button-height="90"/>""");
        var told = new List<int>();
        var page = new Label("wares");
        group.OnItemIndexChanged += told.Add;
        group.AddItem(page, 1);
        // Reads both the state and the class of each button, so one that is on without looking so
        // is missing from the result.
        string On() =>
            string.Join(' ', group.listofItems.Where(button => button.IsOn && button.Classes.Has("k-tab--on")).Select(button => button.Text));
        Assert.Equal(("", -1), (On(), group.ItemIndex));
        await login.Game.Frames(2);

        // The same again stays on, and tells again.
        await login.Game.Click(group.listofItems[1]);
        await login.Game.Click(group.listofItems[1]);
        // The space in " Buy" comes from the items text, which is split at commas without
        // trimming.
        Assert.True(On() == " Buy" && page.Parent!.Displayed);
        // An index past the end goes to the last button, so 7 selects and tells 2.
        group.Set(7, notify: true);
        Assert.Equal(("Quests", false), (On(), page.Parent.Displayed));
        group.Set(-1, notify: false);
        group.CanDeselect = true;
        // Deselecting tells nobody, even with notify: no -1 appears in the list below.
        group.Set(-1, notify: true);
        Assert.Equal("", On());
        Assert.Equal([1, 1, 2], told);

        // Without buttons there is nothing to select: the index becomes -1 and no notice is sent.
        group.CreateButtons("");
        group.Set(1, notify: true);
        Assert.Equal((-1, 3), (group.ItemIndex, told.Count));
    });

    [Fact]
    public void A_list_of_choices_stays_a_list_and_changes_only_when_somebody_chooses() => LoginVisit.ToTheForm(async login =>
    {
        var list = Show<UIDropdown>("""<UIDropdown empty="Which?" popup-options="Low,High"/>""");
        var told = new List<string>();
        list.On<ValueChange<int>>(change => told.Add($"{change.Previous} {change.Value}"));
        list.On<ValueChange<string>>(change => told.Add(change.Value));
        Assert.Equal((0, "Low"), (list.Index, list.Caption.Text));
        // "Ana, Belan" must stay one choice, unlike the layout's text, which is split at commas.
        // Replacing the choices raises no event.
        list.Options(["Ana, Belan", "Chiro", "Devi"]);
        await login.Game.Frames(3);
        Assert.Equal((0, "Ana, Belan", 0), (list.Index, list.GetSelectedOption(), told.Count));

        await login.Game.Click(list);
        await login.Game.Frames(2);
        await login.Game.Click(list.Topmost.FindAllByClass("drop-down__item")[2]);
        list.Index = 2;
        list.Index = 5;
        // Each change tells the index first and then the text. Setting the same index tells again,
        // and one past the end becomes -1 with an empty text, for which the caption shows
        // "Which?".
        Assert.Equal(["0 2", "Devi", "2 2", "Devi", "2 -1", ""], told);
        Assert.Equal("Which?", list.Caption.Text);
    });

    [Fact]
    public void Merged_windows_keep_their_order_and_the_chat_its_panel() => LoginVisit.ToTheForm(async login =>
    {
        static Document Window(string label, float order) => WindowPanel.Show(Scenes.Kept.Add(label, _ => { }), "kit/row", label, order);
        var low = Window("Low", 30999);
        var bag = Window("Bag", 33100);
        var shop = Window("Shop", 33050);
        var chat = Window("Chat", 32000);
        QelPanelMerge.On = true;
        await login.Game.Seconds(1);
        var shared = bag.Panel!;
        // Only Bag and Shop are asserted to share a panel. Both keep their own order within it,
        // while the panels of Low and Chat still carry the numbers they were opened with.
        Assert.Equal((shared, 33100, 33050, 30999, 32000), (shop.Panel, bag.Order, shop.Order, low.Panel!.Order, chat.Panel!.Order));
        Scenes.Register("Pier", _ => { });
        Scenes.LoadNow("Pier");
        await login.Game.Seconds(1);
        // Loading a scene destroys the shared panel, so the two windows must be together on
        // another one afterwards.
        Assert.Equal((true, bag.Panel), (shared.Destroyed, shop.Panel));
    });
}

using Qel;
using Selvane;

namespace Tests.Kit;

/// <summary>The framework's bar and text field, and the panel that windows can share.</summary>
public class FrameworkControlTests
{
    static T Show<T>(string xml) where T : Element => new SceneObject("Trial")
        .Add<Document>(shown => (shown.Layout, shown.Panel) = (Layout.Parse($"<Layout>{xml}</Layout>"), new() { Order = 500 })).Root!.Find<T>()!;

    [Fact]
    public void A_bar_writes_the_values_that_code_gives_it() => LoginVisit.ToTheForm(_ =>
    {
        var bar = Show<UIProgressBar>("""<UIProgressBar value="37" title="Health" progress-bar-class="red"/>""");
        Assert.Equal(("Health", 0.37f, true), (bar.Title, bar.Share, bar.Fill.Classes.Has("red")));
        bar.Value = 150;
        Assert.Equal(("150/100", 1), (bar.Title, bar.Share));
        return Task.CompletedTask;
    });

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
        field.RemoveFromParent();
        Assert.False(ClientAPI.Instance.UiElementFocused);
    });

    [Fact]
    public void Merged_windows_keep_their_order_and_the_chat_its_panel() => LoginVisit.ToTheForm(async login =>
    {
        static Document Window(string label, float order) => WindowPanel.Show(Scenes.Kept.Add(label, _ => { }), "kit/row", label, order);
        var (low, bag, shop, chat) = (Window("Low", 30999), Window("Bag", 33100), Window("Shop", 33050), Window("Chat", 32000));
        QelPanelMerge.On = true;
        await login.Game.Seconds(1);
        var shared = bag.Panel!;
        Assert.Equal((shared, 33100, 33050, 30999, 32000), (shop.Panel, bag.Order, shop.Order, low.Panel!.Order, chat.Panel!.Order));
        Scenes.Register("Pier", _ => { });
        Scenes.LoadNow("Pier");
        await login.Game.Seconds(1);
        Assert.Equal((true, bag.Panel), (shared.Destroyed, shop.Panel));
    });
}

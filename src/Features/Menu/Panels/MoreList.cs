/*
 * Opens and closes the list behind the "more" tab and wires the links in it. IsOpen is the single
 * state, and its setter puts the matching classes on tab and list.
 */
namespace Qel;

/// <summary>The short list behind "more": the game's pages on the web, and the way to redeem a code.</summary>
sealed class MoreList
{
    readonly Element tab, list;

    public MoreList(Element root, Wiring wiring)
    {
        tab = root.Need<Button>("mnu_tab_more");
        list = root.Need("mnu_more");
        wiring.Tap(tab, () =>
        {
            Router.CountOnce();
            IsOpen = !IsOpen;
        });
        wiring.On<Click>(root.Need("mnu_right"), click =>
        {
            // The tab is left out because its own tap flips IsOpen: closing here first would make
            // that tap open the list again.
            if (!list.Holds(click.Target) && !tab.Holds(click.Target)) IsOpen = false;
        }, Way.Down);
    }

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            tab.Classes.Set("mnu__tab--on", value);
            list.Classes.Set("mnu__more--on", value);
        }
    }

    public void WireLink(Wiring wiring, string name, string address)
    {
        var link = list.Need<Button>(name);
        var isOff = address.Length == 0;
        link.Classes.Set("mnu__more-item--off", isOff);
        list.Need<Label>($"{name}_no").Text = isOff ? "No link configured." : "";
        // A link without an address shows its note and gets no tap handler.
        if (isOff) return;
        wiring.Tap(link, () =>
        {
            Browser.Open(address);
            IsOpen = false;
        });
    }
}

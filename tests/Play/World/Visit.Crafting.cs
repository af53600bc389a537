/*
 * Opens the crafting window and works it as a player would. AtTheBenches arranges the kit and goes
 * through the menu, while BookIsOpen only waits, so something must already be opening the window.
 * The Cookbook they return finds and clicks elements through its Counter, and takes typing and
 * pauses from the Visit.
 */
using Qel;

namespace Tests;

/// <summary>The crafting window, worked by the pointer.</summary>
public sealed class Cookbook(Visit visit, Counter window)
{
    /// <summary>
    /// Found anew at each use, so it follows a change of bench or search. Sorting by height makes
    /// Listed run from top to bottom.
    /// </summary>
    IEnumerable<Element> Rows => window["cw_rows"].FindAllByClass("cw__rr").Where(row => row.IsShown).OrderBy(row => row.PanelArea.Y);

    public Element this[string name] => window[name];

    /// <summary>The recipes in sight.</summary>
    public string[] Listed => [.. Rows.Select(NameIn)];

    public string Text(string name) => ((TextElement)window[name]).Text;
    public Task Says(string beginning) => window.Says("cw_rct", beginning);

    public async Task Click(string name)
    {
        await window.Click(name);
        await visit.Game.Seconds(0.4);
    }

    public async Task Turn(string bench)
    {
        await window.Click(window.Row("cw_benches", bench));
        await visit.Game.Seconds(0.4);
    }

    /// <summary>
    /// The name must match exactly, and First throws if no shown row bears it.
    /// </summary>
    public Task Choose(string recipe) => window.Click(Rows.First(row => NameIn(row) == recipe));

    public async Task Search(string text)
    {
        await window.Click("cw_search");
        await visit.Game.Type(text);
        await visit.Painted();
    }

    static string NameIn(Element row) => row.Need<Label>("name").Text;
}

public sealed partial class Visit
{
    /// <summary>Opens the book from the menu, with its kit and whatever else the short cuts give.</summary>
    public async Task<Cookbook> AtTheBenches(params string[] shortCuts)
    {
        await Arrange(["kit crafting", .. shortCuts]);
        await OpenMenu();
        await ClickInMenu("mnu_crafting");
        return await BookIsOpen();
    }

    public async Task<Cookbook> BookIsOpen()
    {
        await Game.Until(() => QelCraftingWindow.IsOpen);
        await Answered();
        return new(this, await Opened<QelCraftingWindow>());
    }
}

using Qel;

namespace Tests;

/// <summary>The forge window, worked by the pointer.</summary>
public sealed class Smith(Visit visit, Counter window)
{
    public Element this[string name] => window[name];

    public string Text(string label) => window.Text(label);
    public Task Click(string name) => window.Click(name);
    public Task Says(string label, string beginning) => window.Says(label, beginning);

    /// <summary>Presses the tab, or the segment of another strip, that has a caption.</summary>
    public Task Turn(string caption, string strip = "fg_tabs") =>
        window.Click(window[strip].Children.First(segment => segment.Find<Label>()!.Text == caption));

    public string[] Offered => [.. window["fg_pick_rows"].Children.Select(row => row.Need<Label>("name").Text)];

    public async Task Pick(string tile, string name)
    {
        await Open(window[tile]);
        await Pick(name);
    }

    public async Task Open(Element tile)
    {
        await window.Click(tile);
        await visit.Game.Seconds(0.35);
    }

    public async Task Pick(string name)
    {
        await window.Click(window.Row("fg_pick_rows", name));
        await Answered();
    }

    public async Task PickGem(string name)
    {
        await window.Click(window.Row("fg_gem_row", name));
        await Answered();
    }

    /// <summary>Presses GO, or a button of a socket's row, and waits for the card and its price.</summary>
    public async Task Ask(Element? button = null)
    {
        await Open(button ?? window["fg_go"]);
        await Answered();
    }

    public Element Socket(int index, string piece) => window["fg_rst_grid"].Children[index].Need(piece);

    /// <summary>Agrees to the card, and gives the title of the verdict.</summary>
    public async Task<string> Commit(bool wins = true)
    {
        await visit.Try(wins ? "luck win" : "luck lose");
        await Click("fg_ask_go");
        await visit.Answered();
        return await Verdict();
    }

    public async Task<string> Verdict()
    {
        await visit.Game.Until(() => window["fg_result"].IsShown, seconds: 60);
        await visit.Game.Seconds(0.35);
        return Text("fg_result_t");
    }

    public async Task GoOn()
    {
        await Click("fg_result_ok");
        await Answered();
    }

    public async Task Answered()
    {
        await visit.Answered();
        await visit.Painted();
    }
}

public sealed partial class Visit
{
    /// <summary>Opens the forge as the smith's offer does, with its kit and whatever else the short cuts give.</summary>
    public async Task<Smith> AtTheForge(params string[] shortCuts)
    {
        await Arrange(["kit forge", .. shortCuts]);
        await Game.Until(() => GameWindow.IsWorldReady);
        await Hear("gearmod_start", []);
        return new(this, await Opened<QelForgeWindow>());
    }
}

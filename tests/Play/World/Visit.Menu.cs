using Qel;

namespace Tests;

// The main menu and its tools.
public sealed partial class Visit
{
    public Element Menu => QelMainMenu.Instance!.Root;
    public Element Lock => LockScreen.Instance!.Get<Document>()!.Root!;

    public string MenuText(string name) => ((TextElement)Menu.Need(name)).Text;

    public async Task OpenMenu()
    {
        await Game.Until(() => GameWindow.IsWorldReady);
        QelMainMenu.Open();
        await Game.Seconds(0.5);
    }

    /// <summary>One after another, each once what the last has opened stands still.</summary>
    public async Task ClickInMenu(params string[] names)
    {
        foreach (var name in names)
        {
            await Game.Click(Menu.Need(name));
            await Game.Seconds(0.4);
        }
    }

    /// <summary>Types it over what stands in the open sheet, and gives the answer.</summary>
    public async Task<string> Redeem(string code)
    {
        Menu.Need<TextField>("rdm_field").SelectAll();
        await Game.Type(code);
        await Game.Press(Key.Return);
        await Game.Until(() => MenuText("rdm_go") == "REDEEM");
        return MenuText("rdm_txt");
    }

    /// <summary>Presses an element and moves by so many layout units, right and up. The button stays down until <see cref="LetGo"/>.</summary>
    public async Task Pull(Element element, float right, float up)
    {
        await Game.PointAt(element);
        await Game.PointAt(element, InputKind.PointerDown);
        await Game.Point(InputKind.PointerMove, Input.Pointer + new Vector2(right, up) * element.Panel!.PixelsPerUnit);
    }

    public Task LetGo() => Game.Point(InputKind.PointerUp, Input.Pointer);
}

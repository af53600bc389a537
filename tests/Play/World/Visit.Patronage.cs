using Qel;

namespace Tests;

// The patronage window.
public sealed partial class Visit
{
    /// <summary>Through the main menu, which has its door from level 40.</summary>
    public async Task<Counter> OpenPatronage()
    {
        await OpenMenu();
        await ClickInMenu("mnu_vip");
        await Answered();
        return await Opened<QelPatronWindow>();
    }

    /// <summary>Presses a pass's button and says yes to the window's own question.</summary>
    public async Task UsePass(Counter patronage, string button)
    {
        await patronage.Click(button);
        await Game.Seconds(0.5);
        await patronage.Click("pt_askgo");
        await Answered();
    }
}

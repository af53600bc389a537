using Qel;

namespace Tests;

// The settings window, used with the pointer.
public sealed partial class Visit
{
    public QelSettingsWindow Settings => QelSettingsWindow.Instance!;

    public async Task OpenSettings()
    {
        await Game.Until(() => Hud.IsShown && GameWindow.IsWorldReady);
        QelMainMenu.Open();
        await Game.Seconds(0.6);
        await Game.Click(QelMainMenu.Instance!.Need("mnu_tab_settings"));
        await Game.Seconds(0.6);
    }

    /// <summary>Scrolls to each control and clicks it; "ch_fps/45" is the chip of that caption.</summary>
    public async Task Set(params string[] controls)
    {
        foreach (var path in controls.Select(control => control.Split('/')))
        {
            Settings.DebugScrollTo(path[0]);
            await Game.Frames(2);
            var control = Settings.Need(path[0]);
            await Game.Click(path is [_, var caption] ? control.Children.First(chip => chip.Find<Label>()!.Text == caption) : control);
            // A question takes this long to come in.
            await Game.Seconds(0.5);
        }
    }

    /// <summary>The caption of the lit chip in a row of chips, if one is lit.</summary>
    public string? LitChip(string chips) => Settings.Need(chips).FindByClass("chip--on")?.Find<Label>()!.Text;

    public string SettingsText(string label) => Settings.Need<Label>(label).Text;
}

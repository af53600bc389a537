/*
 * Reads the player's level each Tick and, when it has risen, writes the new number and starts the
 * fanfare. The same Tick moves that fanfare through its steps. Show also serves callers from
 * outside and leaves the remembered level alone.
 */
using Selvane;

namespace Qel;

/// <summary>Watches the player's level and celebrates when it rises.</summary>
sealed class LevelBurst
{
    const float StaySeconds = 1.15f;

    readonly Fanfare fanfare;
    readonly Label word, number;
    SelvanePlayer? player;
    int? lastLevel;

    public LevelBurst(Element screen)
    {
        fanfare = new(screen, "lvl", StaySeconds);
        word = screen.Need<Label>("ov_lvl_word");
        number = screen.Need<Label>("ov_lvl_num");
        QelHudFx.AttachRadialGlow(fanfare.Burst, static () => QelHudFx.EmberDrift(0, 0.55f));
    }

    public bool IsLive => fanfare.IsLive;

    public void Show(int level)
    {
        var isRidez = QelLevel.IsRidez(level);
        word.Text = isRidez ? "RIDEZ" : "LEVEL";
        number.Text = $"{(isRidez ? QelLevel.Ridez(level) : level)}";
        fanfare.Play();
    }

    public void Tick()
    {
        // The level that a player has at first sight is no news.
        if (QelSafeClient.Player != player) (player, lastLevel) = (QelSafeClient.Player, null);
        if (player is not null && player.PropertyExists("level"))
        {
            var level = QelSafeClient.Stat(player, "level");
            // A null lastLevel compares as false, so the first reading is only stored; a jump from
            // 4 to 6 celebrates once, with 6.
            if (lastLevel < level) Show(level);
            lastLevel = level;
        }
        fanfare.Tick();
    }
}

/*
 * Shows the forces, the boss and the time of a dungeon run while the player is on its floor.
 * Refresh runs at the start and on dungeon news and decides whether the panel shows; between
 * those, each frame only redraws the time.
 */
using Qel;

namespace Selvane;

/// <summary>How the guild's expedition goes, for those who are within.</summary>
public sealed class QelS4CDungeonHud : ListeningComponent
{
    public SceneObject panel = null!;
    public CanvasLabel forces = null!, boss = null!, timer = null!;
    public Colour defeatedColor = new(0, 1, 0), unlockedColor = new(1, 1, 0), lockedColor = new(1, 0, 0);

    static QelDungeonState? Dungeon => QelGuildNet.Instance?.Dungeon;

    /// <summary>
    /// A cleared run still counts, so the panel stays up and its timer reads "Run complete".
    /// </summary>
    static bool IsInside => Dungeon is { valid: true, hasProgress: true, runState: "RUNNING" or "CLEARED" }
        && Scenes.Active.Name.EndsWith("GuildZurorudDungeonFloor2", StringComparison.Ordinal);

    protected override void Listen(Wiring wiring) => wiring.Event(QelGuildNet.DungeonTold, Refresh);
    protected override void OnStarted() => Refresh();

    protected override void OnFrame()
    {
        if (panel.Active) ShowTime();
    }

    void Refresh()
    {
        panel.Active = IsInside;
        if (!panel.Active || Dungeon is not { } run) return;
        forces.Text = $"Dungeon Forces: {run.trashKilled} / {run.trashTotal}";
        (boss.Text, boss.Colour) = run.bossState switch
        {
            "DEFEATED" => ("Zivu Mudra Hima: DEFEATED", defeatedColor),
            "ACTIVE" => ("Zivu Mudra Hima: UNLOCKED", unlockedColor),
            _ => ("Zivu Mudra Hima: LOCKED", lockedColor),
        };
        ShowTime();
    }

    void ShowTime()
    {
        if (Dungeon is not { } run) return;
        // Counts on from the last report: 90 seconds received at 100 leave 60 at 130. It stops at
        // 0.
        var left = run.runState == "RUNNING" ? Math.Max(0, run.timeRemainingSec - (Clock.UnscaledTime - run.receivedAt)) : 0;
        // Goes by the time as reported, so a countdown that has run out here stays at zero until
        // the next state arrives.
        timer.Text = run is { runState: "RUNNING", timeRemainingSec: > 0 } ? $"Time Remaining: {ClockText.Minutes(left)}" : "Run complete";
    }
}

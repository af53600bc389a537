/*
 * Runs the cast as a cycle of states: Ready, Casting for 5 seconds, Cooling for 60, then Ready
 * again. Movement during the cast leads straight back to Ready, without a cooldown. Begin starts
 * the routine Run, which owns the whole course and calls Start, then either Interrupt or Complete.
 * State and endsAt are the shared ground from which the times left are computed for the button,
 * the strip and the show.
 */
using Selvane;

namespace Qel;

public enum Unstuck { Ready, Casting, Cooling }

/// <summary>Frees a character who is caught in the scenery: after some seconds of standing still, the server is asked to move it.</summary>
[StandsIn(Setups.Game | Setups.Canvas)]
public sealed partial class UnstuckCast : Component
{
    const int CastSeconds = 5, CooldownSeconds = 60;
    const string UnstuckCommand = "/stuck";
    /// <summary>A step of so many metres breaks the cast off.</summary>
    const float Stillness = 0.1f;

    public string[] unstuckDisabledScenes = [];

    /// <summary>
    /// On the scale of Clock.Time: the end of the cast, then of the cooldown. In Ready it is out of
    /// date, and SecondsLeft ignores it.
    /// </summary>
    double endsAt;

    public static UnstuckCast? Instance { get => field.Live(); private set; }

    public Unstuck State { get; private set; }

    /// <summary>Of the cast or of the cooldown.</summary>
    public float SecondsLeft => State == Unstuck.Ready ? 0 : (float)Math.Max(0, endsAt - Clock.Time);

    /// <inheritdoc cref="SecondsLeft"/>
    public float ShareLeft => Maths.Clamp01(SecondsLeft / (State == Unstuck.Casting ? CastSeconds : CooldownSeconds));

    /// <summary>
    /// Blank entries match nothing; spaces at the ends and case are ignored, so " cave " blocks a
    /// scene named "Cave".
    /// </summary>
    public bool IsBlocked => QelGodWar.InBattlefield || Array.Exists(unstuckDisabledScenes, static scene =>
        scene.Trim() is [_, ..] name && name.Equals(Scenes.Active.Name, StringComparison.OrdinalIgnoreCase));

    public bool CanBegin => State == Unstuck.Ready && !IsBlocked && QelSafeClient.HasPlayer;

    static SceneObject? PlayerObject => QelSafeClient.Player?.SceneObject.Live();

    public void Begin()
    {
        if (CanBegin) StartRoutine(Run());
    }

    /// <summary>
    /// The getter yields null for a destroyed instance, so a newcomer can then take its place, but
    /// not that of a living one.
    /// </summary>
    protected override void OnCreated() => Instance ??= this;

    IEnumerable<Wait?> Run()
    {
        // Measured from the start, not from frame to frame, so slow drifting adds up: two steps of
        // 0.06 m in one direction break the cast off.
        var from = PlayerObject?.Position ?? default;
        Start();
        do
        {
            PaintStrip();
            yield return Wait.NextFrame;
            // Here continue jumps to the loop's condition, so the time still runs out. A missing
            // body counts as standing still.
            if (PlayerObject is not { } body || Vector3.Distance(body.Position, from) <= Stillness) continue;
            Interrupt();
            yield break;
        }
        while (SecondsLeft > 0);

        Complete();
        yield return Wait.Seconds(CooldownSeconds);
        State = Unstuck.Ready;
        Say("Unstuck is ready!");
    }

    void Start()
    {
        // Set first, because the condition given to HandWork and the strands of the show ask for
        // Casting.
        State = Unstuck.Casting;
        endsAt = Clock.Time + CastSeconds;
        // Whoever is stuck was often led there, and the next step would break the cast off.
        HandWork.Begin(() => State == Unstuck.Casting);
        Say($"Unstuck casting started... ({CastSeconds}s)");
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, $"{CastSeconds}", $"{QelSafeClient.PlayerOid}");
        QelCastRail.Instance?.ShowUnstuck(CastSeconds);
        StartUnstuckFx();
    }

    void Interrupt()
    {
        State = Unstuck.Ready;
        Say("Unstuck interrupted: Movement detected!");
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED, "0", $"{QelSafeClient.PlayerOid}");
        QelCastRail.Instance?.CancelUnstuck();
        StopUnstuckFx();
        PaintStrip();
    }

    /// <summary>Sound and effect end by themselves.</summary>
    void Complete()
    {
        if (QelSafeClient.PlayerOid is not 0 and var player) SelvaneCommand.SendCommandToServer(UnstuckCommand, player);
        Say("Unstuck command sent!");
        State = Unstuck.Cooling;
        endsAt = Clock.Time + CooldownSeconds;
        PaintStrip();
    }

    /// <summary>
    /// The strip stands in when the HUD's cast rail is not there to show the cast. Interrupt and
    /// Complete call this once more after changing State, since the loop in Run has ended and the
    /// strip would otherwise stay.
    /// </summary>
    void PaintStrip()
    {
        if (Setup.Current == Setups.Canvas) return; // Its casting bar shows the same.
        if ((Get<Document>() ?? WindowPanel.Show(Object, "menu/unstuck", "Unstuck", QelMainMenu.Order)).Root is not { } root) return;
        root.IgnoresPointer = true;
        var isOnHud = QelHudSystem.Instance is { IsDisplayed: true } && QelCastRail.Instance is not null;
        root.Displayed = State == Unstuck.Casting && !isOnHud && GameWindow.IsWorldReady && !ScreenshotMode.IsOpen;
        // Fills as time passes: with 2 of 5 seconds left the share is 0.4 and the bar stands at 60
        // percent.
        root.Need("unstuck_cast_fill").Style.Width = Length.Percent((1 - ShareLeft) * 100);
        root.Need<Label>("unstuck_cast_n").Text = $"{SecondsLeft:0.0}s";
    }

    static void Say(string line) => SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, line);
}

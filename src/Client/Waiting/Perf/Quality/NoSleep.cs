namespace Selvane;

/// <summary>Keeps the display on as long as it is there. No played scene has it: on a desktop the game goes on behind a dark display.</summary>
public sealed class NoSleep : Component
{
    static int awake;

    protected override void OnCreated() => Window.KeepsDisplayOn = ++awake > 0;
    protected override void OnDestroyed() => Window.KeepsDisplayOn = --awake > 0;
}

namespace Selvane;

/// <summary>Keeps its object for the whole run, however many there are of it.</summary>
public sealed class DontDestroy : Component
{
    protected override void OnCreated() => Object.Keep();
}

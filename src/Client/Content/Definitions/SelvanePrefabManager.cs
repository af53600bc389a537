namespace Selvane;

/// <summary>The definitions of items, abilities, stats and whatever else the game is made of, as the definition server gave them.</summary>
public sealed partial class SelvanePrefabManager : Component
{
    public static SelvanePrefabManager? Instance { get; private set; }

    protected override void OnStarted() => Instance ??= this;
}

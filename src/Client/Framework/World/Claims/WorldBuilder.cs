namespace Selvane;

/// <summary>What players build on their land.</summary>
[Service]
public sealed partial class WorldBuilder : Component
{
    readonly Dictionary<int, SelvaneBuildObjectTemplate> buildObjectTemplates = [];

    public static WorldBuilder? Instance { get; private set; }

    protected override void OnStarted() => Instance ??= this;
}

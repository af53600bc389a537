// Wherever this file belongs to a project, all of its files can say Find<CanvasInventory>().
global using static Tests.Finding;

namespace Tests;

/// <summary>For tests and stations that look at a part of the game by itself.</summary>
static class Finding
{
    /// <summary>The one of its kind, also while it is closed or hidden.</summary>
    public static T Find<T>() where T : Component => Scenes.FindComponent<T>(inactive: true)!;
}

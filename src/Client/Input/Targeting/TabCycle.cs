namespace Selvane;

/// <summary>Presses in quick succession step outward through the foes in view; after a pause it starts again at the nearest.</summary>
sealed class TabCycle
{
    int tabIndex = 1;
    double lastSelectTarget = double.NegativeInfinity;

    /// <summary>With nobody in view, the target is cleared.</summary>
    public void Next(List<SelvaneObjectNode> foes, ControllerSettings settings)
    {
        var world = ClientAPI.WorldManager;
        Foes.TestVisible(foes, settings.maxTargetDistance);
        var goesOn = world.TargetId != -1 && Clock.Time - lastSelectTarget <= settings.diffTimeResetTarget;
        tabIndex = goesOn && tabIndex + 1 < foes.Count ? tabIndex + 1 : 0;
        lastSelectTarget = Clock.Time;
        world.TargetId = Foes.TabTargetNearestEnemy(tabIndex, foes);
    }
}

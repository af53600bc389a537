using Qel;

namespace Selvane;

/// <summary>Makes the spawn editor when it is first asked for, since few ever do.</summary>
[StandsIn(Setups.Game | Setups.Canvas, Made.InEachScene)]
sealed class SpawnEditorDoor : Component, ISpawnEditorDoor
{
    CanvasMobCreator? editor;

    public void ToggleBuildingModeEnabled()
    {
        editor ??= Resources.Load<Template>("canvas/admin/spawn-editor")!.Make(Object).GetInChildren<CanvasMobCreator>(inactive: true)!;
        editor.ToggleBuildingModeEnabled();
    }
}

namespace Qel;

/// <summary>The tool with which those who run the world place its creatures.</summary>
public interface ISpawnEditorDoor
{
    void ToggleBuildingModeEnabled();
}

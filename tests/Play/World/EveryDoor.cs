/*
 * Answers for many doors with one component that opens nothing. Install puts it on a new scene
 * object and registers it with Doors; from then on each request overwrites Asked, which a test
 * reads to see where a click led.
 */
using Qel;

namespace Tests;

/// <summary>Stands in for the windows behind the main menu that the set-up lacks, and notes what it was asked for.</summary>
public sealed class EveryDoor : Component,
    ITitlesDoor, IDailiesDoor, ICraftingDoor, IResourcesDoor, IVaultDoor,
    IKarmaBoardDoor, IAlmanacDoor, IBestiaryDoor, ICumulativeDoor, IBattlePassDoor, IVendDoor
{
    public string Asked { get; private set; } = "";
    /// <summary>
    /// Stays false even after Open or Toggle, so callers meet a closed door each time.
    /// </summary>
    public bool IsOpen => false;
    public int Badge => 2;
    public int Claimable => 1;
    public int GiftsWaiting => 3;
    public bool Known => false;
    public string DoorLine => "SEASON I · SOON";
    public (string Id, DateTime? Start)? PassCard { get; set; }

    public static EveryDoor Install()
    {
        var doors = new SceneObject("Every door").Add<EveryDoor>();
        Doors.Add(doors);
        return doors;
    }

    public void Open() => Asked = nameof(Open);
    /// <summary>
    /// Leaves Asked alone, so the last request can still be read after closing.
    /// </summary>
    public void Close() { }
    public void Toggle() => Asked = nameof(Toggle);
    public void OpenVend() => Asked = nameof(OpenVend);
    public void OpenCargo() => Asked = nameof(OpenCargo);
    public void OpenRepair() => Asked = nameof(OpenRepair);
    public void OpenWanted() => Asked = nameof(OpenWanted);
    public void OpenEvents() => Asked = nameof(OpenEvents);
    /// <summary>
    /// Here and in OpenOn the argument is kept instead of the method's name.
    /// </summary>
    public void OpenCard(string id) => Asked = id;
    public void OpenOn(string page) => Asked = page;
}

namespace Qel;

/// <summary>The vaults, the cargo orb and the smith.</summary>
public interface IVaultDoor : IDoor
{
    void OpenCargo();
    void OpenRepair();
}

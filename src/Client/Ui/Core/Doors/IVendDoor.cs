namespace Qel;

/// <summary>Where the player fills a stall of their own.</summary>
public interface IVendDoor
{
    void OpenVend();
}

namespace Qel;

/// <summary>The page on which the player fills a stall of their own.</summary>
public interface IVendDoor
{
    void OpenVend();
}

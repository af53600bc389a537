namespace Qel;

/// <summary>The boards of those who kill other players.</summary>
public interface IKarmaBoardDoor : IDoor
{
    void OpenWanted();
}

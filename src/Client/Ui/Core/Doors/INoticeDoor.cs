namespace Qel;

/// <summary>The popup of a set-up that has one of its own before the world.</summary>
public interface INoticeDoor
{
    void Tell(string message);
}

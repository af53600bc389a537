namespace Qel;

/// <summary>The chat, in which the player writes to others.</summary>
public interface IChatDoor
{
    /// <summary>Makes ready to whisper to a player.</summary>
    void StartWhisper(string name);
}

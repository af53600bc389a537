namespace Qel;

/// <summary>The chat window of the framework's documents, into which a slot writes a link.</summary>
public interface IChatFieldDoor
{
    TextField? uiChatTextField { get; }
}

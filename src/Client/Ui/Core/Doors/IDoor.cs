namespace Qel;

/// <summary>
/// The door to an ordinary window. Every <see cref="GameWindow"/> has these members, so its door needs only what it adds: <c>interface IMailDoor :
/// IDoor;</c>
/// </summary>
public interface IDoor
{
    bool IsOpen { get; }

    void Open();
    void Close();
    void Toggle();

    /// <summary>The player goes to another place. For every window that counts as his own closing.</summary>
    void TravelOn() => Close();
}

namespace Qel;

/// <summary>Shows how long the server still holds somebody who has asked to leave.</summary>
public interface ILogoutPanelDoor
{
    /// <param name="answered">Is told false when the player thinks better of it.</param>
    void ShowConfirmationBox(string message, Action<bool> answered);
}

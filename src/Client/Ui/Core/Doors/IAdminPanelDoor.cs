namespace Qel;

/// <summary>The framework's panel for administrators.</summary>
public interface IAdminPanelDoor
{
    void Show();
    void Hide();
}

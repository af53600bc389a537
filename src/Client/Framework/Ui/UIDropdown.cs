namespace Selvane;

/// <summary>A drop-down of the framework's windows. Of all of them one is open at a time.</summary>
public class UIDropdown : DropDown
{
    public void HidePopup() => Close();
}

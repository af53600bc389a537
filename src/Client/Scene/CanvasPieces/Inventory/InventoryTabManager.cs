using Qel;

namespace Selvane;

/// <summary>The five pages of a canvas inventory. Its buttons wear the landscape theme once that is given.</summary>
public sealed class InventoryTabManager : Component
{
    public enum Tab { Armors, Accessories, Avatars, Companions, Cards }

    static readonly Colour buttonOn = new(0.88f, 0.82f, 0.66f, 0.98f), buttonOff = new(0.72f, 0.74f, 0.78f, 0.9f);
    static readonly Colour textOn = new(0.9f, 0.8f, 0.56f), textOff = new(0.65f, 0.58f, 0.45f, 0.94f);

    /// <summary>For each tab: its page, and what marks it while that is open.</summary>
    public CanvasGroup?[] contents = [];
    public SceneObject?[] indicators = [];

    readonly Dictionary<Tab, CanvasButton> tabButtons = [];
    VelmoorUITheme? noirTheme;

    public void OpenArmors() => SetTab(Tab.Armors);
    public void OpenAccessories() => SetTab(Tab.Accessories);
    public void OpenAvatars() => SetTab(Tab.Avatars);
    public void OpenCompanions() => SetTab(Tab.Companions);
    public void OpenCards() => SetTab(Tab.Cards);

    public void SetTab(Tab active)
    {
        foreach (var tab in Enum.GetValues<Tab>())
        {
            var isOn = tab == active;
            if (contents.ElementAtOrDefault((int)tab).Live() is { } page) page.Shown = page.Interactable = isOn;
            indicators.ElementAtOrDefault((int)tab).Live()?.Active = isOn;
            if (tabButtons.GetValueOrDefault(tab).Live() is { } button) Dress(button, isOn);
        }
    }

    /// <summary>Finds the buttons by what they call.</summary>
    public void ConfigureNoirSkin(VelmoorUITheme? theme)
    {
        noirTheme = theme;
        tabButtons.Clear();
        foreach (var button in Object.GetAllInChildren<CanvasButton>(inactive: true))
            foreach (var listener in button.Listeners)
                if (listener.Target == this && Array.Find(Enum.GetNames<Tab>(), tab => listener.Method.Name == "Open" + tab) is { } name)
                    tabButtons[Enum.Parse<Tab>(name)] = button;
        SetTab(Tab.Armors);
    }

    protected override void OnStarted() => SetTab(Tab.Armors);

    void Dress(CanvasButton button, bool isOn)
    {
        if ((button.Target as CanvasPicture ?? button.Get<CanvasPicture>()) is { } ground)
            (ground.Picture, ground.Colour) = (isOn ? noirTheme?.inventoryTabActive : noirTheme?.inventoryTabDefault, isOn ? buttonOn : buttonOff);
        if (button.GetInChildren<CanvasLabel>(inactive: true) is not { } caption) return;
        caption.Colour = isOn ? textOn : textOff;
        if (noirTheme is { bodyFont.Length: > 0 }) caption.Font = noirTheme.bodyFont;
    }
}

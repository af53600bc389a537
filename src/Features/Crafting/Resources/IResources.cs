namespace Qel;

/// <summary>The resources window, as its pages see it, and the ways from one to another.</summary>
interface IResources
{
    /// <summary>How many of an item the bags held at the last paint.</summary>
    int Have(int tid);

    void PaintSoon();
    void Say(string text, bool warn);
    void GiveWayTo(GameWindow? next);
    void LeaveFor(Action road);
    /// <summary>Acts after so many seconds, also when the window is closed by then.</summary>
    void After(float seconds, Action act);

    void Show(QelResourcesWindow.Pg page);
    void ShowChamber(int chamber);
    void ShowTrial();
    void ShowCrystal(string family);
    void ShowPlant(string plant);
    // Null leaves what is selected there.
    void ShowMortar(string? herb);
    void ShowCauldron(string? recipe);
}

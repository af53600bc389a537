namespace Selvane;

/// <summary>
/// The name over an item on the ground. It shows for a while at first and whenever Alt is held, and a click on it picks the item up.
/// </summary>
public sealed class UISelvaneGroundItemDisplay : IHangs
{
    const float LooksEveryMs = 10;
    /// <summary>How far it may step aside, as a share of the screen's height.</summary>
    const float FarthestStep = 0.07f;

    readonly GroundItemDisplay groundItemDisplay;
    readonly Hanging room;
    double showTime = Clock.Time;
    Vector2? place;

    /// <summary>In seconds.</summary>
    public float displayTime = 5;
    public readonly Label? text;

    /// <param name="layout">A copy of a layout with an element "background", and a "label" within that.</param>
    public UISelvaneGroundItemDisplay(Element layout, GroundItemDisplay display)
    {
        groundItemDisplay = display;
        m_Root = layout.Find("background") ?? layout;
        text = layout.Find<Label>("label");
        m_Root.On<Click>(_ =>
        {
            if (groundItemDisplay.Live() is { } drop) GroundLootManager.Instance?.Fetch(drop);
        });
        m_Root.Schedule.Every(LooksEveryMs, ShowWhileDue);
        room = new(this) { Hangs = true };
        PlaceAt(null);
        Show();
    }

    public Element m_Root { get; }

    public bool IsShown { get; private set; }

    public void Show() => m_Root.Displayed = IsShown = true;

    /// <summary>It may be pushed elsewhere before it shows again.</summary>
    public void Hide()
    {
        m_Root.Displayed = IsShown = false;
        PlaceAt(null);
    }

    public void Delete()
    {
        m_Root.RemoveFromParent();
        room.Hangs = false;
    }

    bool IHangs.Wish(Camera camera, Hanging wish)
    {
        if (!IsShown || place is not { } corner || m_Root.Panel is not { } panel) return false;
        var foot = panel.ToScreen(corner + new Vector2(0, m_Root.Place.Height));
        wish.Text = new(foot.X, foot.Y, m_Root.Place.Width * panel.PixelsPerUnit, m_Root.Place.Height * panel.PixelsPerUnit);
        wish.Weight = Weight.Drop;
        wish.Reach = FarthestStep * Screen.Height;
        return true;
    }

    internal void Write(string name, Colour colour)
    {
        m_Root.Name = name;
        text?.Plain = name;
        text?.Style.Colour = colour;
    }

    /// <summary>Without a place it keeps its size, unseen. It is moved by a translation, which costs no layout.</summary>
    internal void PlaceAt(Vector2? topLeft)
    {
        place = topLeft;
        m_Root.Style.Visibility = topLeft is null ? Visibility.Hidden : Visibility.Visible;
        Stand();
    }

    void Stand()
    {
        if (place is { } corner) m_Root.Style.Translate = corner + new Vector2(room.Step.X, -room.Step.Y) / (m_Root.Panel?.PixelsPerUnit ?? 1);
    }

    void ShowWhileDue()
    {
        if (SelvaneInputSystemManager.Instance.Alt) showTime = Clock.Time;
        // Below a notice or a card it neither shines through nor takes the click.
        m_Root.Style.Opacity = room.Clarity;
        m_Root.IsInert = room.Clarity == 0;
        Stand();
        var isDue = Clock.Time < showTime + displayTime && groundItemDisplay.Exists();
        if (isDue == IsShown) return;
        if (isDue) Show();
        else Hide();
    }
}

/*
 * Draws one GuildHouse into a row and runs its deed when the button is pressed. Show sets each
 * part anew, also to off, so that nothing of the guild shown before stays in sight.
 */
namespace Selvane;

/// <summary>A row of the guild browser.</summary>
public sealed class CanvasGuildHouseRow : CanvasPart
{
    const int Crowned = 10;

    static readonly Colour[] medals = [Colour.Parse("#EECE78"), Colour.Parse("#C9D3DE"), Colour.Parse("#C08A58")];

    public CanvasLabel rankText = null!, nameText = null!, lineText = null!;
    public GuildEmblemView emblem = null!;

    /// <summary>Behind the number of the three best.</summary>
    public CanvasPicture medal = null!;

    /// <summary>For the ten best.</summary>
    public SceneObject crown = null!;

    /// <summary>Each is as wide as its word.</summary>
    public List<CanvasLabel> badges = [];

    public CanvasButton act = null!;
    public CanvasLabel actText = null!;
    public Colour rankColor = new(1, 1, 1), medalInk = new(0, 0, 0);

    Action? deed;

    internal void Show(GuildHouse house)
    {
        deed = house.Act;
        rankText.Text = house.Rank;
        nameText.Plain = house.Name;
        lineText.Plain = house.Line;
        emblem.Apply(house.Emblem);
        // Placement counts from 1, with 0 for none. Place 3 takes medals[2]; place 4 has no medal
        // and the plain rank colour, but still the crown, which goes down to place 10.
        var hasMedal = house.Placement >= 1 && house.Placement <= medals.Length;
        medal.Object.Active = hasMedal;
        if (hasMedal) medal.Colour = medals[house.Placement - 1];
        rankText.Colour = hasMedal ? medalInk : rankColor;
        crown.Active = house.Placement is >= 1 and <= Crowned;
        // Empty badges are taken out first, so that the others close up from the left. Places left
        // over are hidden, and badges beyond the last place are dropped.
        var shown = Array.FindAll(house.Badges, static badge => badge.Length > 0);
        foreach (var (place, badge) in badges.Index())
        {
            badge.Object.Parent!.Active = place < shown.Length;
            if (place < shown.Length) badge.Text = shown[place];
        }
        act.Object.Active = house.Caption.Length > 0;
        // A caption without a deed stays in sight as a button that cannot be pressed.
        act.Interactable = deed is not null;
        actText.Text = house.Caption;
    }

    public void Act() => deed?.Invoke();
}

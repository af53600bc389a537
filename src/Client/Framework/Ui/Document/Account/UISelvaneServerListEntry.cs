namespace Selvane;

/// <summary>One row of the list of worlds. The row keeps it as its user data.</summary>
public sealed class UISelvaneServerListEntry
{
    readonly Button? button;
    WorldServerEntry? entry;
    UISelvaneCharacterServerSelection? serverList;

    public UISelvaneServerListEntry(Element row)
    {
        Row = row;
        row.UserData = this;
        button = row.Find<Button>("server-button");
        button?.Clicked += ServerSelected;
    }

    public Element Row { get; }

    public void SetServerDetails(WorldServerEntry world, UISelvaneCharacterServerSelection list)
    {
        entry = world;
        serverList = list;
        var listed = new ListedWorld(world);
        Write("server-name", listed.Caption);
        button?.Enabled = listed.CanBeChosen;
        button?.Classes.Set("rw-row--on", list.selectedEntry?.Name == world.Name);
        ShowLoad(listed.IsOpen ? world.Load : null);
        Write("server-type", "");
        Write("server-load", listed.Load);
        Write("server-queue", $"{world.Queue}");
        Write("server-population", $"{world.Population}");
    }

    /// <summary>A world that is closed gets no picture, or it would keep that of the world which the row showed before.</summary>
    void ShowLoad(float? load)
    {
        if (Row.Find("server-load-image") is not { } picture) return;
        picture.Classes.Set("population-high", load > 0.8f);
        picture.Classes.Set("population-medium", load is > 0.5f and <= 0.8f);
        picture.Classes.Set("population-low", load <= 0.5f);
    }

    void Write(string label, string text) => Row.Find<Label>(label)?.Plain = text;

    void ServerSelected()
    {
        if (entry is not null) serverList?.SelectEntry(entry);
    }
}

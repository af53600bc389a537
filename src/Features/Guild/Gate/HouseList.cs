namespace Qel;

/// <summary>Ashrams, one below the other: the register and the petitions sent share it.</summary>
sealed class HouseList
{
    const float HouseHeight = 128;

    /// <param name="Tag">What sets an ashram apart: verified, or among the first.</param>
    /// <param name="Verb">Null for a button that only says why there is nothing to do.</param>
    public sealed record House(
        string Tag, string Name, string Line, string Members, string Level, string Word, bool IsOpen, string Caption, Action? Verb,
        string Emblem = "", int Faction = 0, bool IsFirst = false);

    readonly NamedParts parts;
    readonly GuildDesk desk;
    readonly List<House> shownHouses = [];
    readonly ListView houses;

    public HouseList(Element page, GuildDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        houses = parts.Get<ListView>("gl_houses");
        houses.RowHeight = HouseHeight;
        houses.Selection = ListSelection.None;
        houses.MakeRow = static () => VerbRow.Make("guild/house");
        houses.BindRow = BindHouse;
        houses.Items = shownHouses;
        QelDragScroll.Enable(houses.ScrollView);
        QelScrollFade.Attach(houses.ScrollView);
    }

    public void ScrollToTop() => houses.ScrollView.Offset = default;

    /// <param name="status">Above the list.</param>
    /// <param name="empty">In its place, when there are no rows.</param>
    public void Show(string status, string empty, IEnumerable<House> rows)
    {
        shownHouses.Clear();
        shownHouses.AddRange(rows);
        houses.Refresh();
        parts.Set("gl_gstat", status);
        parts.Set("gl_gempty_t", empty);
        parts.Show("gl_gempty", shownHouses.Count == 0);
        parts.Show("gl_houses", shownHouses.Count > 0);
    }

    void BindHouse(Element row, int index)
    {
        var house = shownHouses[index];
        row.UserData = house.Verb;
        row.Classes.Set("rw-row--hot", house.IsFirst);
        row.Need("emblem").Style.BackgroundImage = desk.Src.EmblemSprite(house.Emblem, house.Faction);
        row.Need<Label>("tag").Text = house.Tag;
        row.Need<Label>("name").Plain = house.Name;
        row.Need<Label>("line").Plain = house.Line;
        row.Need<Label>("members").Text = house.Members;
        row.Need<Label>("level").Text = house.Level;
        var word = row.Need<Label>("word");
        word.Text = house.Word;
        word.Classes.Set("rw-word--dim", !house.IsOpen);
        var act = row.Need<Button>("act");
        act.Enabled = house.Verb is not null;
        act.Text = house.Caption;
        act.Classes.Set("k-b--go", house is { Verb: not null, Caption: "PETITION" });
    }
}

namespace Qel;

/// <summary>A ware of the stores, or something to make in the workshop.</summary>
/// <param name="Why">Why the button is off, in place of its caption; null when it is live.</param>
sealed record GuildWare(int Key, int Item, string Name, string State, string Line, string Price, string Caption, string? Why, Action Choose);

/// <summary>The plates on which stores and workshop show what there is to have.</summary>
sealed class WareShelf
{
    readonly KeyedList<int, GuildWare> wares;

    public WareShelf(Element host, GuildDesk desk)
    {
        wares = new(host, "guild/ware", static ware => ware.Key, (plate, ware) =>
        {
            LateIcon.Show(plate.Need("icon"), () => desk.Src.ItemIcon(ware.Item));
            plate.Need<Label>("name").Text = ware.Name;
            plate.Need<Label>("state").Text = ware.State;
            plate.Need<Label>("line").Text = ware.Line;
            plate.Need<Label>("price").Text = ware.Price;
            var act = plate.Need<Button>("act");
            act.Text = ware.Why ?? ware.Caption;
            act.Enabled = ware.Why is null;
        }) { SelectedClass = null };
        wares.OnButton("act", static ware =>
        {
            QelUIAudio.Tick();
            ware.Choose();
        });
    }

    public void Show(IEnumerable<GuildWare> shown) => wares.Show(shown);
}

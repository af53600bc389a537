namespace Qel;

/// <summary>The two chains of sockets beside the character. They are made anew only for another group of slots.</summary>
sealed class PaperDoll(Element left, Element right)
{
    const float FirstSocketMs = 28, SocketsApartMs = 42, WebMs = 60, EntranceMs = 600;

    readonly List<EquipSocket> sockets = [];
    (string Name, int Slots)? chainsFor;

    public IReadOnlyList<EquipSocket> Sockets => sockets;

    public void Show(InvEquipGroup? group, IInventorySource source)
    {
        if (group is not null && (group.name, group.slots.Length) != chainsFor) BuildChains(group);
        foreach (var socket in sockets) socket.Show(source.Worn(socket.Slot));
    }

    /// <summary>The sockets drop into their places one after the other.</summary>
    public void PlayEntrance()
    {
        foreach (var column in (ReadOnlySpan<Element>)[left, right])
        {
            foreach (var (row, socket) in column.FindAll<EquipSocket>().Index()) Enter(socket, FirstSocketMs + row * SocketsApartMs);
            if (column.FindByClass("iv__web") is { } web) Enter(web, WebMs);
        }

        static void Enter(Element element, float afterMs) => element.PlayIn("slotb--in", afterMs, afterMs + EntranceMs);
    }

    void BuildChains(InvEquipGroup group)
    {
        chainsFor = (group.name, group.slots.Length);
        sockets.Clear();
        Chain(left, [.. group.slots.Take(group.leftCount)], "L");
        Chain(right, [.. group.slots.Skip(group.leftCount)], "R");
    }

    void Chain(Element column, string[] slots, string side)
    {
        column.Clear();
        // The web listens to its host for good, so each chain has a host of its own.
        var chain = column.Hold(Pieces.Mark("iv__chain"));
        var names = slots.Select((_, row) => $"iv_sk_{side}{row}").ToList();
        foreach (var (slot, name) in slots.Zip(names))
        {
            if (name != names[0]) chain.Add(Pieces.Mark("link"));
            sockets.Add(chain.Hold(new EquipSocket(slot) { Name = name }));
        }
        if (names.Count < 2) return;
        var web = QelHudFx.AttachSlotWeb(chain, [.. names.Zip(names.Skip(1))], static () => QelHudFx.EmberDrift(0, 0.5f));
        web.Name = $"iv_web_{side}";
        web.Classes.Add("iv__web");
    }
}

namespace Qel;

/// <summary>The chips of a pane, each lit while what it stands for holds.</summary>
sealed class PartyChips(Wiring wiring, NamedParts parts, Action repaint)
{
    readonly List<(Element Chip, string Look, Func<bool> IsOn)> chips = [];

    public void Add(string name, Func<bool> isOn, Action press, string look = "pw__opt--on")
    {
        chips.Add((parts[name], look, isOn));
        wiring.TapSwitch(parts[name], () =>
        {
            press();
            repaint();
        });
    }

    public void Paint()
    {
        foreach (var (chip, look, isOn) in chips) chip.Classes.Set(look, isOn());
    }
}

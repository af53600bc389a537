using System.Runtime.CompilerServices;

namespace Qel;

/// <summary>Brings a window's rail of pages to life: the chosen item breathes, and a light sweeps over it when the choice has moved.</summary>
public static class QelRailFx
{
    public const float TickMs = 100;
    public const double SwellS = 0.3, SweepS = 0.7, BreathS = 1.8;

    const string Item = "rw-ri", On = "rw-ri--on", Title = "rw-ri__t", Sheen = "rw-ri__sheen";
    const string Breathe = "rw-ri--breathe", Ebb = "rw-ri--ebb", Sweep = "rw-ri--sweep";

    static readonly ConditionalWeakTable<Element, Rail> rails = [];

    /// <summary>Takes on the rail items in an element. Call it again whenever they were built anew.</summary>
    public static void Attach(Element? host)
    {
        if (host is null) return;
        if (!rails.TryGetValue(host, out var rail))
        {
            rails.Add(host, rail = new());
            host.Schedule.Every(TickMs, rail.Tick);
        }
        rail.items = host.FindAllByClass(Item);
        foreach (var item in rail.items)
            if (item.FindByClass(Sheen) is null) item.Add(new Element { Classes = { Sheen }, IgnoresPointer = true });
    }

    sealed class Rail
    {
        public List<Element> items = [];

        // Windows rebuild their items at will, so only another title tells that the choice has moved.
        string? lastKey;
        Element? chosen, sweeping;
        double chosenAt, sweepAt, ebbAt;

        public void Tick()
        {
            var now = Clock.UnscaledTime;
            var calm = CalmMotion.IsOn;
            var selected = items.Find(static item => item.Classes.Has(On));
            foreach (var item in items)
                if (item != selected || calm) Rest(item);
            if (sweeping is not null && (sweeping != selected || now - sweepAt > SweepS))
            {
                sweeping.Classes.Remove(Sweep);
                sweeping = null;
            }
            if (selected != chosen) Choose(selected, now, calm);
            if (selected is null || calm) return;
            if (now - chosenAt > SwellS) selected.Classes.Add(Breathe);
            if (now - ebbAt <= BreathS) return;
            ebbAt = now;
            selected.Classes.Toggle(Ebb);
        }

        void Choose(Element? item, double now, bool calm)
        {
            chosen = item;
            chosenAt = now;
            ebbAt = now;
            if (item is null) return;
            Rest(item);
            var key = item.FindByClass<Label>(Title) is { Text.Length: > 0 } title ? title.Text : item.Name;
            if (lastKey is not null && key != lastKey && !calm)
            {
                item.Classes.Add(Sweep);
                sweeping = item;
                sweepAt = now;
            }
            lastKey = key;
        }

        static void Rest(Element item)
        {
            item.Classes.Remove(Breathe);
            item.Classes.Remove(Ebb);
            item.Classes.Remove(Sweep);
        }
    }
}

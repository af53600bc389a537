namespace Qel;

/// <summary>How a queue moves, from the places that the player has had in it.</summary>
public sealed class QueueEstimate
{
    const int MostSamples = 12;
    /// <summary>In places a second; a slower queue counts as standing.</summary>
    const double SlowestRate = 0.01;

    readonly List<(double Time, int Place)> samples = [];
    /// <summary>The farthest back that the player has been.</summary>
    int firstPos = -1;

    /// <summary>How many are ahead; below 0 while the server says nothing that can be read.</summary>
    public int Place { get; private set; } = -1;

    public bool IsMoving => samples.Count >= 2;

    /// <summary>How much of the way is done, 0 to 1.</summary>
    public float Share => firstPos > 0 ? Maths.Clamp01(1 - (float)Place / firstPos) : 0;

    /// <summary>1 far back, 2 near the gate, 3 at it.</summary>
    public int Step => Place switch { < 1 => 3, <= 5 => 2, _ => 1 };

    /// <summary>As the server says it, and as the hall shows it.</summary>
    public string Position => Place < 0 ? "—" : $"{Place}";

    public string Ahead => Place switch { < 0 => "—", 0 => "NONE", 1 => "1 TRAVELER", _ => $"{Place} TRAVELERS" };

    public string Eta
    {
        get
        {
            const string unknown = "ESTIMATING…";
            if (!IsMoving) return unknown;
            var rate = (samples[0].Place - samples[^1].Place) / Math.Max(0.5, samples[^1].Time - samples[0].Time);
            if (rate <= SlowestRate || Place <= 0) return Place == 0 ? "ENTERING NOW" : unknown;
            var minutes = Place / rate / 60;
            return minutes < 1 ? "UNDER A MINUTE" : $"ABOUT {Math.Ceiling(minutes)} MIN";
        }
    }

    public void Note(int place, double now)
    {
        Place = place;
        if (place < 0 || samples is [.., var last] && last.Place == place) return;
        firstPos = Math.Max(firstPos, place);
        samples.Add((now, place));
        if (samples.Count > MostSamples) samples.RemoveAt(0);
    }
}

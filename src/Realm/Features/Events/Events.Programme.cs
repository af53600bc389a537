namespace Realm;

// What is on, by the same table that the web site announces.
public sealed partial class Events
{
    readonly Happening[] programme;

    /// <summary>The events of the programme; none in the bare realm.</summary>
    IEnumerable<Happening> Programme => IsInhabited ? programme : [];

    /// <summary>Whether something happens now that is tied to an event, such as a drop.</summary>
    public bool IsOn(string name) => Programme.Any(one => one.Name == name && IsLive(one)
        && (one.Hours.Length == 0 || Array.Exists(one.Hours, hours => TimeOnly.FromDateTime(Clock.Calendar).IsBetween(hours.From, hours.Until))));

    /// <summary>Another number whenever another set of events is on.</summary>
    public long Phase => 1 + Programme.Index().Where(one => IsOn(one.Item.Name)).Sum(static one => 2L << one.Index);

    /// <summary>A foe's experience, raised by the events that are on.</summary>
    public int Boosted(int experience) => (int)(experience * (1 + Programme.Where(IsLive).Sum(static one => one.Experience)));

    bool IsLive(Happening one) =>
        one is { From: <= 0, Until: > 0 } && (one.Server.Length == 0 || Running.Any(running => running.Name == one.Server));
}

namespace Realm;

/// <summary>
/// Lives in the world by itself: it stands, or walks from mark to mark and rests at each, until a feature takes it off that round.
/// </summary>
public sealed class Creature(long id, string name, string model) : Thing(id, name, ThingKind.Npc, model)
{
    Place left;
    long setOut, arrives, rests;
    float pace;
    int next = -1;
    bool isOnRound = true, isHeld;

    /// <summary>Its entry among the "creatures".</summary>
    public Definition Definition { get; init; } = Definition.Empty;

    /// <summary>Its entry in the map; empty for one that was called to a place.</summary>
    public Definition Entry { get; init; } = Definition.Empty;

    /// <summary>Its roles in a talk: features add their replies to these.</summary>
    public string[] Roles { get; init; } = [];

    /// <summary>For one that an administrator has placed.</summary>
    public Posting? Posting { get; init; }

    /// <summary>In metres a second.</summary>
    public float Speed { get; init; } = 2;
    public Mark[] Marks { get; init; } = [];

    public bool IsUnderWay { get; private set; }

    /// <summary>Where its latest walk ends.</summary>
    public Place Goal { get; private set; }

    /// <summary>Where it stands, or will stand when it has arrived.</summary>
    public Place Stand => IsUnderWay ? Goal : Place;

    /// <summary>Stops where it is, and stays until it is sent somewhere.</summary>
    public void LeaveRound()
    {
        isOnRound = false;
        Stop();
    }

    public void ResumeRound() => isOnRound = true;

    public void GoTo(Place goal, float speed)
    {
        if (!isHeld) Instance?.TellAll(SetOut(goal, speed, Instance.World.Clock.Now));
    }

    public void Stop()
    {
        if (IsUnderWay) GoTo(Place, Speed);
    }

    /// <summary>Stops it, and lets it go nowhere while something else moves it.</summary>
    public void Hold()
    {
        Stop();
        isHeld = true;
    }

    /// <summary>Lets it go on from where it has been put.</summary>
    public void Release(Place place)
    {
        Place = place;
        isHeld = false;
        Instance?.TellAll(Movement(Instance.World.Clock.Now));
    }

    /// <summary>Goes on with the creature's walk; gives a message when it sets out.</summary>
    internal Writer? Live(long now)
    {
        if (IsUnderWay)
        {
            IsUnderWay = now < arrives;
            Place = IsUnderWay ? left + (Goal - left) * ((now - setOut) / (float)(arrives - setOut)) : Goal;
        }
        if (IsUnderWay || isHeld || !isOnRound || Marks.Length == 0 || now < arrives + rests) return null;
        next = (next + 1) % Marks.Length;
        var mark = Marks[next];
        rests = Instance!.World.Dice.Between((int)(mark.Least * 1000), (int)(mark.Most * 1000));
        if (mark.Place != Place) return SetOut(mark.Place, Speed, now);
        arrives = now;
        return null;
    }

    /// <summary>Tells a player who comes while it walks where it goes.</summary>
    public override IEnumerable<Writer> Introduction(long now) =>
        now < arrives ? [.. base.Introduction(now), Way(now)] : base.Introduction(now);

    Writer SetOut(Place goal, float speed, long now)
    {
        left = Place;
        Goal = goal;
        pace = speed;
        IsUnderWay = true;
        setOut = now;
        arrives = now + (long)((goal - Place).Length / speed * 1000);
        return Way(now);
    }

    Writer Way(long now) =>
        Say(MessageType.Path).Long(now).Text("linear").Float(pace).Text("").Int(2).Place(Place).Place(Goal).Flag(false).Text("");
}

namespace Realm;

/// <summary>A companion's answer when it is asked.</summary>
public enum Answers { Yes, No, Never }

/// <summary>A player without a line: the same character, ledger and requests. A test can speak through it from any thread.</summary>
public sealed class Companion : Player
{
    const double ThinksFor = 2;
    const int MostRemembered = 500;

    readonly Queue<Heard> heard = [];

    internal Companion(World world, Account account, Character character) : base(world, account, character) { }

    /// <summary>With <see cref="Answers.Never"/> no manner is called: questions run out, or a test answers them.</summary>
    public Answers Answers { get; set; }

    /// <summary>The player that it walks after, also onto other maps.</summary>
    public Player? Follows { get; set; }

    /// <summary>The foe that it walks up to first, to fight.</summary>
    public Thing? Approaches { get; set; }

    /// <summary>As if its words came over a line that takes so many milliseconds, there and back.</summary>
    public long Lag { get; set; }

    internal override long LineDelay => Lag;

    /// <summary>The latest messages that it got, the oldest first, without those of movement.</summary>
    public IReadOnlyList<Heard> Heard => World.Do(_ => heard.ToArray());

    /// <summary>The values of the last extension message of a subtype.</summary>
    public Properties? Last(string subtype) => Heard.LastOrDefault(message => message.Subtype == subtype)?.Values;

    public void ForgetHeard() => World.Do(_ => heard.Clear());

    /// <summary>Sends a request. Its values go through the wire's encoding, so a feature gets them as it would from a client.</summary>
    public void Ask(string subtype, Properties? values = null) =>
        World.Do(world => world.Ways.Request(this, subtype, new Reader(new Writer().Values(values ?? []).ToArray()).Values()));

    public void Command(string line, Thing? target = null) => World.Do(world => world.Ways.Command(this, new(target?.Id ?? Id), line));

    public void Use(Item item, Thing? target = null) => World.Do(world => world.Ways.Use(this, item.Id, new(target?.Id ?? Id)));

    public void Speak(string text) => World.Do(world => world.Raise(new Said(this, Chat.Say, text)));

    /// <summary>Is there at once, as if its client had said so, and stands or runs on.</summary>
    public void StepTo(Place place, Place heading = default) => World.Do(_ => Move(heading, place, Turn));

    public override void Leave(bool atOnce = false) => World.Do(world => world.Leave(this));

    private protected override void Deliver(byte[] message)
    {
        if (Realm.Heard.Read(message) is not { } news) return;
        heard.Enqueue(news);
        if (heard.Count > MostRemembered) heard.Dequeue();
        if (Answers == Answers.Never || World.Ways.Manner(news.Subtype) is not { } manner) return;
        After(ThinksFor, () =>
        {
            if (Answers != Answers.Never) manner.Call(this, news.Values);
        });
    }
}

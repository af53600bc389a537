/*
 * Puts known values on the player, creatures and effects so that a test can compare them with what
 * the HUD shows. Changes are made inside the realm and reach the client as messages, so the
 * helpers that return a task must be awaited before the HUD is read. The two target helpers spawn
 * somebody near the player, then select them through Aim.
 */
using Qel;
using Selvane;

namespace Tests;

// Giving the HUD something to show, and reading it.
public sealed partial class Visit
{
    public Element Hud => QelHudSystem.Instance!.Root!;

    public string HudText(string name) => Hud.Need<Label>(name).Text;

    public void GetALetter() => InRealm(world => world.Ledger.Deal().Send(Guest, new("Ana", "Lamps")).Close());

    /// <summary>Lets the realm change properties of the player.</summary>
    public Task SetOwn(params (string Key, object? Value)[] properties) => Change(Player, properties);

    public Task GiveVitals() => SetOwn(("level", 47), ("health-max", 58_110), ("health", 48_210), ("mana-max", 23_870), ("mana", 14_800),
        ("experience-max", 100_000), ("experience", 68_156));

    public async Task<SelvaneObjectNode> TargetBoss() => await Aim(await MeetFoe(new(2, 0, 6),
        ("displayName", "Yaksha Stonewarden"), ("level", 52), ("health-max", 1_900_000), ("health", 1_200_000)));

    /// <summary>
    /// The caller's properties come last and Meet writes them by key in order, so passing ("level",
    /// 30) replaces the 12.
    /// </summary>
    public async Task<SelvaneObjectNode> TargetPlayer(params (string Key, object? Value)[] properties) =>
        await Aim(await Meet("Bodies/Man/Traveller", new(2, 0, 4), 180,
            [("combat.userflag", true), ("reaction", 1), ("level", 12), ("health", 320), ("health-max", 320), .. properties]));

    /// <summary>Lets the realm report a blow of the player, which changes nobody's health.</summary>
    public Task Strike(string kind, SelvaneObjectNode whom, int value)
    {
        InRealm(_ => Realm.Combat.Report(kind, Guest, Guest.Instance.Find(whom.Oid)!, value: value));
        return Answered();
    }

    /// <summary>
    /// The cases differ on purpose for a reader: Stance sets no time left, and only Emberbrand has
    /// a stack and is not marked removable.
    /// </summary>
    public static PlyFx[] SomeEffects() =>
    [
        new(1, "Stance", 0, 0) { removable = true, sprite = Resources.Load<Picture>("relief/steel/AxeBattle") },
        new(2, "Blessing of Ridez", 1800, 1) { removable = true, left = 1680, sprite = Resources.Load<Picture>("relief/gilt/Crown") },
        new(3, "Swiftstep", 120, 2) { removable = true, left = 90, sprite = Resources.Load<Picture>("relief/herb/Run") },
        new(4, "Emberbrand", 120, 3) { left = 45, stack = 3, sprite = Resources.Load<Picture>("relief/fire/Fire") },
        new(5, "Tikoy Power Pack", 2_592_000, 4) { removable = true, left = 2_592_000, sprite = Resources.Load<Picture>("relief/water/Eye") },
    ];

    /// <summary>A finger so many radii from the middle of the stick.</summary>
    public (int Finger, float X, float Y) OnStick(int finger, float right, float up)
    {
        var ring = Hud.Need("hud_joy");
        // Layout y grows downwards, hence 1 - up. With a width of 100, (0, 0) gives the middle
        // (50, 50) and (1, 0) the right edge (100, 50).
        var point = ring.Panel!.ToScreen(ring.ToPanel(new Vector2(1 + right, 1 - up) * (ring.Box.Width / 2)));
        return (finger, point.X, point.Y);
    }

    async Task<SelvaneObjectNode> Aim(SelvaneObjectNode who)
    {
        ClientAPI.SetTarget(who.Oid);
        await Game.Seconds(0.3);
        return who;
    }
}

/*
 * Holds the saved condition of one pet and the arithmetic that changes it. Level, Health and
 * Fullness are stored, while the most health, the price of the next level and the life state are
 * worked out from them at each read. The methods check little themselves: callers turn a dead pet
 * away before Eat or Learn.
 */
using System.Text.Json.Serialization;

namespace Realm;

/// <summary>How one pet fares. It belongs to its item, and goes with that to another owner.</summary>
sealed record Pet
{
    public const int HighestLevel = 15, Full = 100, Skills = 3, NoSkill = -1;
    const int HungryBelow = 40;

    public enum Life { Alive, Hungry, Starving, Dead }

    public int Level { get; set; } = 1;
    public long Experience { get; set; }
    public int Health { get; set; }
    public int Fullness { get; set; } = Full;
    /// <summary>The skill on each slot of the HUD.</summary>
    public int[] Hud { get; init; } = [NoSkill, NoSkill, NoSkill];
    public int Selected { get; set; } = NoSkill;
    /// <summary>For each skill.</summary>
    public DateTime[] ReadyAt { get; init; } = new DateTime[Skills];

    [JsonIgnore] public int MostHealth => 100 + 40 * Level;
    [JsonIgnore] public long NextLevelTakes => Level >= HighestLevel ? 0 : 200L * Level;
    [JsonIgnore] public bool IsDead => Health <= 0;

    /// <summary>
    /// The order decides: a dead pet may also have an empty belly, and must still count as dead.
    /// </summary>
    [JsonIgnore]
    public Life State => IsDead ? Life.Dead : Fullness <= 0 ? Life.Starving : Fullness < HungryBelow ? Life.Hungry : Life.Alive;

    public static Pet Found(int level)
    {
        var pet = new Pet { Level = Math.Clamp(level, 1, HighestLevel) };
        pet.Health = pet.MostHealth;
        return pet;
    }

    /// <summary>
    /// The skills open at levels 5, 10 and 15. NoSkill is -1 and so is never known.
    /// </summary>
    public bool Knows(int skill) => skill is >= 0 and < Skills && Level >= 5 * (skill + 1);

    /// <summary>An empty belly costs health.</summary>
    public void GoHungry()
    {
        // At level 1 an empty belly costs 140 / 20 = 7 health each time, so death comes after 20.
        if (Fullness > 0) Fullness--;
        else Health = Math.Max(0, Health - MostHealth / 20);
    }

    public void Eat(int percent)
    {
        Fullness = Math.Min(Full, Fullness + percent);
        Health = Math.Min(MostHealth, Health + MostHealth * percent / 100);
    }

    /// <summary>Wakes the pet, weak and hungry.</summary>
    public void Revive()
    {
        Health = MostHealth / 2;
        Fullness = Math.Max(Fullness, HungryBelow / 2);
    }

    public void Learn(long experience)
    {
        // The price is subtracted before Level++ runs, so it is that of the level being left. A
        // new pet given 650 pays 200 and 400, and is level 3 with 50 over.
        for (Experience += experience; NextLevelTakes > 0 && Experience >= NextLevelTakes; Level++) Experience -= NextLevelTakes;
        if (NextLevelTakes == 0) Experience = 0;
    }
}

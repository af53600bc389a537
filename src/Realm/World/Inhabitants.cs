namespace Realm;

/// <summary>The people who live in the yard, so that nobody stands there alone.</summary>
static class Inhabitants
{
    const long FirstId = 100;

    static readonly (string Name, string Model)[] people =
    [
        ("Oren", "Bodies/Man/Guard"), ("Maive", "Bodies/Woman/Guard"), ("Tollan", "Bodies/Man/Elder"),
        ("Sisel", "Bodies/Woman/Traveller"), ("Barro", "Bodies/Man/Traveller"), ("Ysme", "Bodies/Woman/Elder"),
    ];

    public static void MoveIn(World world)
    {
        for (var i = 0; i < people.Length; i++)
        {
            // Each walks a square of its own around the gate.
            var side = 4 + i * 1.5f;
            Place[] round = [new(side, 0, side), new(side, 0, -side), new(-side, 0, -side), new(-side, 0, side)];
            world.Add(new Creature(FirstId + i, people[i].Name, people[i].Model)
            {
                Speed = 1.4f,
                Place = round[i % 4],
                Marks = [.. round[((i + 1) % 4)..], .. round[..((i + 1) % 4)]],
                Properties = new() { ["level"] = 10 + i, ["health"] = 100, ["health-max"] = 100, ["reaction"] = 1 },
            });
        }
    }
}

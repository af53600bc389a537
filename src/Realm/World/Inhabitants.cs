namespace Realm;

/// <summary>Who lives in the yard, so that nobody stands there alone. All keep to the causeway, which is 8 metres wide and runs along +Z.</summary>
static class Inhabitants
{
    const long FirstPerson = 100, FirstBeast = 200;

    static readonly (string Name, string Model)[] people =
    [
        ("Oren", "Bodies/Man/Guard"), ("Maive", "Bodies/Woman/Guard"), ("Tollan", "Bodies/Man/Elder"),
        ("Sisel", "Bodies/Woman/Traveller"), ("Barro", "Bodies/Man/Traveller"), ("Ysme", "Bodies/Woman/Elder"),
    ];

    static readonly (string Name, string Model, float Speed, Place[] Marks)[] beasts =
    [
        ("Stonewarden", "Creatures/Stonewarden", 1.2f, [new(-2.2f, 0, 39), new(2.2f, 0, 39)]),
        ("Temple lion", "Creatures/Lion", 4.8f, [new(1.5f, 0, 34), new(-1.5f, 0, 16), new(1.8f, 0, 22)]),
        ("Mire", "Creatures/Mire", 0.9f, [new(2.6f, 0, 12), new(2.2f, 0, 9)]),
    ];

    public static void MoveIn(World world)
    {
        world.Events = [(1, "Night of a Thousand Lamps", "Lamps float on the lake for all who once walked here.")];
        for (var i = 0; i < people.Length; i++)
        {
            // Each walks a round of its own, the first ones close to the gate, but not in the way of those who arrive.
            float side = 0.8f + i * 0.4f, near = 4 + i, far = 12 + i * 3.5f;
            Place[] round = [new(side, 0, far), new(-side, 0, far), new(-side, 0, near), new(side, 0, near)];
            world.Add(new Creature(FirstPerson + i, people[i].Name, people[i].Model)
            {
                Speed = 1.4f,
                Place = round[i % 4],
                Marks = [.. round[((i + 1) % 4)..], .. round[..((i + 1) % 4)]],
                Properties = new() { ["level"] = 10 + i, ["health"] = 100, ["health-max"] = 100, ["reaction"] = 1 },
            });
        }
        for (var i = 0; i < beasts.Length; i++)
        {
            var (name, model, speed, marks) = beasts[i];
            world.Add(new Creature(FirstBeast + i, name, model)
            {
                Speed = speed,
                Place = marks[^1],
                Marks = marks,
                Properties = new() { ["level"] = 12 + i, ["health"] = 400, ["health-max"] = 400, ["reaction"] = 0, ["attackable"] = true },
            });
        }
    }
}

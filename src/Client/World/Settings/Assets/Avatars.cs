namespace Selvane;

/// <summary>The portraits that a player can choose from, by race, gender and class.</summary>
public sealed class RaceAvatar
{
    public string name = "ExampleRace";
    public List<GenderAvatar> genders = [];
}

public sealed class GenderAvatar
{
    public string name = "ExampleGender";
    public List<ClassAvatar> classes = [];
}

public sealed class ClassAvatar
{
    public string name = "ExampleClass";
    public Picture?[] avatars = [];
}

namespace Diya.Art;

/// <summary>The emblem of each path, as "Qel/JobIcons/job_samabat".</summary>
static class JobEmblems
{
    const string Prefix = "Qel/JobIcons/job_";

    [OnLoad(LoadPhase.Reset, -500)]
    static void Register() => Resources.AddMaker(Prefix, path => Resources.Load<Picture>(path[Prefix.Length..] switch
    {
        "banar" => "relief/steel/SwordCross",
        "samabat" => "relief/fire/own/lamp",
        "vuded" => "relief/wood/BowArrow",
        "abikara" => "relief/spirit/MagicStaff",
        _ => null,
    }));
}

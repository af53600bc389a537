/*
 * Turns the name after the prefix into the path of a relief, a material followed by an icon, and
 * has Resources load that, so the drawing itself is left to the maker of reliefs.
 */
namespace Diya.Art;

/// <summary>The emblem of each path, as "Qel/JobIcons/job_samabat".</summary>
static class JobEmblems
{
    const string Prefix = "Qel/JobIcons/job_";

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Prefix, path => Resources.Load<Picture>(path[Prefix.Length..] switch
    {
        "banar" => "relief/steel/SwordCross",
        "satya" => "relief/gilt/Mace",
        "vuded" => "relief/wood/BowArrow",
        "druka" => "relief/herb/Dagger",
        "nakayuda" => "relief/water/own/trident",
        "ziroz" => "relief/blood/AxeBattle",
        "abikara" => "relief/spirit/MagicStaff",
        "samabat" => "relief/fire/own/lamp",
        _ => null,
    }));
}

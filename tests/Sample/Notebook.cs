using Realm;

namespace Sample;

/// <summary>
/// The realm's side of the notes. A realm finds the features of its own project by their mark; this one, which lies elsewhere, it has from
/// the first <c>world.Get&lt;Notebook&gt;()</c> on.
/// </summary>
[Feature]
public sealed class Notebook(World world) : Feature(world)
{
    static readonly (string Text, string Sender)[] errands =
    [
        ("Bring lamp oil to the ford", "Ana"),
        ("Ask Oren about the cracked anvil", "Belan"),
        ("Three river hides, not the torn ones", "Chiro"),
        ("Meet at the ring before dusk", "Devi"),
    ];

    [Saved("notebook")]
    sealed record Progress
    {
        public HashSet<int> Done { get; init; } = [];
    }

    [Request("sv.NOTES")]
    public static void List(Player player)
    {
        var reply = new Properties { ["num"] = errands.Length };
        foreach (var (id, errand) in errands.Index())
        {
            reply[$"id{id}"] = id;
            reply[$"note{id}"] = errand.Text;
            reply[$"senderName{id}"] = errand.Sender;
            reply[$"done{id}"] = player.State<Progress>().Done.Contains(id);
        }
        player.Tell("notes.list", reply);
    }

    [Request("sv.NOTE_DONE")]
    public static void Finish(Player player, Properties values)
    {
        var id = values.Need<int>("id");
        // Whatever is noted here is saved: a client must not fill the notebook with errands that do not exist.
        if (id < 0 || id >= errands.Length) throw new Refusal("Nobody has asked you for that.");
        player.State<Progress>().Done.Add(id);
        List(player);
    }
}

using System.Globalization;

namespace Selvane;

/// <summary>A piece that the server has told of. It waits until its turn comes to be made.</summary>
public sealed class ClaimObjectData
{
    /// <summary>How many fields a piece has in a bulk reply, at least.</summary>
    const int BulkFields = 22;

    public int objectID, templateID, claimID;
    /// <summary>The resources that show it and, when it is hurt, its damage.</summary>
    public string modelPath = "", damage = "";
    /// <summary>Seen from the claim's place.</summary>
    public Vector3 loc;
    public Quaternion orient = Quaternion.Identity;
    public string state = "", status = "";
    public int health, maxHealth;
    public bool complete, finalStage, attackable, repairable, solo;
    /// <summary>How long it has been built, and how long that takes; in milliseconds.</summary>
    public float currentBuildTime, totalBuildTime;
    /// <summary>The game time at which that was true.</summary>
    public double lastBuildTimeUpdate = Clock.Time;
    /// <summary>How many builders' worth of work it gets.</summary>
    public double timeSpeed;

    public static ClaimObjectData Read(ReplyReader reply) => Checked(new()
    {
        objectID = reply.Need<int>("id"), templateID = reply.Need<int>("templateID"), claimID = reply.Need<int>("claimID"),
        modelPath = reply.Need<string>("gameObject"), damage = reply.Optional<string>("damage") ?? "",
        loc = reply.Need<Vector3>("loc"), orient = reply.Need<Quaternion>("orient"),
        health = reply.Need<int>("health"), maxHealth = reply.Need<int>("maxHealth"),
        complete = reply.Need<bool>("complete"), finalStage = reply.Need<bool>("fstage"), solo = reply.Need<bool>("solo"),
        status = reply.Optional<string>("status") ?? "", attackable = reply.Need<bool>("attackable"), repairable = reply.Need<bool>("repairable"),
        currentBuildTime = reply.Need<long>("dTime") + reply.Need<long>("cTime"),
        totalBuildTime = reply.Need<long>("tTime"), timeSpeed = reply.Need<double>("sTime"),
    });

    /// <summary>Reads one piece of a bulk reply. Its kind of use and its lock stand there as well; nothing shows them.</summary>
    public static ClaimObjectData Read(string entry, int claimID)
    {
        var fields = entry.Split(';');
        if (fields.Length < BulkFields) throw new InvalidDataException($"A piece has {fields.Length} fields in place of {BulkFields}.");
        var (place, turn) = (Numbers(fields[3], 3), Numbers(fields[4], 4));
        return Checked(new()
        {
            objectID = Number<int>(fields[0]), templateID = Number<int>(fields[1]), claimID = claimID, modelPath = fields[2],
            loc = new(place[0], place[1], place[2]), orient = new(turn[0], turn[1], turn[2], turn[3]),
            state = fields[5], health = Number<int>(fields[6]), maxHealth = Number<int>(fields[7]), complete = Flag(fields[8]),
            attackable = Flag(fields[12]), repairable = Flag(fields[13]), damage = fields[14], solo = Flag(fields[15]),
            status = fields[16], totalBuildTime = Number<long>(fields[17]), currentBuildTime = Number<long>(fields[18]) + Number<long>(fields[21]),
            timeSpeed = Number<double>(fields[19]),
        });
    }

    /// <summary>A piece that is nowhere cannot be shown.</summary>
    static ClaimObjectData Checked(ClaimObjectData piece)
    {
        var length = Quaternion.Dot(piece.orient, piece.orient);
        if (!piece.loc.IsFinite || !float.IsFinite(length) || length < 1e-6f)
            throw new InvalidDataException($"Piece {piece.objectID} has no true place.");
        return piece;
    }

    internal static T Number<T>(string text) where T : System.Numerics.INumber<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new InvalidDataException($"\"{text}\" is no number.");

    static bool Flag(string text) =>
        bool.TryParse(text, out var flag) ? flag : throw new InvalidDataException($"\"{text}\" is neither true nor false.");

    static float[] Numbers(string text, int count)
    {
        var numbers = Array.ConvertAll(text.Split(','), Number<float>);
        return numbers.Length == count ? numbers : throw new InvalidDataException($"\"{text}\" are not {count} numbers.");
    }
}

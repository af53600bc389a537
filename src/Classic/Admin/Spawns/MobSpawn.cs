namespace Selvane;

/// <summary>A place at which the server brings creatures into the world, with all that an editor can set.</summary>
public sealed partial class MobSpawn
{
    public const int Slots = 5;
    const string Bank = "Bank";

    /// <summary>-1 while the server has not made it.</summary>
    public int ID = -1;

    /// <summary>One kind of each slot is drawn; -1 is an empty one. The alternates come outside of the active hours.</summary>
    public readonly int[] mobTemplateID = [-1, -1, -1, -1, -1], alternateMobTemplateID = [-1, -1, -1, -1, -1];

    public Vector3 position;
    public Quaternion orientation = Quaternion.Identity;

    /// <summary>In seconds.</summary>
    public int respawnTime = 60, respawnTimeMax = 60, despawnTime = 50;
    /// <summary>The hours as they were typed; -1 for the whole day.</summary>
    public string spawnActiveStartHour = "-1", spawnActiveEndHour = "-1";
    /// <summary>In metres.</summary>
    public float roamRadius, aggroRadius;
    /// <summary>In seconds, between two walks.</summary>
    public float roamDelayMin = 5, roamDelayMax = 5;
    /// <summary>Kept here alone: no message carries it.</summary>
    public bool roamRollTimeEachTime = true;

    public int patrolPath = -1, merchantTable = -1, pickupItemID = -1;
    public bool isChest;
    public readonly List<int> startsQuests = [], endsQuests = [], startsDialogues = [];
    public readonly List<string> otherActions = [];

    /// <summary>A new walk that is being drawn for it.</summary>
    public readonly List<PatrolPoint> patrolPoints = [];
    public bool travelReverse;

    public bool OffersBank
    {
        get => otherActions.Contains(Bank);
        set
        {
            otherActions.RemoveAll(static action => action == Bank);
            if (value) otherActions.Add(Bank);
        }
    }

    /// <summary>The slots of one row, from 0.</summary>
    public int[] TemplatesOf(bool alternate) => alternate ? alternateMobTemplateID : mobTemplateID;
}

namespace Qel;

/// <summary>The skills of a class as its page lays them out.</summary>
public sealed class ClassTree
{
    public const string LeftoverCategory = "Possible left over";

    public string code = "";
    public int classId;
    public string name = "", role = "";
    public List<string> tribes = [];
    public List<ClassTreeCategory> categories = [];

    public IEnumerable<ClassTreeNode> AllNodes() => categories.SelectMany(category => category.nodes);

    public ClassTreeNode? Node(int skillId) => AllNodes().FirstOrDefault(node => node.skillId == skillId);
}

public sealed class ClassTreeCategory
{
    public string name = "";
    public List<ClassTreeNode> nodes = [];
}

public sealed class ClassTreePrereq
{
    public int skillId, rank;
}

/// <summary>Binds a skill and an ability, as the server numbers them, to a skill of the <see cref="OndaraSkillDatabase"/>.</summary>
public sealed class ClassTreeNode
{
    // What the server knows.
    public int skillId;
    public string skillName = "", dbName = "";
    public int abilityId;
    public string abilityName = "", abilityType = "";

    // On the page.
    public string row = "";
    public bool passive;
    public int maxRank, pointCost, playerLevelReq;
    public bool autoLearn;
    public string sharedWith = "", passiveStats = "";
    public bool grantsNothing;
    public string qelIcon = "";
    public float posX, posY;
    public List<ClassTreePrereq> prereqs = [];

    // The skill that it is bound to; 0 for none.
    public int pcSkillId;
    public string pcSkillName = "", pcSkillType = "";
    public int clientSkillId;
    public string matchNote = "";

    // The ability's own figures.
    public float selvaneCooldownSec, selvaneRange, selvaneCastSec;
    public int selvaneCost;
    public string selvaneTargetType = "";

    // What there is to see and hear of it.
    public int fxStages, animSets, soundCount, voiceCount;
    public List<string> fxNames = [];
    public bool leftover;
    public int animFallbackFrom;
    public string animFallbackWhy = "", soundFallbackClip = "", soundFallbackWhy = "";

    public bool HasBinding => pcSkillId != 0;
}

/// <summary>The trees as the authors' tools exchange them.</summary>
public sealed class OndaraClassTreeFile
{
    public string about = "", generated = "";
    public List<ClassTree> classes = [];
}

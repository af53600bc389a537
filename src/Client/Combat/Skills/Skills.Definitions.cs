/*
 * Takes in the skill definitions and icons that the server sends. ClientReady registers the
 * handlers; a accepted set of definitions refills the skills dictionary and then runs
 * ShowProgress, which rebuilds the player's skills from it.
 */
namespace Selvane;

// What the definition server says of skills.
public sealed partial class Skills
{
    /// <summary>All skills have been described.</summary>
    public bool skilldataloaded;

    static SelvanePrefabManager Definitions => SelvanePrefabManager.Instance!;

    [Notice]
    public void ClientReady()
    {
        if (Instance != this) return;
        SelvaneLogger.LogDebugMessage("Skill ClientReady");
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("Skill", HandleSkillsPrefabData);
        SelvaneNetworkHelper.Instance.RegisterPrefabMessageHandler("SkillIcon", HandleSkillIcon);
    }

    void LoadDefinitions()
    {
        // Emptied first, so that a skill no longer defined does not linger.
        skills.Clear();
        foreach (var skill in Definitions.LoadAllSkill()) skills[skill.id] = skill;
    }

    public void HandleSkillsPrefabData(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading skill prefab data ", () =>
    {
        // Without a true answer, skilldataloaded keeps its value, and while that is false
        // HandleSkillUpdate goes on requesting definitions.
        if (!Definitions.ReceiveSkills(properties)) return;
        skilldataloaded = true;
        // Must precede ShowProgress, which copies from this dictionary.
        LoadDefinitions();
        ShowProgress();
    });

    public void HandleSkillIcon(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading skill icon prefab data ", () =>
    {
        Definitions.ReceiveSkillIcons(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.SKILL_UPDATE, "");
    });
}

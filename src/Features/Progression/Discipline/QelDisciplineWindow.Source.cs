using System.Globalization;
using Selvane;

namespace Qel;

// All that the skill tree reads of the game, and all that it asks of the server.
public sealed partial class QelDisciplineWindow
{
    public const string GodExt = "sv.QEL_GOD", GodStatusSub = "qelGod.status";

    /// <summary>Every member answers with nothing while its service or the player is missing.</summary>
    internal interface ISource
    {
        bool SkillsReady { get; }
        bool BarReady { get; }
        string PlayerName { get; }
        string CasteName { get; }
        int Level { get; }
        int Aspect { get; }
        int SkillPoints { get; }
        int TotalSkillPoints { get; }
        int GodSkillPoints { get; }

        Skill? Template(int id);
        /// <summary>The player's own record of a skill.</summary>
        Skill? Learned(int id);
        /// <summary>Any ability, owned or not.</summary>
        SelvaneAbility? Ability(int id);
        /// <summary>Null unless the player owns it.</summary>
        SelvaneAbility? PlayerAbility(int id);
        Activatable? ActionAt(int slot);

        /// <param name="movedFrom">The slot that the action was taken from, when two change places.</param>
        void SetAction(int slot, Activatable? action, int? movedFrom = null);
        /// <summary>False when nothing was sent.</summary>
        bool Increase(int id);
        /// <inheritdoc cref="Increase"/>
        bool IncreaseGod(int id);
    }

    sealed class SelvaneSource : ISource
    {
        const int Bar = 0;

        public bool SkillsReady => Skills.Instance is { skilldataloaded: true };
        public bool BarReady => Actions.Instance is not null;
        public string PlayerName => QelSafeClient.Player?.Name ?? "";
        public string CasteName => PropText("pvpRankName") ?? PropText("casteName") ?? "";
        public int Level => PropInt("level");
        public int Aspect => PropInt("aspect");
        public int SkillPoints => Skills.Instance?.CurrentSkillPoints ?? 0;
        public int TotalSkillPoints => Skills.Instance?.TotalSkillPoints ?? 0;
        public int GodSkillPoints => PropInt("godSkillPoints");

        public Skill? Template(int id) => Skills.Instance?.GetSkillByID(id);
        public Skill? Learned(int id) => Skills.Instance?.PlayerSkills.GetValueOrDefault(id);
        public SelvaneAbility? Ability(int id) => Abilities.Instance?.GetAbility(id);
        public SelvaneAbility? PlayerAbility(int id) => Abilities.Instance?.PlayerAbilities.Find(ability => ability.id == id);
        public Activatable? ActionAt(int slot) => QelHudW7SkillsModule.ActionAt(slot)?.actionObject;

        public void SetAction(int slot, Activatable? action, int? movedFrom) =>
            Actions.Instance?.SetAction(Bar, slot, action, movedFrom is not null, Bar, movedFrom ?? 0);

        public bool Increase(int id) => Skills.Instance?.IncreaseSkill(id) is true;

        public bool IncreaseGod(int id) => NetworkAPI.SendRequest(GodExt, "learn", id.ToString(CultureInfo.InvariantCulture));

        static int PropInt(string name) => QelSafeClient.Stat(QelSafeClient.Player, name);

        static string? PropText(string name) =>
            QelSafeClient.Player is { } player && player.Properties.TryGetValue(name, out var value)
            && value.Is(out string? text) && text is { Length: > 0 } ? text : null;
    }
}

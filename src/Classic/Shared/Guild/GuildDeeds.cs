using Qel;

namespace Selvane;

/// <summary>Deeds in a guild that cannot easily be undone, so that each is asked about first.</summary>
public static class GuildDeeds
{
    /// <summary>The rank below the master's. A member who is promoted from it takes the master's place.</summary>
    const int Heir = 1;

    extension(GuildSource guild)
    {
        /// <param name="done">Called once it is sent.</param>
        public void Promote(Component owner, SelvaneGuildMember member, Action done)
        {
            if (member.rank != Heir) guild.Order("promote", member.oid, done);
            else guild.AskFirst(owner,
                $"{Translations.Say("Are you sure you want promote")} {RichText.Escape(member.name)} {Translations.Say("to Guild Master")}?",
                "promote", member, done);
        }

        public void Kick(Component owner, SelvaneGuildMember member) => guild.AskFirst(owner,
            $"{Translations.Say("Are you sure you want kick")} {RichText.Escape(member.name)} {Translations.Say("from Guild")}?",
            "kick", member, null);

        public void Disband(Component owner, Action done) =>
            guild.AskFirst(owner, $"{Translations.Say("Are you sure you want disband guild")}?", "disband", null, done);

        public void Leave(Component owner, Action done) =>
            guild.AskFirst(owner, $"{Translations.Say("Are you sure you want leave guild")}?", "quit", null, done);

        void AskFirst(Component owner, string message, string verb, SelvaneGuildMember? member, Action? done) => new Question
        {
            Message = message,
            Danger = true,
            Yes = () => guild.Order(verb, member?.oid, done),
            Still = () => guild.InGuild && (member is null || guild.Member(member.oid.ToLong())?.rank == member.rank),
        }.Put(owner);

        void Order(string verb, OID? member, Action? done)
        {
            guild.Command(verb, member);
            done?.Invoke();
        }
    }
}

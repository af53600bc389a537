using Selvane;

namespace Qel;

/// <summary>The recipes of the guild's workshop.</summary>
public sealed class QelCraftState
{
    /// <summary>Whether the server has told of it during this stay.</summary>
    public bool valid;
    /// <summary>How many exams the guild has passed.</summary>
    public int tier;
    public int guildLevel;
    public readonly List<QelRecipeInfo> recipes = [];

    internal void Read(ReplyReader reply)
    {
        valid = true;
        tier = reply["tier"].ToInt();
        guildLevel = reply["guildLevel"].ToInt();
        recipes.Clear();
        recipes.AddRange(reply.Rows("numRecipes").Take(QelGuildNet.MAX_ROWS).Select(row => new QelRecipeInfo(
            reply[$"r{row}Id"].ToInt(), reply[$"r{row}Result"].ToInt(), reply[$"r{row}ReqTier"].ToInt(), reply[$"r{row}ReqLevel"].ToInt(),
            reply[$"r{row}Unlocked"].ToInt() == 1)));
    }

    internal void Forget()
    {
        valid = false;
        recipes.Clear();
    }
}

/// <param name="result">The template of the item it makes.</param>
/// <param name="reqTier">The exams that the guild must have passed.</param>
/// <param name="reqLevel">The level that the guild must have.</param>
public sealed record QelRecipeInfo(int id = 0, int result = 0, int reqTier = 0, int reqLevel = 0, bool unlocked = false);

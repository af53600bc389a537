using Selvane;

namespace Qel;

/// <summary>Where the player writes a message for the bulletin board.</summary>
public sealed partial class QelBoardComposer
{
    /// <summary>The item that pays for a message.</summary>
    public const int ItemTemplateId = 505410;

    /// <summary>Takes over the use of the board's item; false for any other.</summary>
    public static bool TryOpen(SelvaneInventoryItem? item)
    {
        if (item?.templateId != ItemTemplateId) return false;
        ClientAPI.Write("The bulletin board cannot be opened right now.");
        return true;
    }
}

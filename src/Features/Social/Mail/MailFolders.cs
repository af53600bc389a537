/*
 * Decides whether a letter belongs in a folder and counts the letters of each; one letter can be
 * in several at once.
 */
using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>Sorts letters into the folders.</summary>
static class MailFolders
{
    public const int AllLetters = 0, Unread = 1, Gifts = 2, FromTheRealm = 3;

    /// <summary>
    /// Indexed by the folder numbers above, so both must keep the same order.
    /// </summary>
    public static readonly string[] FolderHeads = ["ALL LETTERS", "UNREAD", "LETTERS WITH GIFTS", "FROM THE REALM"];

    public static bool IsIn(int folder, MailEntry letter) => folder switch
    {
        Unread => !letter.read,
        Gifts => Carries(letter),
        FromTheRealm => Sys(letter),
        _ => true,
    };

    public static int CountIn(int folder) => Box.Count(letter => IsIn(folder, letter));
}

/*
 * Answers one login or account request per connection; when Serve returns, the base class closes
 * the connection. The fields carry no marks, so the order of the reads is the format, and a wrong
 * value ends the talk with a ProtocolFault.
 */
namespace Realm;

/// <summary>Opens accounts and lets players in: one request, one answer, without length or type.</summary>
public sealed class MasterServer(RealmServices services) : TcpServer(services)
{
    /// <summary>When set, the answer to every login, whoever asks.</summary>
    public LoginStatus? Answer { get; set; }

    protected override void Serve(Connection connection)
    {
        if (connection.Int() != -1) throw new ProtocolFault("A login begins with other bytes.");
        if (connection.Int() is not 1 and var version) throw new ProtocolFault($"Login version {version} is unknown.");
        var name = Services.Keys.Decrypt(connection.Text());
        var password = Services.Keys.Decrypt(connection.Text());
        CheckExtras(connection.Text());
        var create = connection.Int() == 1;
        // The address is only sent along when an account is to be created.
        var email = create ? Services.Keys.Decrypt(connection.Text()) : "";
        if (password.Length != 32 || !password.All(char.IsAsciiHexDigitLower)) throw new ProtocolFault("The password is not a digest.");

        Account? account = null;
        // A set answer skips both login and creation, so no account is found and even a success
        // then brings no token.
        var status = Answer ?? (!create ? Services.Accounts.Login(name, password, out account)
            : Services.World.Get<Welcome>().IsTaken(name) ? LoginStatus.UsernameUsed
            : Services.Accounts.Create(name, password, email, out account));
        if (!Services.MayAnswer()) return;
        var answer = new Writer().Int((int)status);
        // A login always gets the token's field, empty on failure; a creation gets the status
        // alone.
        if (!create) answer.Bytes(status == LoginStatus.Success && account is not null ? Services.Tokens.Give(account) : []);
        connection.Send(answer.ToArray());
    }

    /// <summary>Pairs of texts in Base64: "a2V5-dmFsdWU=|".</summary>
    static void CheckExtras(string extras)
    {
        // The values are checked but not kept. Base64 has no '-', so the split is unambiguous, and
        // the empty piece after the last '|' is dropped.
        foreach (var pair in extras.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            if (pair.Split('-') is not [var key, var value] || !IsBase64(key) || !IsBase64(value))
                throw new ProtocolFault("The login's extra values are not well formed.");
        }
        static bool IsBase64(string text) => Convert.TryFromBase64String(text, new byte[text.Length], out _);
    }
}

/*
 * Writes the request for a login or a new account as bare fields in a fixed order; CreateAccount
 * decides which of the two it is.
 */
using System.Text;

namespace Selvane;

/// <summary>Logs in to an account, or opens one. Names, password and e-mail address are given encrypted.</summary>
public sealed class MasterTcpLoginMessage() : BaseMasterTcpMessage(MasterTcpMessageType.Login)
{
    public uint MagicCookie { get; set; }
    public int Version { get; set; }
    public string Username { get; set; } = "";
    public string Password { get; set; } = "";
    public Dictionary<string, EncodedValue> Props { get; set; } = [];
    public bool CreateAccount { get; set; }
    public string EmailAddress { get; set; } = "";

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(MagicCookie);
        outgoing.Write(Version);
        outgoing.Write(Username);
        outgoing.Write(Password);
        // Each entry becomes key-value| in Base64, whose alphabet has neither '-' nor '|', so the
        // separators stay unambiguous: "a" with "b" gives "YQ==-Yg==|".
        outgoing.Write(string.Concat(Props.Select(entry => $"{Base64(entry.Key)}-{Base64(entry.Value.ToString())}|")));
        outgoing.Write(CreateAccount);
        // The flag just written tells the reader whether an address follows.
        if (CreateAccount) outgoing.Write(EmailAddress);
    }

    static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
}

using System.Security.Cryptography;
using System.Text;
using Selvane;

namespace Tests.Net;

public class EncryptionTests
{
    static readonly RSA key = RSA.Create(1024);

    public static TheoryData<string, bool> Keys => new()
    {
        { key.ExportSubjectPublicKeyInfoPem(), true },
        { $"\n\n{key.ExportSubjectPublicKeyInfoPem().Replace("\n", "\r\n")}  \n", true },
        { key.ExportRSAPrivateKeyPem(), true },
        { Encrypted(), true },
        { Encrypted().Replace("DES-EDE3-CBC", "AES-128-CBC"), false },
        { key.ExportPkcs8PrivateKeyPem(), false },
        { RSA.Create(512).ExportSubjectPublicKeyInfoPem(), false },
        { "-----BEGIN PUBLIC KEY-----\nAAAA\n-----END PUBLIC KEY-----", false },
        { "", false },
    };

    /// <summary>The old form of an encrypted private key, with an empty pass phrase.</summary>
    static string Encrypted()
    {
        byte[] salt = [1, 2, 3, 4, 5, 6, 7, 8];
        var first = MD5.HashData(salt);
        using var cipher = TripleDES.Create();
        cipher.Key = [.. first, .. MD5.HashData([.. first, .. salt])[..8]];
        var body = Convert.ToBase64String(cipher.EncryptCbc(key.ExportRSAPrivateKey(), salt), Base64FormattingOptions.InsertLineBreaks);
        return $"-----BEGIN RSA PRIVATE KEY-----\nProc-Type: 4,ENCRYPTED\nDEK-Info: DES-EDE3-CBC,{Convert.ToHexString(salt)}\n\n{body}\n-----END RSA PRIVATE KEY-----";
    }

    [Theory]
    [MemberData(nameof(Keys), DisableDiscoveryEnumeration = true)]
    public void A_text_goes_out_encrypted_with_the_servers_key_or_not_at_all(string pem, bool readable)
    {
        SelvaneEncryption.ImportPublicKey(pem);
        if (!readable)
        {
            Assert.Throws<InvalidOperationException>(() => SelvaneEncryption.EncryptString("Änn"));
            return;
        }
        var text = SelvaneEncryption.EncryptString("Änn");
        Assert.Equal("Änn", Encoding.UTF8.GetString(key.Decrypt(Convert.FromBase64String(text), RSAEncryptionPadding.Pkcs1)));
        Assert.NotEqual(text, SelvaneEncryption.EncryptString("Änn"));
    }

    [Fact]
    public void A_password_is_handed_over_as_its_digest() => Assert.Equal("5ebe2294ecd0e0f08eab7690d2a6ee69", SelvaneEncryption.Md5Sum("secret"));

    [Fact]
    public void A_login_begins_with_its_mark_and_has_no_frame()
    {
        var login = new MasterTcpLoginMessage
        {
            MagicCookie = uint.MaxValue, Version = 1, Username = "a", Password = "b", Props = new() { ["a"] = "b" },
        };
        Assert.Equal(Wire.Of(-1, 1, "a", "b", "YQ==-Yg==|", 0), login.CreateMessage().GetBytes());
        login.CreateAccount = true;
        login.EmailAddress = "c";
        Assert.Equal(Wire.Of(-1, 1, "a", "b", "YQ==-Yg==|", 1, "c"), login.CreateMessage().GetBytes());
    }

    [Theory]
    [InlineData(1, true, 0)]
    [InlineData(2, false, 0)]
    [InlineData(2, false, 1)]
    [InlineData(2, false, 2)]
    public void A_world_is_found_in_answers_of_old_and_new_servers(int status, bool found, int end)
    {
        object[][] ends = [[], ["patcher", "update", (short)1], ["patcher", "update", (short)2, (short)1, 1, "name", Wire.Tag(1), "Yard"]];
        var answer = Assert.IsType<ResolveResponseMessage>(
            MasterMessageFactory.ReadMessage(new(Wire.Of([2, "Yard", status, "host", 7, .. ends[end]]))));
        Assert.Equal(("Yard", found, "host", 7, end > 0 ? "update" : null),
            (answer.WorldName, answer.Status, answer.Hostname, answer.Port, answer.UpdateUrl));
        Assert.Equal(end == 2 ? ["Yard"] : [], answer.ServerEntries.Select(entry => entry.Name));
    }
}

using System.Security.Cryptography;
using System.Text;

namespace Selvane;

/// <summary>Keeps names and passwords secret on their way to the master server.</summary>
public static class SelvaneEncryption
{
    static RSA? rsa;

    /// <summary>The form in which the login screens hand over a password: 32 hexadecimal digits.</summary>
    public static string Md5Sum(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Takes the server's key for all that follows; a text that cannot be read leaves none.</summary>
    public static void ImportPublicKey(string pem) => rsa = PemKeyUtils.GetRSAProviderFromPemFile(pem.Trim());

    /// <summary>Encrypts a text for the server. Without a key it fails: nothing may go out in the clear.</summary>
    public static string EncryptString(string text) =>
        Convert.ToBase64String((rsa ?? throw new InvalidOperationException("There is no key to encrypt with."))
            .Encrypt(Encoding.UTF8.GetBytes(text), RSAEncryptionPadding.Pkcs1));
}

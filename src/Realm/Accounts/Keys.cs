using System.Security.Cryptography;
using System.Text;

namespace Realm;

/// <summary>The key pair with which names and passwords travel. It is made at the first start and stays in the data folder.</summary>
public sealed class Keys
{
    readonly RSA rsa;

    Keys(RSA rsa) => this.rsa = rsa;

    /// <summary>For the client, as PEM text.</summary>
    public string PublicKey => rsa.ExportSubjectPublicKeyInfoPem();

    internal static Keys Open(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, "realm.key");
        var rsa = RSA.Create(2048);
        if (File.Exists(file)) rsa.ImportFromPem(File.ReadAllText(file));
        else
        {
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var stream = new FileStream(file, options);
            stream.Write(Encoding.ASCII.GetBytes(rsa.ExportPkcs8PrivateKeyPem()));
        }
        return new(rsa);
    }

    internal string Decrypt(string text)
    {
        try
        {
            return Encoding.UTF8.GetString(rsa.Decrypt(Convert.FromBase64String(text), RSAEncryptionPadding.Pkcs1));
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException)
        {
            throw new ProtocolFault("A name or password is not encrypted with the realm's key.");
        }
    }
}

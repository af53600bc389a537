using System.Security.Cryptography;

namespace Selvane;

/// <summary>Reads an RSA key from PEM text: a public key, or a private key, also an encrypted one without a pass phrase.</summary>
public static class PemKeyUtils
{
    const string PublicBegin = "-----BEGIN PUBLIC KEY-----", PublicEnd = "-----END PUBLIC KEY-----";
    const string PrivateBegin = "-----BEGIN RSA PRIVATE KEY-----", PrivateEnd = "-----END RSA PRIVATE KEY-----";
    const int ShortestModulus = 1024;

    /// <summary>Null when the text is no key.</summary>
    public static RSA? GetRSAProviderFromPemFile(string pem)
    {
        pem = pem.Trim();
        if (Body(pem, PublicBegin, PublicEnd) is not null) return DecodeOpenSSLPublicKey(pem) is { } open ? DecodeSubjectPublicKeyInfo(open) : null;
        return DecodeOpenSSLPrivateKey(pem) is { } secret ? DecodeRSAPrivateKey(secret) : null;
    }

    public static byte[]? DecodeOpenSSLPublicKey(string pem)
    {
        SelvaneLogger.LogDebugMessage("Reading in public key");
        if (Body(pem, PublicBegin, PublicEnd) is not { } body)
        {
            SelvaneLogger.LogError("Not a public key: ");
            return null;
        }
        try
        {
            return Convert.FromBase64String(body);
        }
        catch (FormatException exception)
        {
            SelvaneLogger.LogError($"Format Exception: {exception.Message}");
            return null;
        }
    }

    public static byte[]? DecodeOpenSSLPrivateKey(string pem)
    {
        if (Body(pem, PrivateBegin, PrivateEnd) is not { } body) return null;
        return FromBase64(body) ?? DecodeEncrypted(body);
    }

    public static RSA? DecodeSubjectPublicKeyInfo(byte[] der) => Import(rsa => rsa.ImportSubjectPublicKeyInfo(der, out _));

    public static RSA? DecodeRSAPrivateKey(byte[] der) => Import(rsa => rsa.ImportRSAPrivateKey(der, out _));

    /// <summary>The key that a pass phrase and a salt give: digests in a chain, cut to the cipher's length.</summary>
    public static byte[] GetOpenSSL3deskey(byte[] salt, byte[] passPhrase, int count, int rounds)
    {
        byte[] digest = [], chain = [];
        for (var round = 0; round < rounds; round++)
        {
            digest = [.. digest, .. passPhrase, .. salt];
            for (var i = 0; i < count; i++) digest = MD5.HashData(digest);
            chain = [.. chain, .. digest];
        }
        var key = chain[..24];
        CryptographicOperations.ZeroMemory(chain);
        CryptographicOperations.ZeroMemory(digest);
        return key;
    }

    public static byte[]? DecryptKey(byte[] encrypted, byte[] key, byte[] initialisationVector)
    {
        try
        {
            using var cipher = TripleDES.Create();
            cipher.Key = key;
            return cipher.DecryptCbc(encrypted, initialisationVector);
        }
        catch (CryptographicException exception)
        {
            SelvaneLogger.LogWarning($"Failed to decrypt RSA private key; probably wrong password. {exception.Message}");
            return null;
        }
    }

    static byte[]? DecodeEncrypted(string body)
    {
        const string cipher = "DEK-Info: DES-EDE3-CBC,";
        using var reader = new StringReader(body);
        if (reader.ReadLine()?.Trim() != "Proc-Type: 4,ENCRYPTED") return null;
        if (reader.ReadLine() is not { } info || !info.StartsWith(cipher, StringComparison.Ordinal)) return null;
        if (reader.ReadLine()?.Trim() != "" || FromBase64(reader.ReadToEnd()) is not { } encrypted) return null;
        try
        {
            var vector = Convert.FromHexString(info[cipher.Length..].Trim());
            return DecryptKey(encrypted, GetOpenSSL3deskey(vector, [], 1, 2), vector);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    static RSA? Import(Action<RSA> import)
    {
        var rsa = RSA.Create();
        try
        {
            import(rsa);
            if (rsa.KeySize >= ShortestModulus) return rsa;
        }
        catch (CryptographicException exception)
        {
            SelvaneLogger.LogDebugMessage($"A key could not be read: {exception.Message}");
        }
        rsa.Dispose();
        return null;
    }

    static string? Body(string pem, string begin, string end)
    {
        pem = pem.Trim();
        return pem.Length >= begin.Length + end.Length
            && pem.StartsWith(begin, StringComparison.Ordinal) && pem.EndsWith(end, StringComparison.Ordinal)
            ? pem[begin.Length..^end.Length].Trim() : null;
    }

    static byte[]? FromBase64(string text)
    {
        try
        {
            return Convert.FromBase64String(text);
        }
        catch (FormatException)
        {
            return null;
        }
    }
}

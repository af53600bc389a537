using System.Text;
using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>A remembered login. The password is only ever kept sealed.</summary>
public sealed class VyCred
{
    public string _l = "";
    public string _p = "";

    /// <summary>The login name.</summary>
    [JsonIgnore]
    public string l
    {
        get
        {
            Span<byte> name = new byte[_l.Length];
            return Convert.TryFromBase64String(_l, name, out var length) ? Encoding.UTF8.GetString(name[..length]) : "";
        }
        set => _l = Convert.ToBase64String(Encoding.UTF8.GetBytes(value));
    }

    /// <summary>The password.</summary>
    [JsonIgnore]
    public string p
    {
        get => Vault.OpenOld(_p);
        set => _p = value.Length == 0 ? "" : Vault.Seal(value);
    }

    /// <summary>Seals a password from before passwords were sealed.</summary>
    public void SealOld()
    {
        if (!Vault.IsSealed(_p)) p = _p;
    }
}

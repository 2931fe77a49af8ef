using System.Globalization;
using System.Security.Cryptography;

namespace Osmer.Core.Util;

/// <summary>Makes a token that tells this device from others and lasts for a day. It is for servers that ask for one.</summary>
[Offered]
public static class TokenHelper
{
    public static string Create()
    {
        var day = ViewerContext.Current.World.Clock.Now.ToString("ddMMyy", CultureInfo.InvariantCulture);
        using var digest = MD5.Create();
        return MD5Helper.GetMd5Hash(digest, day.TrimStart('0') + PublicTools.getId());
    }
}

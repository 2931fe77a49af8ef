namespace Osmer.Core.Data;

public static partial class HttpHelper
{
    /// <summary>What the service of the marks answers; the code "0" is success.</summary>
    public sealed class Result
    {
        public string msg = "";
        public string code = "";
        public string collectNum = "";
        public MarkerData? result;
        public MarkerData? marker;
    }
}

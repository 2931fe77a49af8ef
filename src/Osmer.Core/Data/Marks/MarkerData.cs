/*
 * Holds one listed mark as plain fields; the text ones start empty, so one that is never set reads
 * as "" and not as null.
 */
namespace Osmer.Core.Data;

/// <summary>One mark as the server lists it.</summary>
public class MarkerData
{
    public string mkId = "";
    public string mkNo = "";
    public string title = "";
    public string note = "";
    public string labels = "";
    public string iconUrl = "";
    public string nounNo = "";
    public string about = "";
    public string pubState = "";
    public string createTime = "";
    public string updateTime = "";
    public string collectCount = "";
    public string mbId = "";
    public string headImgUrl = "";
    public string nickName = "";
    public string isCopy = "";
    public string fromMbld = "";
    public string markData = "";
    public string btnType = "";
    /// <summary>
    /// Sizes are text here but ints in MarkerEntity, so copying them across needs parsing.
    /// </summary>
    public string width = "";
    public string height = "";
    public string deleteState = "";
    public int label;
    public bool isCollect;
}

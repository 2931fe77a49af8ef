namespace Osmer.Core;

/// <summary>The landmarks painted on the bones, as far as the parts' registry touches them.</summary>
public interface ILandmarks
{
    /// <summary>The kind of landmarks that is shown; empty when there is none.</summary>
    string TypeName => "";

    /// <summary>Puts the materials of the current kind on again.</summary>
    void ChangeModelMat()
    {
    }

    /// <summary>Puts on the materials of a kind: "PT" for the plain ones, "JG", "BZ", "XT" or "QZD".</summary>
    void ChangeModelMat(string kind)
    {
    }

    /// <summary>One structure is shown alone with its landmarks.</summary>
    bool IsSingleMode => false;

    /// <summary>Gives the bones their own materials back.</summary>
    void RestoreBoneMaterials()
    {
    }

    /// <summary>Colours a form part as picked.</summary>
    void ChangeSelectColor(Entity part)
    {
    }

    /// <summary>The name of the message that tells the host of this part.</summary>
    string ReturnSendModelTitle(Entity part) => nameof(ReactMessage.SceneInnerMessage.sspModel);
}

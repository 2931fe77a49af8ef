/*
 * Names single files in full, suffix included, so callers add only the folder or address in front.
 * HotVersionURL builds addresses from Version_Json and UserAgreement_Txt. As constants, the values
 * are compiled into the assemblies that use them, which must be rebuilt after a change.
 */
namespace Osmer.Core.Data;

/// <summary>Files that have one fixed name. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class AssetFixedName
{
    public const string UI_Base_Bundle = "ui_base.ab";
    public const string UI_Mixe_Bundle = "ui_mixe.ab";
    public const string Unit_Base_Bundle = "unit_base.ab";
    public const string Shader_Base_Bundle = "shader_base.ab";
    public const string Mixes_Bundle = "mixes.ab";
    public const string LangXml_Bundle = "lang.ab";
    public const string LangFontTTF_Bundle = "font.ab";
    public const string LangTxtAltlas_Bundle = "txtaltlas.ab";
    public const string Version_Json = "version.json";
    public const string Version_Xml = "version.xml";
    public const string Resv_Zip = "resv.zip";
    public const string Lang_Xml = "lang.xml";
    /// <summary>
    /// CdnAssetURL.ForLanguage builds this same name from "notice" for the default language, and
    /// notice_en.txt for "en". The mt, up and fup names match it likewise, so both places must
    /// change together.
    /// </summary>
    public const string Notice_Txt = "notice.txt";
    public const string Maintain_Txt = "mt.txt";
    public const string Update_Txt = "up.txt";
    public const string ForceUpdate_Txt = "fup.txt";
    public const string UserAgreement_Txt = "useragreement.txt";
    public const string GameLogo_Png = "GameLogo.png";
    public const string GradingLogo_Png = "GradingLogo.png";
    public const string Validate_Xml = "xml_validate.xml";
    public const string BundleMapping = "bundleMapping.xml";
    public const string Config_Zip = "config.zip";
    public const string Hotfix_Dll = "Hotfix.dll";
    public const string Hotfix_Pdb = "Hotfix.pdb";
}

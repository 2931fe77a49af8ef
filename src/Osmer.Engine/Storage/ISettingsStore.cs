namespace Osmer.Engine;

/// <summary>Small texts and whole numbers that outlive the program.</summary>
public interface ISettingsStore
{
    string GetString(string key, string fallback = "");

    void SetString(string key, string value);

    /// <summary>Makes the new text from the stored one. For lists, to which another window may add meanwhile: then this is done once more, with what stands in the file.</summary>
    void Change(string key, Func<string, string> change);

    int GetInt(string key, int fallback = 0);

    void SetInt(string key, int value);

    bool Has(string key);

    void Delete(string key);

    void DeleteAll();

    /// <summary>Writes what changed; the frame loop and the end of the program do it too.</summary>
    void Save();
}

namespace Osmer.Engine;

/// <summary>Small texts and whole numbers that outlive the program.</summary>
public interface ISettingsStore
{
    string GetString(string key, string fallback = "");

    void SetString(string key, string value);

    int GetInt(string key, int fallback = 0);

    void SetInt(string key, int value);

    bool Has(string key);

    void Delete(string key);

    void DeleteAll();

    /// <summary>Writes what changed; the frame loop and the end of the program do it too.</summary>
    void Save();
}

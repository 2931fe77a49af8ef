namespace Osmer.Core;

/// <summary>The search, as far as the core opens it.</summary>
public interface ISearch
{
    /// <summary>Opens the search scene over the present one, after a while in seconds.</summary>
    void OpenScene(string noun, string type, float delay)
    {
    }

    /// <summary>A whole layer is being selected.</summary>
    bool isSelectLayer { get => false; set { } }
}

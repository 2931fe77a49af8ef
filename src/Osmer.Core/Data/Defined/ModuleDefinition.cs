namespace Osmer.Core.Data;

/// <summary>How a module behaves among the others: one that is solo sends the solo one before it away, an eternal one stays loaded.</summary>
public sealed record ModuleDefinition(int id, string name, int uiLayer, bool isSolo, bool isEternal, int btnType);

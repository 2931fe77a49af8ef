global using Osmer.Engine;
global using Osmer.Viewer.Core;
global using Osmer.Viewer.Data;
global using Osmer.Viewer.Util;

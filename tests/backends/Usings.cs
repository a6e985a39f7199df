global using QarthModule.Core;
global using QarthModule.Lumio;
global using Zephra.Engine;

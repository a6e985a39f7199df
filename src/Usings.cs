global using QarthModule.Core;
global using QarthPlatform.Diagnostics;
global using Zephra;
global using Zephra.Engine;

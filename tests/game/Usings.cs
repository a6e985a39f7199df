global using QarthModule.Core;
global using QarthModule.Lumio;
global using QarthModule.SceneBase;
global using QarthPlatform.Diagnostics;
global using Zephra.Engine;
global using static Zephra.Game.Tests.TestGame;

global using QarthModule.Core;
global using QarthModule.Lumio;
global using Zephra.Engine;
global using Zephra.Game.Tests;
global using static Zephra.Game.Tests.TestGame;

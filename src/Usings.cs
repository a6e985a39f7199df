global using QarthModule.Core;
global using QarthModule.Lumio;
global using QarthModule.SceneBase;
global using QarthPlatform.Diagnostics;
global using Zephra;
global using Zephra.Engine;

// Aliases for types that have other names in the studio's shared code.
global using ButtonGraphics = Zephra.Engine.Button;
global using KzPool = Zephra.Pool;
global using KzRecycler = Zephra.Recycler;
global using LocalizationSpriteRenderer = Zephra.LocalizationImage;

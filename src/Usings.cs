global using QarthModule.Core;
global using QarthModule.Lumio;
global using QarthModule.SceneBase;
global using QarthPlatform.Diagnostics;
global using Zephra;
global using Zephra.Engine;

// Other names for the same thing.
global using ButtonGraphics = Zephra.Engine.Button;
global using KzPool = Zephra.Pool;
global using KzRecycler = Zephra.Recycler;
global using LocalizationSpriteRenderer = Zephra.LocalizationImage;

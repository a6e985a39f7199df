global using QarthModule.Core;
global using QarthModule.Lumio;
global using QarthModule.SceneBase;
global using QarthPlatform.Diagnostics;
global using Zephra;
global using Zephra.Engine;

// Types that are also known by another name.
global using ButtonGraphics = Zephra.Engine.Button;
global using KzPool = Zephra.Pool;
global using KzRecycler = Zephra.Recycler;
global using LocalizationSpriteRenderer = Zephra.LocalizationImage;

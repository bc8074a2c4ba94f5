// Only what everything stands on. The head of a file says what else it leans on.
global using System.Text.Json.Nodes;
global using Wuvi.Core.Assets;
global using Wuvi.Core.Doors;
global using Wuvi.Core.Entities;
global using Wuvi.Core.Extensions;
global using Wuvi.Core.Grounds;
global using Wuvi.Core.Holders;
global using Wuvi.Core.Kinds;
global using Wuvi.Core.Landings;
global using Wuvi.Core.Recipes;
global using Wuvi.Core.Scenes;
global using Wuvi.Core.Sound;
global using Wuvi.Core.States;
global using Wuvi.Core.Storage;
global using Wuvi.Core.Touch;

/*
 * Numbers the merge kinds purely by their position in the list, so a name inserted or removed
 * shifts the value of those after it, while one appended at the end shifts none.
 */
namespace Wuvi.Core.Kinds;

/// <summary>What merge recipes know an entity as. <see cref="DEFAULT"/> takes part in none.</summary>
public enum MergeID
{
    /// <summary>
    /// The first name is 0, which an unset field of this type holds.
    /// </summary>
    DEFAULT, BANANA, BREAD, BURGER, CAPSICUM, CHEESE, CORN, CHOCOCHIPS, EGG, FISH, MEAT, MILK, ICE, POTATO, RICE_GRAIN, STRAWBERRY,
    /// <summary>
    /// Counting runs on from the line before: STRAWBERRY is 15, so SOAP is 16.
    /// </summary>
    SOAP, TOMATO, GRAPES, SAUCE, ORANGE, APPLE, ONION, SHELL, SPECIALSHELL, BUN, PATTY, FRUIT, PLATE, GLASS, BALLOON, DINO1, DINO2,
    PLANT1, PLANT2, PLANT3, PET1, PET2, PET3, PET4, CARROT1, CARROT2, CARROT3, RADISH1, RADISH2, RADISH3, CastlePillow1, CastlePillow2,
    DAIMOND1, DAIMOND2, DINOEGG1, DINOEGG2, DINOEGG3, DINOEGG4, DINOEGG5, DINOEGG6, Wool1, Wool2, Wool3, Wool4, Wool5, Wool6, Needle,
    BeachBall, TubeFloat, PowerPill1, PowerPill2, PowerPill3, PowerPill4, PowerPill5, ColourPill,
}

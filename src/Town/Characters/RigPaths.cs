/*
 * Translates a whole path to an arm, fist, glove or hand into the short bone name by which the rig
 * looks that place up, and gives back the node found there.
 */
namespace Wuvi.Characters;

/// <summary>The rig is flat, but a place on it can also be named by the whole way down to it.</summary>
public static class RigPaths
{
    public const string LeftArm = "Rig/Body_Transform/Body_Anim/Left_Front_UpperHand_Transform";
    public const string RightArm = "Rig/Body_Transform/Body_Anim/Right_Front_UpperHand_Transform";
    public const string LeftFist = LeftArm + "/LUHand_Anim/LLHand_Transform/LLHand_Anim/LFIST_Transform";
    public const string RightFist = RightArm + "/RUHand_Anim/RLHand_Transform/RLHand_Anim/RFIST_Transform";
    public const string LeftGlove = LeftFist + "/LFIST_Anim/LGLOVE_Switchable", RightGlove = RightFist + "/RFIST_Anim/RGLOVE_Switchable";
    public const string LeftHand = LeftArm + "/LHand_Script", RightHand = RightArm + "/RHand_Script";

    /// <summary>
    /// Keys are compared as whole strings, so only a path spelt exactly like its constant is
    /// translated.
    /// </summary>
    static readonly Dictionary<string, string> Bones = new()
    {
        [LeftArm] = "LUHand", [LeftFist] = "LFist", [LeftGlove] = "LGlove", [LeftHand] = "LHand_Script",
        [RightArm] = "RUHand", [RightFist] = "RFist", [RightGlove] = "RGlove", [RightHand] = "RHand_Script",
    };

    /// <summary>
    /// A path without an entry goes to the rig unchanged, so "LUHand" finds the same node as
    /// LeftArm; null when the rig has no such bone.
    /// </summary>
    public static Node? FindOnRig(this CharacterBehaviour character, string path) =>
        character.Rig.Find(Bones.GetValueOrDefault(path, path))?.Node;
}

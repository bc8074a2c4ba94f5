using Wuvi.Characters;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Space;

/// <summary>
/// A booth that paints robots. A tap brings its board near, where each part of a robot gets a colour. The robot that steps out then
/// lives in the town, as everybody does whom the child has made.
/// </summary>
public sealed class RobotCreator_Minigame : IOTapTarget, IHasNeeds
{
    static readonly string[] arms = ["RUHand", "RLHand", "RGlove", "LUHand", "LLHand", "LGlove"],
        legs = ["RULeg", "RLLeg", "RFoot", "LULeg", "LLLeg", "LFoot"];

    /// <summary>The template of the robot, in white.</summary>
    public Template baseCharacter = null!;

    /// <summary>Where the colours are chosen.</summary>
    [SetByScene] public Link<RobotBoard> miniGameBoard;

    /// <summary>The robot steps out here.</summary>
    [Own] public IEGroundSurface pad = null!;

    /// <summary>The puff that hides how the robot arrives.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when the robot steps out.</summary>
    [SoundKey] public string? exportSound;

    [Own] Animator? animator;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        miniGameBoard.Value?.StartGame(this);
        return true;
    }

    /// <summary>Lets out a robot with these colours, one for each part.</summary>
    public void Export(IReadOnlyList<Tint> colours)
    {
        if (iSystem.gameplay.palette is not { } palette) return;
        var world = GameManager_2.Instance.currentSceneData.islandName is var here and not IslandNames.None ? here : IslandNames.Space;
        var robot = baseCharacter.Instantiate(pad.Node, pad.Node.Position).Get<CharacterBehaviour>()!;
        robot.CustomizedGuid = CharacterDatabase.NewGuidIn(world);
        robot.SetISystem(iSystem);
        Paint(robot, colours);
        palette.Welcome(robot);
        iSystem.Ledger.Made(robot);
        if (!pad.OnHandleInteractee(robot)) robot.OnReleased();
        iSystem.gameplay.Tab?.SaveObjectData(robot);
        // It has a file of its own already, and the room's has to know of it.
        iSystem.Save();
        poof?.Burst(16);
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(exportSound);
        robot.SetCharacterAnimation("Excited Animation", robot.Rig.skeleton["Excited Animation"].Length);
    }

    /// <summary>Every part in every colour.</summary>
    void IHasNeeds.AddTo(Needs needs)
    {
        var looks = baseCharacter.Root.Get<Looks>()!;
        foreach (string bone in (string[])["head", "Torso", .. arms, .. legs])
            foreach (var colour in RobotBoard.colorOptions) needs.Add(looks.SpriteOn(bone)?.Dyed(RobotBoard.PaintOf(colour)));
    }

    static void Paint(CharacterBehaviour robot, IReadOnlyList<Tint> colours)
    {
        string[] Painted(RobotPart part, params string[] bones) =>
            [.. bones.Select(bone => $"{robot.Rig[bone].Skin.sprite!.Name}@{colours[(int)part].ToHex()[..6]}")];
        robot.ApplyFace(new(Painted(RobotPart.Head, "head")[0]));
        robot.ApplyUpperBody(new(Painted(RobotPart.Body, "Torso")[0]));
        string[] hand = Painted(RobotPart.Hand, arms), leg = Painted(RobotPart.Leg, legs);
        robot.ApplyHands(new(hand[0], hand[1], hand[2], hand[3], hand[4], hand[5]));
        robot.ApplyLegs(new(leg[0], leg[1], leg[2], leg[3], leg[4], leg[5]));
    }
}

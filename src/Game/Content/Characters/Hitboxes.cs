using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The seventeen hitboxes of every human figure. Their names are sent between players.</summary>
internal static class Hitboxes
{
    public static List<SceneObject> Add(SceneObject[] bones)
    {
        var areas = new List<SceneObject>();
        Ball(Joint.Head, "Head", new(0, 0.145f, 0.012f), 0.14f);
        Box(Joint.Spine1, "Torso", new(0, 0.075f, -0.02f), new(0.36f, 0.5f, 0.27f));
        Box(Joint.Hips, "Pelvis", new(0, -0.015f, 0), new(0.36f, 0.2f, 0.28f));

        // Around the upper torso, so that a ray meets them first, and up to the chin: nobody takes a hit on the scarf for one in the belly.
        Box(Joint.Spine2, "Lf_Chest", new(-0.095f, 0.065f, 0.01f), new(0.2f, 0.32f, 0.36f));
        Box(Joint.Spine2, "Rt_Chest", new(0.095f, 0.065f, 0.01f), new(0.2f, 0.32f, 0.36f));
        Leg("Lf", Joint.LeftUpLeg);
        Leg("Rt", Joint.RightUpLeg);
        Arm("Rt", Joint.RightArm);
        Arm("Lf", Joint.LeftArm);
        return areas;

        void Leg(string side, Joint thigh)
        {
            Rod(thigh, side + "_Thighs", 0.02f, Skeleton.Thigh - 0.03f, 0.1f);
            Rod(thigh + 1, side + "_Shin", -0.02f, Skeleton.Shin - 0.08f, 0.08f);
            Box(thigh + 2, side + "_Shoe", new(0, -0.03f, 0.065f), new(0.12f, 0.14f, 0.31f));
        }

        void Arm(string side, Joint upper)
        {
            Rod(upper, side + "_Shoulder", -0.05f, Skeleton.UpperArm - 0.02f, 0.08f);
            Rod(upper + 1, side + "_Forarm", 0, Skeleton.ForeArm - 0.02f, 0.062f);
            Ball(upper + 2, side + "_Wrist", new(0, 0.05f, 0), 0.07f);
        }

        SceneObject Area(Joint joint, string name)
        {
            var area = new SceneObject(name, bones[(int)joint]) { Layer = Soldier.HitLayer };
            areas.Add(area);
            return area;
        }

        void Ball(Joint joint, string name, Vector3 center, float radius) => Area(joint, name).Add<SphereCollider>(ball =>
        {
            ball.Center = center;
            ball.Radius = radius;
        });

        void Box(Joint joint, string name, Vector3 center, Vector3 size) => Area(joint, name).Add<BoxCollider>(box =>
        {
            box.Center = center;
            box.Size = size;
        });

        void Rod(Joint joint, string name, float from, float to, float radius) => Area(joint, name).Add<CapsuleCollider>(rod =>
        {
            rod.Center = new(0, (from + to) * 0.5f, 0);
            rod.Height = to - from + radius;
            rod.Radius = radius;
        });
    }
}

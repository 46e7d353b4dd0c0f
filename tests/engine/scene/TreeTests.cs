/*
 * Checks the order of children, the reach of searches and the ban on cycles in the tree of scene
 * objects. The first test drives two parents and two plain lists through the same random changes
 * and compares them at the end. The search test reads the names of what was found, in order.
 */
namespace Veyldrift.Engine.Tests;

public sealed class TreeTests : ProbeTest
{
    [Fact]
    public void ChildrenKeepTheirOrderThroughAnyChanges()
    {
        // The fixed seed repeats the same changes in each run, so a failure can be reproduced.
        var random = new Random(7);
        SceneObject[] parents = [new("left"), new("right")];
        List<SceneObject>[] expected = [[], []];
        for (int round = 0; round < 3000; round++)
        {
            // An empty side can only gain a child; otherwise 0 and 1 add, 2 destroys, 3 moves to
            // the other parent and 4 changes the place.
            int side = random.Next(2), deed = expected[side].Count == 0 ? 0 : random.Next(5);
            if (deed <= 1)
            {
                expected[side].Add(new SceneObject("child", parents[side]));
                continue;
            }

            var child = expected[side][random.Next(expected[side].Count)];
            expected[side].Remove(child);
            if (deed == 2)
            {
                child.Destroy();
            }
            else if (deed == 3)
            {
                child.SetParent(parents[1 - side]);
                expected[1 - side].Add(child);
            }
            else
            {
                // The child has already left the expected list, so with three siblings in all the
                // places run from 0 to 2, the last being the end.
                int place = random.Next(expected[side].Count + 1);
                child.SiblingIndex = place;
                expected[side].Insert(place, child);
                Assert.Equal(place, child.SiblingIndex);
            }
        }

        Assert.Equal(expected, parents.Select(parent => parent.Children.ToArray().ToList()));
    }

    [Fact]
    public void SearchesKeepTheirOrderAndScope()
    {
        var root = Probed("root");
        var asleep = Probed("asleep", root, active: false);
        var deep = Probed("deep", asleep);
        Probed("off", root).Get<Probe>()!.Enabled = false;
        var found = new List<ISceneThing>();

        root.GetAllInChildren(found);
        Assert.Equal("root off", Names());
        // The same list is passed again and must be emptied by the search, or the earlier names
        // would stand in front.
        root.GetAllInChildren(found, includeInactive: true);
        Assert.Equal("root asleep deep off", Names());
        Scene.FindAll(found);
        Assert.Equal("root off", Names());
        Assert.Same(asleep, root.FindChild("asleep"));
        // FindChild sees an inactive child but does not go deeper than direct children.
        Assert.Null(root.FindChild("deep"));

        string Names() => string.Join(' ', found.Select(thing => thing.SceneObject.Name));
    }

    [Fact]
    public void AnObjectCannotMoveBelowItself()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);

        Assert.Throws<ArgumentException>(() => parent.SetParent(child));
    }
}

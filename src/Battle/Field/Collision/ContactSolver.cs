namespace Quillmoor.Battle;

/// <summary>Moves touching bodies apart, a fraction of their overlap at a time.</summary>
internal sealed class ContactSolver
{
    /// <summary>Overlap that isn't corrected.</summary>
    private const float LinearSlop = 0.005f;

    private const float MaxLinearCorrection = 0.2f;
    private const float ContactBaumgarte = 0.2f;

    private ContactConstraint[] _constraints = new ContactConstraint[64];

    public void Solve(List<Contact> contacts, int positionIterations)
    {
        if (contacts.Count > _constraints.Length)
        {
            _constraints = new ContactConstraint[contacts.Count * 2];
        }

        for (var i = 0; i < contacts.Count; i++)
        {
            _constraints[i] = new ContactConstraint(contacts[i]);
        }

        var constraints = _constraints.AsSpan(0, contacts.Count);
        for (var i = 0; i < positionIterations && !SolvePositions(constraints); i++)
        {
        }
    }

    /// <summary>Runs one pass, in which each contact sees the moves of the previous ones. True if almost no overlap is left.</summary>
    private static bool SolvePositions(ReadOnlySpan<ContactConstraint> constraints)
    {
        var smallest = 0f;
        foreach (ref readonly var constraint in constraints)
        {
            var (normal, separation) = constraint.Measure();
            smallest = MathF.Min(smallest, separation);
            var correction = MathF.Max(MathF.Min(separation + LinearSlop, 0), -MaxLinearCorrection);
            var push = normal * (-ContactBaumgarte * correction * constraint.EqualizedMass);
            constraint.ObjectA.Push(-(push * constraint.MobilityA));
            constraint.ObjectB.Push(push * constraint.MobilityB);
        }

        return smallest >= -1.5f * LinearSlop;
    }

    private readonly struct ContactConstraint(Contact contact)
    {
        public readonly zuP2DObject ObjectA = contact.m_FixtureA.m_Object;
        public readonly zuP2DObject ObjectB = contact.m_FixtureB.m_Object;
        public readonly float MobilityA = contact.m_FixtureA.m_Object.Mobility;
        public readonly float MobilityB = contact.m_FixtureB.m_Object.Mobility;

        public readonly float EqualizedMass =
            1 / (contact.m_FixtureA.m_Object.Mobility + contact.m_FixtureB.m_Object.Mobility);

        private readonly float _radius = contact.m_FixtureA.m_Shape.m_Radius + contact.m_FixtureB.m_Shape.m_Radius;
        private readonly Manifold _manifold = contact.m_Manifold;

        /// <summary>The direction from the first body to the second, and the gap between them; negative if they overlap.</summary>
        public (Vec2 Normal, float Separation) Measure()
        {
            var gap = ObjectB.GetPosition() + _manifold.m_CircleCentre - (ObjectA.GetPosition() + _manifold.m_LocalPoint);
            var normal = _manifold.IsFace ? _manifold.m_LocalPlaneNormal : gap.Normalized;
            if (normal == Vec2.Zero)
            {
                // Both are at the same point, so any direction will do.
                normal = new Vec2(1, 0);
            }

            return (normal, Vec2.Dot(gap, normal) - _radius);
        }
    }
}

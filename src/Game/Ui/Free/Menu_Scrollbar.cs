using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Can keep a list at one position while it is filled. It is on the node of the <see cref="Scrollbar"/>, below the list's view.
/// </summary>
public sealed class Menu_Scrollbar : Component
{
    /// <summary>Marks the position on the bar, in addition to or instead of a handle that can be dragged.</summary>
    public Node m_HandleImage;

    private float _blockPos = -1;
    private float _pushElasticity = -1;

    private Scrollbar Bar => Node.Get<Scrollbar>();

    public void ChangeValueScrollBar()
    {
        if (IsBlockPosition())
        {
            Bar.Value = _blockPos;
        }

        if (m_HandleImage.IsAlive())
        {
            var height = Node.Size.Y;
            m_HandleImage.LocalPosition = m_HandleImage.LocalPosition with { Y = (height * Bar.Value) - (height / 2) };
        }
    }

    /// <summary>Keeps the list at a position, 1 being the top, until <see cref="ClrBlockPosition"/>.</summary>
    public void SetBlockPosition(float value)
    {
        var view = Node.Parent?.Find<ScrollView>();
        if (value >= 0)
        {
            _blockPos = value;
            if (view.IsAlive() && _pushElasticity < 0)
            {
                _pushElasticity = view.Elasticity;
                view.Elasticity = 0;
            }
        }

        ChangeValueScrollBar();
        if (value < 0)
        {
            _blockPos = value;
            if (view.IsAlive() && _pushElasticity >= 0)
            {
                view.Elasticity = _pushElasticity;
                _pushElasticity = -1;
            }
        }
    }

    public void ClrBlockPosition() => SetBlockPosition(-1);

    public bool IsBlockPosition() => _blockPos >= 0;

    protected override void OnStart()
    {
        Bar.Changed += _ => ChangeValueScrollBar();
        ChangeValueScrollBar();
    }
}

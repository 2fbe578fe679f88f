namespace Engine;

/// <summary>A switch: each click turns it on or off. In a group it goes off when another one goes on.</summary>
public sealed class Toggle : Component, IClickHandler
{
    [Authored] private bool _isOn;
    [Authored] private bool _interactable = true;
    [Authored] private SceneObject? _whenOn;
    [Authored] private SceneObject? _whenOff;
    [Authored] private ToggleGroup? _group;

    /// <summary>Raised with the new state.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn != value)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    public bool Interactable { get => _interactable; set => _interactable = value; }

    /// <summary>Switches without telling the listeners of this toggle.</summary>
    public void SetSilently(bool isOn)
    {
        _isOn = isOn;
        Show();
        if (isOn && _group.IsAlive())
        {
            _group.NoteOn(this);
        }
    }

    protected override void Created()
    {
        HitArea.Ensure(Object);
        Show();
    }

    protected override void Enabled() => _group?.Add(this);

    protected override void Disabled() => _group?.Remove(this);

    private void Show()
    {
        _whenOn?.SetActive(_isOn);
        _whenOff?.SetActive(!_isOn);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        // The one that is on in a group can only be switched off by another one.
        if (_interactable && CanvasGroup.IsInteractable(Object) && !(_isOn && _group is not null))
        {
            IsOn = !IsOn;
        }
    }
}

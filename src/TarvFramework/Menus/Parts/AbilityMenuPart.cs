namespace TarvFramework.Menu.Parts;

public class AbilityMenuPart : BaseMenuPart
{
    public bool useScreenCom;
    public bool animateUse = true;
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;
    public bool addAttacks;
    public bool addCounter;
    public bool addClass;
    public bool addActive = true;
    public bool addPassive = true;
    public IncludeCheckType addTemporary;
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool dragInactive;
    public bool useNewContentLayout;
    public ContentLayout newContentLayout = new();
    public bool allowLvlChange;
    public int increaseKey;
    public int decreaseKey;
    public bool loopLevels;
    public bool useSubMenu;
    public SubMenu? subMenu;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: enableDoubleClick
    }
}

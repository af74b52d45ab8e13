export const ListItemHeight = 48;
export const CommonGroupsListItemHeight = 64;
/** The size of square buttons, for other panes that show an element. */
export const ButtonConfig = { width: 48, height: 48 };

/** For `Configure` of a horizontal picker that is a context menu. */
export const TorviskContextMenuConfiguration = {
  picker: {
    inactiveBackgroundColor: 0x000000ff,
    inactiveForegroundColor: 0xffffffff,
    inactiveMouseOverBackgroundColor: 0x0073baff,
    inactiveMouseOverForegroundColor: 0xffffffff,
    borderColor: 0x000000ff,
  },
};

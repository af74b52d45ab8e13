/** The virtual mouse's colours: red in the top byte, alpha in the lowest. */
export const Colors = {
  VirtualMouseBackground: 0x2a2f34ff,
  VirtualMouseBorder: 0xffffffee,
  VirtualMouseForeground: 0xffffffff,
  VirtualMouseHandle: 0x2a2f34ff,
  VirtualMouseHandle_Pressed: 0x070809ff,
  RegularVirtualMouseButton: 0x008be1ff,
  RegularVirtualMouseButton_Pressed: 0x0073baff,
  RegularBVirtualMouseButton: 0x2a2f34ff,
  RegularBVirtualMouseButton_Pressed: 0x070809ff,
  RegularBVirtualMouseButton_MouseOver: 0x070809ff,
  RegularBVirtualMouseButton_Active: 0x008be1ff,
  VirtualMouseTextViewBackground: 0xffffffff,
  VirtualMouseTextViewForeground: 0x000000ff,
  VirtualMouseTextViewHint: 0xccccccff,
} as const;

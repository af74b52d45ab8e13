/** Of a highlight's row, before its values are added. */
export const RowHeight = 48;
export const HeaderHeight = 24;
/** Of one value. */
export const AttributeRowHeight = 18;

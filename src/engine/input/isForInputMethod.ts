/** Whether a key goes to the input method with which somebody writes. Safari tells of the last one only by its number. */
export const isForInputMethod = ({ isComposing, keyCode }: KeyboardEvent): boolean => isComposing || keyCode === 229;

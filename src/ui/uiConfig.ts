/** Set before the first package is added. */
export const uiConfig = {
  packageExtension: 'obj',
  /** Draws the characters that the shipped fonts lack. */
  defaultFont: 'sans-serif',
  modalLayerColor: 'rgba(0,0,0,0.5)',
};

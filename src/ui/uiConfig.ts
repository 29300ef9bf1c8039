/** Settings of the UI runtime. Change them before you add the first UI package. */
export const uiConfig = {
  packageExtension: 'obj',
  /** Used for characters that the game's own fonts lack. */
  defaultFont: 'sans-serif',
  modalLayerColor: 'rgba(0,0,0,0.5)',
};

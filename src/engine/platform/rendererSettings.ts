/** What the renderers of all hosts have in common. */
export const RENDERER_SETTINGS = {
  background: 0x000000,
  skipExtensionImports: true,
  // Every feature has atlases of its own. Kept for the usual minute, a round through them takes 300 MB of a phone.
  gcMaxUnusedTime: 6000,
  gcFrequency: 2000,
};

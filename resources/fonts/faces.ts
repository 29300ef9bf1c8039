/** The openly licensed fonts. Each key is the name of the font file that the game loads. */
export const FACES = {
  GameDisplay: {
    family: 'ZCOOL KuaiLe',
    file: '@expo-google-fonts/zcool-kuaile/400Regular/ZCOOLKuaiLe_400Regular.ttf',
  },
  GameSans: {
    family: 'Noto Sans SC',
    file: '@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf',
  },
  GameSansLight: {
    family: 'Noto Sans SC',
    file: '@expo-google-fonts/noto-sans-sc/400Regular/NotoSansSC_400Regular.ttf',
  },
};

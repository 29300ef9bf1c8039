/** Codes of the ad networks, as the ad lists in the configuration use them. */
export const qj_common_def_adchannel = {
  WXXYX: 'wxxyx',
  GDT: 'gdt',
  KS: 'ks',
  CSJ: 'csj',
  HYAD: 'hyad',
  TOPON: 'topon',
} as const;

/** Codes of the ad networks. */
export const qj_common_def_adchannel = {
  WXXYX: 'wxxyx',
  GDT: 'gdt',
  KS: 'ks',
  CSJ: 'csj',
  HYAD: 'hyad',
  TOPON: 'topon',
} as const;

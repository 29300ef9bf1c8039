interface Patch {
  program: number;
  /** Set for instruments that ring on after they are struck or plucked. In music, their notes last longer than written. */
  rings?: boolean;
}

const PATCHES = {
  koto: { program: 107, rings: true },
  dulcimer: { program: 15, rings: true },
  harp: { program: 46, rings: true },
  celesta: { program: 8, rings: true },
  glockenspiel: { program: 9, rings: true },
  vibraphone: { program: 11, rings: true },
  pizzicato: { program: 45 },
  kalimba: { program: 108 },
  banjo: { program: 105 },
  shamisen: { program: 106 },
  marimba: { program: 12 },
  flute: { program: 77 },
  panflute: { program: 75 },
  recorder: { program: 74 },
  concertFlute: { program: 73 },
  ocarina: { program: 79 },
  clarinet: { program: 71 },
  bassoon: { program: 70 },
  strings: { program: 49 },
  choir: { program: 52 },
  pad: { program: 89 },
  tinkle: { program: 112 },
  taiko: { program: 116 },
  woodblock: { program: 115 },
};

export type Instrument = keyof typeof PATCHES;
export const INSTRUMENTS: Record<Instrument, Patch> = PATCHES;

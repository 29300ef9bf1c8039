const SOUND = 'res/sound/';
const JUDGE = `${SOUND}subjudge/`;

const wav = (name: string) => `${SOUND}${name}.wav`;
const mp3 = (name: string) => `${SOUND}${name}.mp3`;
const randomWav = (...names: string[]) => wav(names[Math.floor(Math.random() * names.length)]);

/** The scenes whose music depends on the player's level. */
export enum BGMSceneType {
  lobby = 0,
  garage = 1,
  getWife = 2,
}

export const SoundDef = {
  BTN2: wav('button'),
  CLICK: wav('button'),
  BTN: wav('button'),
  BGM: mp3('bgm'),
  COIN1: wav('coin1'),
  COIN1B: wav('coin1b'),
  COIN1C: wav('coin1c'),
  COIN2: wav('coin2'),
  COIN3: wav('coin3'),
  COUNTDOWN: wav('countdown'),
  GO: wav('go'),
  REDBAD: wav('redbad'),
  REDBADBG: wav('redbagbg'),
  COMBO1: wav('sound_combo1'),
  COMBO2: wav('sound_combo2'),
  COMBO3: wav('sound_combo3'),
  COMBO4: wav('sound_combo4'),
  COMBO5: wav('sound_combo5'),
  GETTIMECOIN: wav('getTimeCoin'),
  GOURDBOOM: wav('gourdBoom'),
  changeSceneBg: wav('changeSceneBg'),
  openLevelMsg: wav('openLevelMsg'),
  crane: wav('crane'),
  getredbag: wav('getredbag'),
  sectBgm: mp3('sectBgm'),

  HoodleBGM: mp3('HoodleBGM'),
  HitPillar: wav('HitPillar'),
  HitWall: wav('hitWall'),
  springdown: wav('springdown'),
  springloaded: wav('springloaded'),
  TTBGM: mp3('TurtleBGM'),
  TTFail: `${SOUND}TurtleFail.ogg`,
  TTSuccess: wav('TurtleSuccess'),
  TTHit: wav('TurtleHit'),
  CTBGM: mp3('cattleBGM'),

  JUDGE,
  judgeopen: `${JUDGE}judgeopen.ogg`,
  judgerit: `${JUDGE}judgerit.ogg`,
  right: `${JUDGE}right.ogg`,
  error: `${JUDGE}error.ogg`,
  congratulate: `${JUDGE}congratulate.ogg`,
  PKm: `${JUDGE}PKm.mp3`,

  OPENDROPBOX: wav('opendropbox'),
  BUYDOG: wav('buydog'),
  SELLDOG: wav('selldog'),
  GETGOLD: wav('getgold'),
  GETDIAM: wav('getdiam'),
  FLYANDTURN: wav('flyandturn'),
  SUBSCRIBE: wav('subscribe'),
  GETMONEYDOG: wav('getmoneydog'),
  GETNEWDOG: wav('getnewdog'),
  ENGINE: wav('engine'),
  ENHENG: wav('enheng'),

  getSoundUrlByName: wav,
  getCoinVideoSoundUrl: () => randomWav('video1', 'video2'),
  getRedBagVideoSoundUrl: () => randomWav('video3', 'video4', 'video5'),
} as const;

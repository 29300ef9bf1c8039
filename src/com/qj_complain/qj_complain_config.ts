import settings from '#settings';

const { server, iconUrl, gameName } = settings.framework.complaint;

/** The game that the complaint is about. `qj_complain1` replaces these defaults with the values that it is given. */
export class qj_complain_config {
  static readonly GetGameInfo_URL = `${server}/complaint/game?gameid=`;
  static readonly SUBMIT_URL = `${server}/complaint/save`;
  static Iconurl = iconUrl;
  static GameName = gameName;
  static GameId: number | string = 0;
}

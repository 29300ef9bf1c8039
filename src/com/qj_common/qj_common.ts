/*
 * Creates the framework's members on demand and exports one shared instance of it. Each getter
 * builds its member on the first read, keeps it in a private field and returns the same object
 * from then on. `init` reads six of these getters in a fixed order, which both creates those
 * members and starts them. The others, such as the sound and the ad rules, don't exist until
 * something reads their getter.
 */
import { qj_common_config } from './inner_config/qj_common_config.ts';
import { qj_common_event } from './inner_event/qj_common_event.ts';
import { qj_common_platform } from './inner_platform/qj_common_platform.ts';
import { qj_rule_banner } from './inner_rule/banner/qj_rule_banner.ts';
import { qj_rule_express } from './inner_rule/express/qj_rule_express.ts';
import { qj_rule_fullvideo } from './inner_rule/fullvideo/qj_rule_fullvideo.ts';
import { qj_rule_interstitial } from './inner_rule/interstitial/qj_rule_interstitial.ts';
import { qj_rule_shareorvideo_wx } from './inner_rule/qj_rule_shareorvideo_wx.ts';
import { qj_rule_rewardvideo } from './inner_rule/rewardvideo/qj_rule_rewardvideo.ts';
import { qj_common_serverdata } from './inner_serverdata/qj_common_serverdata.ts';
import { qj_common_servertime } from './inner_servertime/qj_common_servertime.ts';
import { qj_common_sound } from './inner_sound/qj_common_sound.ts';
import { qj_common_tovik } from './inner_tovik/qj_common_tovik.ts';

/**
 * The game's access to its host, the SDK and our services. Passes itself to each member, so that members don't have to import
 * this file.
 */
class Framework {
  /**
   * Each of these fields stays undefined until its getter has run. Use the getters, even inside
   * this class, because reading a field directly can give undefined.
   */
  private _platform?: qj_common_platform;
  private _config?: qj_common_config;
  private _sound?: qj_common_sound;
  private _servertime?: qj_common_servertime;
  private _tovik?: qj_common_tovik;
  private _serverdata?: qj_common_serverdata;
  private _shareOrVideo?: qj_rule_shareorvideo_wx;
  private _rewardVideo?: qj_rule_rewardvideo;
  private _fullVideo?: qj_rule_fullvideo;
  private _interstitial?: qj_rule_interstitial;
  private _express?: qj_rule_express;
  private _banner?: qj_rule_banner;
  private _event?: qj_common_event;

  /** Starts the framework. Call this once, before the login, because several members listen to the login's events. */
  init(
    gameid: number | string,
    gamePath: string,
    defaultShareImage?: string | null,
    defaultShareTitle?: string | null,
  ): void {
    // The config gets the game's id, path and share defaults before the other five `_init` calls,
    // so the values are already there if one of those reads them.
    this.config._init(gameid, gamePath, defaultShareImage, defaultShareTitle);
    this.serverdata._init();
    this.rule_shareorvideo._init();
    this.tovik._init();
    this.servertime._init();
    this.platform._init();
  }

  get platform(): qj_common_platform {
    // The field is assigned only after the constructor returns. A member's constructor must
    // therefore not read its own getter through the framework that it receives, because the field
    // would still be empty and the getter would start building another instance.
    this._platform ??= new qj_common_platform(this);
    return this._platform;
  }

  get config(): qj_common_config {
    this._config ??= new qj_common_config(this);
    return this._config;
  }

  get sound(): qj_common_sound {
    this._sound ??= new qj_common_sound(this);
    return this._sound;
  }

  get servertime(): qj_common_servertime {
    this._servertime ??= new qj_common_servertime(this);
    return this._servertime;
  }

  get tovik(): qj_common_tovik {
    this._tovik ??= new qj_common_tovik(this);
    return this._tovik;
  }

  get serverdata(): qj_common_serverdata {
    this._serverdata ??= new qj_common_serverdata(this);
    return this._serverdata;
  }

  get rule_shareorvideo(): qj_rule_shareorvideo_wx {
    this._shareOrVideo ??= new qj_rule_shareorvideo_wx(this);
    return this._shareOrVideo;
  }

  get rule_rewardad(): qj_rule_rewardvideo {
    this._rewardVideo ??= new qj_rule_rewardvideo(this);
    return this._rewardVideo;
  }

  get rule_fullad(): qj_rule_fullvideo {
    this._fullVideo ??= new qj_rule_fullvideo(this);
    return this._fullVideo;
  }

  get rule_interstitial(): qj_rule_interstitial {
    this._interstitial ??= new qj_rule_interstitial(this);
    return this._interstitial;
  }

  get rule_express(): qj_rule_express {
    this._express ??= new qj_rule_express(this);
    return this._express;
  }

  get rule_banner(): qj_rule_banner {
    this._banner ??= new qj_rule_banner(this);
    return this._banner;
  }

  get event(): qj_common_event {
    // Unlike the other members, this one isn't given the framework.
    this._event ??= new qj_common_event();
    return this._event;
  }
}

/**
 * Exports only the type. Other modules can declare a parameter of this type but can't construct a
 * second framework.
 */
export type { Framework };
export const qj_common = new Framework();

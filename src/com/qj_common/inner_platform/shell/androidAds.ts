import { tovik } from '../../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../../inner_rule/adRequest.ts';
import { qj_common_def_report as id } from '../../inner_tovik/qj_common_def_report.ts';
import type { AdCommandHandler, AdProtocol, AdProtocols } from './AdProtocol.ts';
import { Ending, type ShellAd } from './ShellAd.ts';

const banner: AdProtocol = {
  kindCode: '2',
  counterKey: 'qj_localdef_bannercntpreday',
  load: {
    call: 'qj_jsbridge_loadbannerad',
    callbackPrefix: 'qj_jsbridge_loadbannerback_',
    onAsked: ad => ad.report(id.REPORT_BANNERAD_LOAD_START),
    words: {
      success: ad => loaded(ad, id.REPORT_BANNERAD_LOAD_SUCCESS),
      fail: ad => loadFailed(ad, id.REPORT_BANNERAD_LOAD_ERROR),
    },
    commands: { reporterrorcode: errorCode(id.REPORT_BANNERAD_ERRORCODE) },
  },
  show: {
    call: 'qj_jsbridge_showbannerad',
    callbackPrefix: 'qj_jsbridge_showbannerback_',
    message: request => ({ channel: `${request.channel}_back`, ...placing(request) }),
    onAsked: ad => asked(ad, id.REPORT_BANNERAD),
    words: {
      start(ad) {
        ad.markShowing();
        ad.report(id.REPORT_BANNERAD_EXPOSURE);
        ad.count();
      },
      click(ad) {
        ad.tell('click');
        ad.report(id.REPORT_BANNERAD_CLICK);
      },
      error(ad) {
        ad.tell('error');
        ad.report(id.REPORT_BANNERAD_ERROR);
      },
    },
    commands: { reporterrorcode: errorCode(id.REPORT_BANNERAD_ERRORCODE) },
  },
};

const interstitial: AdProtocol = {
  kindCode: '1',
  counterKey: 'qj_localdef_interstitialcntpreday',
  load: {
    call: 'qj_jsbridge_loadinterstitialad',
    callbackPrefix: 'qj_jsbridge_loadinterstitialback_',
    onAsked: ad => ad.report(id.REPORT_INTERSAD_LOAD_START),
    words: {
      start: ad => ad.reportLoadStep(id.REPORT_AD_LOADSTART),
      success(ad) {
        loaded(ad, id.REPORT_INTERSAD_LOAD_SUCCESS);
        ad.reportLoadStep(id.REPORT_AD_LOADSUCCESS);
      },
      fail: ad => loadFailed(ad, id.REPORT_INTERSAD_LOAD_ERROR),
    },
    commands: { reporterrorcode: errorCode(id.REPORT_INTERSAD_ERRORCODE) },
  },
  show: {
    call: 'qj_jsbridge_showinterstitialad',
    callbackPrefix: 'qj_jsbridge_showinterstitialback_',
    message: ({ more = 0 }) => ({ more }),
    onAsked: ad => asked(ad, id.REPORT_INTERSAD_START),
    words: {
      start(ad) {
        exposed(ad, id.REPORT_INTERSAD_EXPOSURE);
        ad.reportPlayStep(id.REPORT_AD_PLAYSTART);
        ad.count();
      },
      click(ad) {
        interstitialClicked(ad);
        ad.report(id.EVENT_INTERSTITIAL_CLICK, ad.request.code, ad.numberOfDay);
      },
      end(ad) {
        ad.tell('end');
        ended(ad, id.REPORT_INTERSAD_END);
      },
      error: ad => failed(ad, id.REPORT_INTERSAD_ERROR),
    },
    commands: {
      reportstart: numbered(id.EVENT_INTERSTITIAL_START),
      reporterrorcode: errorCode(id.REPORT_INTERSAD_ERRORCODE),
    },
  },
};

const rewardedVideo: AdProtocol = {
  kindCode: '0',
  counterKey: 'qj_localdef_videocntpreday',
  load: {
    call: 'qj_jsbridge_loadrewardvideoad',
    callbackPrefix: 'qj_jsbridge_loadrewardvideoback_',
    words: {
      start(ad) {
        ad.report(id.REPORT_VIDEOAD_LOAD_START);
        ad.reportLoadStep(id.REPORT_AD_LOADSTART);
      },
      success(ad) {
        loaded(ad, id.REPORT_VIDEOAD_LOAD_SUCCESS);
        ad.reportLoadStep(id.REPORT_AD_LOADSUCCESS);
      },
      fail: ad => loadFailed(ad, id.REPORT_VIDEOAD_LOAD_ERROR),
      error: ad => loadFailed(ad, id.REPORT_VIDEOAD_LOAD_ERROR),
    },
    commands: { reporterrorcode: errorCode(id.REPORT_VIDEOAD_ERRORCODE) },
  },
  show: {
    call: 'qj_jsbridge_showrewardvideo',
    callbackPrefix: 'qj_jsbridge_showrewardvideoback_',
    message: waiting,
    onAsked(ad) {
      asked(ad, id.REPORT_VIDEOAD_START);
      ad.report(id.EVENT_VIDEO_TOSTART, ad.placement, ad.serial);
    },
    words: {
      start(ad) {
        ad.tell('start');
        exposed(ad, id.REPORT_VIDEOAD_EXPOSURE);
        ad.reportPlayStep(id.REPORT_AD_PLAYSTART);
      },
      click(ad) {
        ad.wasClicked = true;
        ad.tell('click');
        ad.reportPlayStep(id.REPORT_AD_PLAYCLICK);
      },
      end(ad) {
        ad.tell('end');
        ad.reportPlayStep(id.REPORT_AD_PLAYEND, Ending.normal);
      },
      reward(ad) {
        ad.tell('success');
        tovik.Report.reportVideoTimeEvent(ad.wasClicked);
        ad.report(id.REPORT_VIDEOAD_REWARD);
        const videosToday = ad.count();
        if (videosToday === 10) ad.reportPlayStep(id.EVENT_VIDEO_END_DAY10);
        if (videosToday === 20) ad.reportPlayStep(id.EVENT_VIDEO_END_DAY20);
      },
      skip(ad) {
        ad.tell('skip');
        ad.report(id.REPORT_VIDEOAD_SKIP);
        ad.reportPlayStep(id.REPORT_AD_PLAYEND, Ending.skipped);
      },
      close: ad => ad.tell('close'),
      error: ad => failed(ad, id.REPORT_VIDEOAD_ERROR),
      loading: stillLoading,
    },
    commands: {
      reportstart: numbered(id.EVENT_VIDEO_START),
      reportreward: (ad, { code }) =>
        ad.report(id.EVENT_VIDEO_END, code, `${ad.numberOfDay}_${Number(ad.wasClicked)}`),
      reporterrorcode: errorCode(id.REPORT_VIDEOAD_ERRORCODE),
    },
  },
};

const fullScreenVideo: AdProtocol = {
  counterKey: 'qj_localdef_fullcntpreday',
  load: {
    call: 'qj_jsbridge_loadfullscreenvideo',
    callbackPrefix: 'qj_jsbridge_loadfullscreenvideoback_',
    words: {
      start: ad => ad.report(id.REPORT_FULLVIDEOAD_LOAD_START),
      success: ad => loaded(ad, id.REPORT_FULLVIDEOAD_LOAD_SUCCESS),
      fail: ad => loadFailed(ad, id.REPORT_FULLVIDEOAD_LOAD_ERROR),
    },
    commands: { reporterrorcode: errorCode(id.REPORT_FULLVIDEOAD_ERRORCODE) },
  },
  show: {
    call: 'qj_jsbridge_showfullscreenvideo',
    callbackPrefix: 'qj_jsbridge_showfullscreenvideoback_',
    message: waiting,
    onAsked: ad => ad.report(id.REPORT_FULLVIDEOAD_START),
    words: {
      start(ad) {
        ad.tell('start');
        ad.report(id.REPORT_FULLVIDEOAD_EXPOSURE);
        ad.count();
      },
      click(ad) {
        ad.tell('click');
        ad.report(id.EVENT_FULL_CLICK, ad.request.code, ad.numberOfDay);
      },
      end: ad => ad.tell('end'),
      reward(ad) {
        ad.tell('success');
        ad.report(id.REPORT_FULLVIDEOAD_REWARD);
      },
      skip(ad) {
        ad.tell('skip');
        ad.report(id.REPORT_FULLVIDEOAD_SKIP);
      },
      close: ad => ad.tell('close'),
      error(ad) {
        ad.tell('error');
        ad.report(id.REPORT_FULLVIDEOAD_ERROR);
      },
      loading: stillLoading,
    },
    commands: {
      reportstart: numbered(id.EVENT_FULL_START),
      reporterrorcode: errorCode(id.REPORT_FULLVIDEOAD_ERRORCODE),
    },
  },
};

const express: AdProtocol = {
  kindCode: '2',
  counterKey: 'qj_localdef_expresscntpreday',
  load: {
    call: 'qj_jsbridge_loadexpressad',
    callbackPrefix: 'qj_jsbridge_loadexpressback_',
    onAsked: ad => ad.report(id.REPORT_EXPRESSAD_LOAD_START),
    words: {
      start: ad => ad.reportLoadStep(id.REPORT_AD_LOADSTART),
      success(ad) {
        loaded(ad, id.REPORT_EXPRESSAD_LOAD_SUCCESS);
        ad.reportLoadStep(id.REPORT_AD_LOADSUCCESS);
      },
      fail: ad => loadFailed(ad, id.REPORT_EXPRESSAD_LOAD_ERROR),
    },
    commands: { reporterrorcode: errorCode(id.REPORT_EXPRESSAD_ERRORCODE) },
  },
  show: {
    call: 'qj_jsbridge_showexpressad',
    callbackPrefix: 'qj_jsbridge_showexpressback_',
    message: placing,
    onAsked: ad => asked(ad, id.REPORT_EXPRESSAD),
    words: {
      start(ad) {
        exposed(ad, id.REPORT_EXPRESSAD_EXPOSURE);
        // The log service knows this kind's start with "_1", although nothing has failed.
        ad.reportPlayStep(id.REPORT_AD_PLAYSTART, '_1');
        ad.count();
      },
      click(ad) {
        ad.tell('click');
        ad.report(id.REPORT_EXPRESSAD_CLICK);
        ad.reportPlayStep(id.REPORT_AD_PLAYCLICK);
      },
      end: ad => ended(ad, id.REPORT_EXPRESSAD_END),
      error: ad => failed(ad, id.REPORT_EXPRESSAD_ERROR),
    },
    commands: {
      reportstart: numbered(id.EVENT_EXPRESS_START),
      reporterrorcode: errorCode(id.REPORT_EXPRESSAD_ERRORCODE),
    },
  },
};

/** What is sent to the Android shell for each kind of ad, and what follows from each of its answers. */
export const androidAds: AdProtocols = { banner, interstitial, rewardedVideo, fullScreenVideo, express };

export function interstitialClicked(ad: ShellAd): void {
  ad.report(id.REPORT_INTERSAD_CLICK);
  ad.reportPlayStep(id.REPORT_AD_PLAYCLICK);
}

function placing(request: AdRequest): object {
  request.top ??= 0;
  return { top: request.top, extra: request.extra };
}

function waiting({ wait = true }: AdRequest): { wait: boolean } {
  return { wait };
}

function stillLoading(ad: ShellAd): void {
  if (!waiting(ad.request).wait) ad.tell('error');
}

function loaded(ad: ShellAd, reportId: number): void {
  ad.request.loadsuccess?.();
  ad.report(reportId);
}

function loadFailed(ad: ShellAd, reportId: number): void {
  ad.request.loadfail?.();
  ad.report(reportId);
}

function asked(ad: ShellAd, reportId: number): void {
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_TOPLAY, Ending.normal);
}

function exposed(ad: ShellAd, reportId: number): void {
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_PLAYRESULT, Ending.normal);
}

function ended(ad: ShellAd, reportId: number): void {
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_PLAYEND, Ending.normal);
}

function failed(ad: ShellAd, reportId: number): void {
  ad.tell('error');
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_PLAYRESULT, Ending.error);
  ad.reportPlayStep(id.REPORT_AD_TOPLAY, Ending.error);
  ad.reportPlayStep(id.REPORT_AD_PLAYEND, Ending.error);
}

function numbered(reportId: number): AdCommandHandler {
  return (ad, { code }) => ad.report(reportId, code, ad.numberOfDay);
}

function errorCode(reportId: number): AdCommandHandler {
  return (ad, { code, pfcode }) => ad.report(reportId, `${code}_${pfcode}`);
}

import type { AdRequest } from '../../inner_rule/adRequest.ts';
import type { ShellAd } from './ShellAd.ts';

export type AdCommandHandler = (ad: ShellAd, command: { code: string; pfcode: string }) => void;

/** How to load or to show an ad through the shell: the call, and how to react to the shell's replies. */
export interface AdExchange {
  callName: string;
  /** The shell replies by calling a function whose name is this prefix, followed by the ad's code. */
  callbackPrefix: string;
  /** Returns fields to merge into the message to the shell. They can override the message's ad id and channel. */
  createMessage?(request: AdRequest): object;
  onSent?(ad: ShellAd): void;
  /** Handlers for plain replies, such as "success" or "error". */
  stateHandlers?: Record<string, (ad: ShellAd) => void>;
  /** Handlers for JSON replies, by their `cmd`. With such a reply, the shell asks the game to send a report. */
  commandHandlers?: Record<string, AdCommandHandler>;
}

/** How to load and to show one kind of ad through the shell. */
export interface AdProtocol {
  /** Identifies this kind of ad in reports whose event id is the same for all kinds. */
  kindCode?: string;
  /** The storage key of the counter for ads that were shown today. Without a key, this kind of ad isn't counted. */
  counterKey?: string;
  load: AdExchange;
  show: AdExchange;
}

export type AdKind = 'banner' | 'interstitial' | 'rewardedVideo' | 'fullScreenVideo' | 'express';
export type AdProtocols = Record<AdKind, AdProtocol>;

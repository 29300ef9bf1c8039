import type { Actions } from '../action.ts';
import type { FeatureVideos } from './videoReport.ts';

export function newFriendPackets() {
  return {};
}

export const friendPacketVideos: FeatureVideos = {};

export const friendPacketActions: Actions = {};

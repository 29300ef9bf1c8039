export { VIDEO_OVER_MS } from '../player/atLobby.ts';

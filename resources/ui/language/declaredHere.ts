import { callerOutside, type Place } from '../../build/source.ts';

/** The line of the description that is being read, however many pieces lie between. */
export const declaredHere = (): Place => callerOutside('resources/ui/language/', 'resources/ui/pieces/');

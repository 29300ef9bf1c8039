import { callerOutside, type Place } from '../../build/source.ts';

/** Returns the line in the description that is being evaluated, even if several helper functions lie between. */
export const declaredHere = (): Place => callerOutside('resources/ui/language/', 'resources/ui/pieces/');

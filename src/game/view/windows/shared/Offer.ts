export * from '../../../control/game/shared/Offer.ts';

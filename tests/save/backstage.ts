export { HOUR } from './steps.ts';

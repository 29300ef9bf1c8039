export type { Control, Order, ReceivedRequest } from './control/Control.ts';
export { createServices, type Services } from './createServices.ts';
export type { Answer, ServiceRequest } from './http.ts';
export type { PlayerRecord } from './playerRecord.ts';
export { memoryStore, type Store } from './store.ts';

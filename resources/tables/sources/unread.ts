// The archive has these entries, but the game reads nothing of them.
import { Table } from '../Table.ts';

export const Rank = new Table('Rank', () => []);
export const TransferList = new Table('TransferList', () => []);
export const ActiveTime = new Table('ActiveTime', () => []);
export const CattlesBaseSetting = new Table('CattlesBaseSetting', () => []);
export const CattlesRedPacket = new Table('CattlesRedPacket', () => []);

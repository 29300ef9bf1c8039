// These tables are in the archive, but the game doesn't read them.
import { Table } from '../Table.ts';

export const Rank = new Table('Rank', () => []);
export const TransferList = new Table('TransferList', () => []);
export const ActiveTime = new Table('ActiveTime', () => []);
export const CattlesBaseSetting = new Table('CattlesBaseSetting', () => []);
export const CattlesRedPacket = new Table('CattlesRedPacket', () => []);

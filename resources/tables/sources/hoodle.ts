import { FORCES } from '../../pinball/forces.ts';
import { type RowOf, Table } from '../Table.ts';

// All these numbers affect the path of the pinball. After a change, run `npm run forces`.
export const Hoodle = new Table('Hoodle', row => [
  row({
    ID: 1,
    Pillar: 0.6,
    Wall: 0.3,
    Top: 0.1,
    Mass: 10,
    BaseForce: 19_400,
    StepForce: 2,
    MaxForce: 28_400,
  }),
]);

const slot = (ID: number, Weight: number): RowOf<'HoodleMarbles'> => ({
  ID,
  Weight,
  Forces: Object.entries(FORCES[ID]).flatMap(([pull, forces]) =>
    forces.map((force): [number, number] => [Number(pull), force]),
  ),
});

export const HoodleMarbles = new Table('HoodleMarbles', row => [
  row(slot(0, 10)),
  row(slot(1, 35)),
  row(slot(2, 20)),
  row(slot(3, 10)),
  row(slot(4, 15)),
  row(slot(5, 10)),
]);

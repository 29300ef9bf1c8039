/** The operation by which a counter of the five blessings is changed. */
export enum MathType {
  add = 'add',
  sub = 'sub',
  mul = 'mul',
  div = 'div',
  equal = 'equal',
}

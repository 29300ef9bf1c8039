/** How a count of the five-blessing activity is changed. */
export enum MathType {
  add = 'add',
  sub = 'sub',
  mul = 'mul',
  div = 'div',
  equal = 'equal',
}

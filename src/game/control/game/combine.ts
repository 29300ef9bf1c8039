type Part = new () => object;
type AllOf<Parts> = Parts extends readonly [infer First extends Part, ...infer Rest]
  ? InstanceType<First> & AllOf<Rest>
  : unknown;

/**
 * One object with the fields, methods and accessors of all the parts. Unlike a chain of `extends` it needs no
 * class at import time, so the parts may import the managers that import them.
 */
export function combine<Parts extends Part[]>(...parts: Parts): AllOf<Parts> {
  const whole = {};
  for (const Part of parts) {
    const { constructor: _, ...methods } = Object.getOwnPropertyDescriptors(Part.prototype);
    const members = { ...methods, ...Object.getOwnPropertyDescriptors(new Part()) };
    const taken = Object.keys(members).find(name => name in whole);
    if (taken) throw new Error(`Two parts have a member "${taken}"`);
    Object.defineProperties(whole, members);
  }
  return whole as AllOf<Parts>;
}
